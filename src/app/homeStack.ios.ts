import { createNativeStackNavigator } from "@react-navigation/native-stack";

export const createHomeStack = createNativeStackNavigator;

/** Since iOS 26 a swipe to the right goes back wherever it begins, unless the screen says no. */
export const swipeBackFromEdgeOnly = { fullScreenGestureEnabled: false };
