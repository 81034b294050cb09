/*
 * Takes one agent through a login that asks for a code, then through a change of phone number that
 * asks for another. The code arrives as it would on each platform, and at the end the listening
 * for messages is checked to have stopped as often as it started.
 */
import { expect, test } from "@jest/globals";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { DeviceEventEmitter, NativeModules, Platform } from "react-native";
import { App, demo, press, signIn } from "./workspace";

const { startNativeSmsListener, stopNativeSmsListener } = NativeModules.ReactNativeSmsUserConsent;

/** Android hands over the whole message; iOS puts its code into the field that is marked for it. */
async function receiveCode() {
  const field = await screen.findByLabelText("Verification code");
  if (Platform.OS === "ios") {
    expect(field.props.textContentType).toBe("oneTimeCode");
    return fireEvent.changeText(field, "123456");
  }
  // The message also holds a longer number, so the app has to pick out the six digits of the code
  // and not the first digits it meets.
  const sms = "Velmarion (call 18005550199): your code is 123456.";
  await act(() => DeviceEventEmitter.emit("AKV_SMS_RETRIEVED", { sms }));
}

test("a code from an SMS signs in, and another confirms a new number", async () => {
  await render(<App />);
  await signIn("mia@demo.test");
  await receiveCode();

  await press("More");
  await press("Edit Profile");
  await press("Change Number");
  await fireEvent.changeText(await screen.findByLabelText("Phone Number"), "5550100200");
  await press("Get Code");
  // Waits until the button can be pressed, so that the second code arrives when the form is ready
  // for it.
  await screen.findByRole("button", { name: "Verify Code", disabled: false });
  await receiveCode();
  expect(await screen.findByText("2-step verification has been set up successfully")).toBeTruthy();
  expect(screen.getByText("+15550100200")).toBeTruthy();

  // Messages are listened for only while a code is awaited.
  const waits = Platform.OS === "android" ? 2 : 0;
  expect(startNativeSmsListener).toHaveBeenCalledTimes(waits);
  expect(stopNativeSmsListener).toHaveBeenCalledTimes(waits);
  expect(demo.problems).toEqual([]);
});
