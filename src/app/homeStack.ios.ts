import { createNativeStackNavigator } from "@react-navigation/native-stack";

export const createHomeStack = createNativeStackNavigator;

/** A swipe on a message answers it. Since iOS 26 it would go back, as one from the edge does. */
export const conversationOptions = { fullScreenGestureEnabled: false };
