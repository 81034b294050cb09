/*
 * The signed-out side of the app: a stack that opens on Login and leads on to the code and
 * password screens. ApplicationNavigator mounts it while the token is empty, so the update checks
 * and the discarding of a left token start anew after a sign-out.
 */
import { createStackNavigator } from "@react-navigation/stack";
import { Login } from "@/auth/Login";
import { ForgotPassword } from "@/auth/password/ForgotPassword";
import { VerifyCode } from "@/auth/VerifyCode";
import type { AuthRoutes } from "@/foundation/navigation/routes";
import { useDiscardLeftToken } from "./startUp";
import { useCheckCodePushUpdates, useCheckForMandatoryUpdates } from "./updates/updateChecks";

const Stack = createStackNavigator<AuthRoutes>();

// Without a height, a card grows past the browser's window and its form cannot be scrolled.
const screenOptions = { headerShown: false, cardStyle: { flex: 1 } };

export function AuthStack() {
  useCheckForMandatoryUpdates();
  useCheckCodePushUpdates();
  useDiscardLeftToken();
  // getComponent puts off reading a screen's module until that screen is drawn.
  return (
    <Stack.Navigator initialRouteName="Login" screenOptions={screenOptions}>
      <Stack.Screen name="Login" component={Login} />
      <Stack.Screen name="VerifyCode" getComponent={() => VerifyCode} />
      <Stack.Screen name="ForgotPassword" getComponent={() => ForgotPassword} />
    </Stack.Navigator>
  );
}
