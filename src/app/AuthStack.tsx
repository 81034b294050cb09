import { createStackNavigator } from "@react-navigation/stack";
import { Login } from "@/auth/Login";
import { ForgotPassword } from "@/auth/password/ForgotPassword";
import { VerifyCode } from "@/auth/VerifyCode";
import type { AuthRoutes } from "@/foundation/navigation/routes";
import { useCheckCodePushUpdates, useCheckForMandatoryUpdates } from "./updates/updateChecks";

const Stack = createStackNavigator<AuthRoutes>();

export function AuthStack() {
  useCheckForMandatoryUpdates();
  useCheckCodePushUpdates();
  return (
    <Stack.Navigator initialRouteName="Login" screenOptions={{ headerShown: false }}>
      <Stack.Screen name="Login" component={Login} />
      <Stack.Screen name="VerifyCode" component={VerifyCode} />
      <Stack.Screen name="ForgotPassword" component={ForgotPassword} />
    </Stack.Navigator>
  );
}
