import { Platform } from "react-native";

/** For what is drawn sideways inside a list: a browser would take such a move for itself too. */
export const scrollsUpAndDown = Platform.select<object>({ web: { touchAction: "pan-y" } });
