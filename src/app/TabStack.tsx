/*
 * Decides what the home shows: the loader, the failure screen or the four tabs, according to the
 * start-up phase in the store. The tabs mount only once the phase is neither "failed" nor
 * "loading"; a return to one of these would unmount them and lose their navigation state.
 */
import { createBottomTabNavigator } from "@react-navigation/bottom-tabs";
import type { TabRoutes } from "@/foundation/navigation/routes";
import { AnimatedLoader } from "@/foundation/ui/loaders/AnimatedLoader";
import { Inbox } from "@/inbox/Inbox";
import { Profile } from "@/settings/more/Profile";
import { useAppSelector } from "@/store/hooks";
import { homePhase } from "@/store/startup/homePhase";
import { ViewsScreen } from "@/views/ViewsScreen";
import { MyTabBar } from "./MyTabBar";
import { withScreenBoundary } from "./ScreenBoundary";
import { SearchStack } from "./SearchStack";
import { StartUpFailure } from "./StartUpFailure";

const Tab = createBottomTabNavigator<TabRoutes>();

export function TabStack() {
  const phase = useAppSelector(homePhase);
  if (phase === "failed") return <StartUpFailure />;
  if (phase === "loading") return <AnimatedLoader />;
  // The library calls tabBar as a plain function; returning an element makes MyTabBar a component
  // that may use hooks. Each tab has its own boundary, so a failing one leaves the bar usable.
  return (
    <Tab.Navigator
      initialRouteName="Inbox"
      screenOptions={{ headerShown: false }}
      screenLayout={withScreenBoundary}
      tabBar={(props) => <MyTabBar {...props} />}
    >
      <Tab.Screen name="Views" getComponent={() => ViewsScreen} />
      <Tab.Screen name="Inbox" component={Inbox} />
      <Tab.Screen name="Search" getComponent={() => SearchStack} />
      <Tab.Screen name="More" getComponent={() => Profile} />
    </Tab.Navigator>
  );
}
