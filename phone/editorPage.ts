/** Stands in for the editor's page and for the keyboard under it. */
import { act, fireEvent, screen } from "@testing-library/react-native";
import { DeviceEventEmitter, Platform } from "react-native";
import { told } from "./webView";

/**
 * Each call posted one JSON text to the page, and calls stay listed until the mock is cleared.
 */
export const commands = () => told.postMessage.mock.calls.map(([text]) => JSON.parse(text));

/**
 * Throws unless exactly one "Message editor" is on the screen, so the conversation must be open
 * first.
 */
export const pageSays = (type: string, data?: unknown, key?: string) =>
  fireEvent(screen.getByLabelText("Message editor"), "message", {
    nativeEvent: { data: JSON.stringify({ type, data, key }) },
  });
export const pageStarts = () => pageSays("dimensions-change", { height: 50, contentHeight: 47 });

/** Its height. */
export const KEYBOARD = 300;

/**
 * iOS is heard before the keyboard moves (keyboardWillShow), Android after it (keyboardDidShow).
 */
export const keyboard = (change: "Show" | "Hide") =>
  act(() => {
    const event = { endCoordinates: { height: KEYBOARD, screenY: 500 } };
    DeviceEventEmitter.emit(`keyboard${Platform.OS === "ios" ? "Will" : "Did"}${change}`, event);
  });
