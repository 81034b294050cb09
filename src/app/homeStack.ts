import { createStackNavigator } from "@react-navigation/stack";

/** The stacks inside the signed-in home are drawn by the app; iOS has its own. */
export const createHomeStack = createStackNavigator;

/** Options of a screen whose content is swiped to the right. These stacks have no swipe back. */
export const swipeBackFromEdgeOnly = {};
