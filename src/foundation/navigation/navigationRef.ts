import {
  CommonActions,
  createNavigationContainerRef,
  StackActions,
  useNavigation,
} from "@react-navigation/native";
import type { AppRoutes, HomeRoutes } from "./routes";

/** Empty until the navigation container has mounted. */
export const navigationRef = createNavigationContainerRef<AppRoutes>();

/** The agent's own ways out of a screen. What opens in its place has only interrupted them. */
export const CANCELLING = ["GO_BACK", "POP"];

export function navigate<Name extends keyof AppRoutes>(name: Name, params?: AppRoutes[Name]): void {
  if (!navigationRef.isReady()) return;
  (navigationRef.navigate as (name: string, params?: object) => void)(name, params);
}

/** Puts a screen in the place of the one that is open. */
export function replace<Name extends keyof AppRoutes>(name: Name, params?: AppRoutes[Name]): void {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params));
}

/**
 * Opens a screen of the home stack from anywhere. Where that screen is open already a fresh one takes
 * its place, so that screens do not pile up.
 */
export function openInHome<Name extends keyof HomeRoutes>(
  name: Name,
  params?: HomeRoutes[Name],
): void {
  const home = uncoverHome();
  if (!home) return;
  const isOpen = home.routes.at(-1)?.name === name;
  const action = (isOpen ? StackActions.replace : StackActions.push)(name, params);
  navigationRef.dispatch({ ...action, target: home.key });
}

/** Opens a screen of the home stack over the one that is open, and Back leads there. */
export function pushInHome<Name extends keyof HomeRoutes>(
  name: Name,
  params?: HomeRoutes[Name],
): void {
  const home = uncoverHome();
  if (home) navigationRef.dispatch({ ...StackActions.push(name, params), target: home.key });
}

/** Closes all that the agent has opened over the tabs. */
export function returnToTabs(): void {
  const home = uncoverHome();
  if (home && home.routes.length > 1) {
    navigationRef.dispatch({ ...StackActions.popToTop(), target: home.key });
  }
}

/** From a screen of the home stack, whichever tab it was opened from. */
export function returnToInbox(): void {
  navigationRef.dispatch(StackActions.popTo("Home", { screen: "Inbox" }));
}

/** An update is not the agent's to dismiss: the home changes underneath its screen. */
const NO_MODALS: string[] = [
  "Main",
  "UpdateScreen",
  "CodePushUpdate",
] satisfies (keyof AppRoutes)[];

/** Closes the modal screens and gives the state of the home stack, if there is one. */
function uncoverHome() {
  const root = rootState();
  const home = homeState();
  if (root && home) keepRoutes(root, ({ name }) => NO_MODALS.includes(name));
  return home;
}

const rootState = () => (navigationRef.isReady() ? navigationRef.getRootState() : undefined);
const homeState = () => rootState()?.routes.find(({ name }) => name === "Main")?.state;

/** The key of the screen that the agent has opened over the tabs last, if one is open. */
export function screenOverTabs(): string | undefined {
  const modals = rootState()?.routes.filter(({ name }) => !NO_MODALS.includes(name));
  return (modals?.at(-1) ?? homeState()?.routes.slice(1).at(-1))?.key;
}

/** Closes screens of the home stack, wherever they lie in it. The second key is that of the screen above. */
export function closeInHome(isUnwanted: (routeKey: string, above: string) => boolean): void {
  const home = homeState();
  if (!home) return;
  const above = (place: number) => home.routes[place + 1]?.key ?? "";
  keepRoutes(home, ({ key = "" }, place) => !isUnwanted(key, above(place)));
}

type State = NonNullable<ReturnType<typeof homeState>>;

function keepRoutes(
  state: State,
  isWanted: (route: State["routes"][number], place: number) => boolean,
): void {
  const routes = state.routes.filter(isWanted);
  if (routes.length === state.routes.length) return;
  const reset = CommonActions.reset({ ...state, routes, index: routes.length - 1 } as State);
  navigationRef.dispatch({ ...reset, target: state.key });
}

export function useGoBack(): () => void {
  return useNavigation().goBack;
}
