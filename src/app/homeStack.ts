import { createStackNavigator } from "@react-navigation/stack";

/** The stacks inside the signed-in home are drawn by the app; iOS has its own. */
export const createHomeStack = createStackNavigator;

/** A browser would let the screen grow with its list, as a page does. */
export const conversationOptions = { cardStyle: { flex: 1 } };
