/** An order's card, and the sheet of its actions above the keyboard. */
import { expect, jest, test } from "@jest/globals";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { ScrollView, TextInput } from "react-native";
import { App, demo, signIn } from "./workspace";

test("the field that the keyboard comes for is scrolled into view", async () => {
  await render(<App />);
  await signIn();
  await fireEvent.press(await screen.findByText("Found it, thanks!"));
  await fireEvent.press(await screen.findByRole("tab", { name: "Profile" }));
  const [unfold] = await screen.findAllByText("View more");
  await fireEvent.press(unfold ?? screen.container);
  await fireEvent.press(await screen.findByRole("button", { name: "Refund" }));
  const amount = await screen.findByLabelText("Refund Amount");

  // The field begins 600 points down and is 46 high, so its lower edge is at 646.
  const place = {
    measureLayout: (_: unknown, say: (...frame: number[]) => void) => say(0, 600, 300, 46),
  };
  // The test renderer focuses nothing natively, so the sheet is told that this field has the
  // focus.
  const focused = jest.spyOn(TextInput.State, "currentlyFocusedInput");
  focused.mockReturnValue(place as ReturnType<typeof TextInput.State.currentlyFocusedInput>);
  // The scroll views share one mock on the prototype, so calls from earlier screens have to go
  // first.
  const { scrollTo } = ScrollView.prototype as unknown as { scrollTo: jest.Mock };
  scrollTo.mockClear();
  let sheet = amount.parent;
  while (sheet && sheet.type !== "RCTScrollView") sheet = sheet.parent;
  // At 800 the field and its margin end at 746 and fit, so nothing scrolls. At 400, as with the
  // keyboard open, 646 + 100 - 400 = 346 has to be scrolled.
  for (const height of [800, 400]) {
    await fireEvent(sheet ?? amount, "layout", { nativeEvent: { layout: { height } } });
  }
  // 100 points stay free below it.
  expect(scrollTo.mock.calls).toEqual([[{ y: 346 }]]);
  expect(demo.problems).toEqual([]);
});
