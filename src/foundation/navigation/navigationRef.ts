import {
  createNavigationContainerRef,
  StackActions,
  useNavigation,
} from "@react-navigation/native";
import type { AppRoutes } from "./routes";

/** Empty until the navigation container has mounted. */
export const navigationRef = createNavigationContainerRef<AppRoutes>();

export function navigate<Name extends keyof AppRoutes>(name: Name, params?: AppRoutes[Name]): void {
  if (!navigationRef.isReady()) return;
  (navigationRef.navigate as (name: string, params?: object) => void)(name, params);
}

/** Puts a screen in the place of the one that is open. */
export function replace<Name extends keyof AppRoutes>(name: Name, params?: AppRoutes[Name]): void {
  if (navigationRef.isReady()) navigationRef.dispatch(StackActions.replace(name, params));
}

export function useGoBack(): () => void {
  return useNavigation().goBack;
}
