import { createStackNavigator } from "@react-navigation/stack";
import { Login } from "@/auth/Login";
import type { AuthRoutes } from "@/foundation/navigation/routes";
import { PlaceholderModal } from "./Placeholder";
import { useCheckCodePushUpdates, useCheckForMandatoryUpdates } from "./updates/updateChecks";

const Stack = createStackNavigator<AuthRoutes>();

export function AuthStack() {
  useCheckForMandatoryUpdates();
  useCheckCodePushUpdates();
  return (
    <Stack.Navigator initialRouteName="Login" screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Login" component={Login} />
      <Stack.Screen name="VerifyCode" component={PlaceholderModal} />
      <Stack.Screen name="ForgotPassword" component={PlaceholderModal} />
    </Stack.Navigator>
  );
}
