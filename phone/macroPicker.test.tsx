/*
 * Opens the macro picker on its own, with macros put straight into the store instead of loaded.
 * One test covers which macros a host may offer, the other the short time in which a press on
 * "Send" does not count yet.
 */
import { afterEach, expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { Provider } from "react-redux";
import { MacroModal } from "@/conversation/pickers/macros/MacroModal";
import type { Enrolment } from "@/conversation/pickers/macros/MultiStepMacroModal";
import { fetchMacros } from "@/store/catalogue/catalogue";
import { store } from "@/store/store";

/**
 * One macro has a single step and the other two, which is what the first test tells them apart by.
 */
const MACROS = [
  { name: "Greeting", replies: [{ value: "Hello" }] },
  { name: "Reminder", replies: [{ value: "Hello" }, { value: "Hello again" }] },
];

async function openPicker(enrolment?: Enrolment) {
  store.dispatch(fetchMacros.fulfilled(MACROS, "", undefined));
  await render(
    <Provider store={store}>
      <MacroModal
        conversationDetails={{ id: "one" }}
        setPrivateNote={() => {}}
        resetPrivateNote={() => {}}
        setisActionsTrayOpen={() => {}}
        enrolment={enrolment}
      />
    </Provider>,
  );
  await screen.findByText("Greeting");
}

// Runs after a failed test too, so faked time cannot leak into the next one.
afterEach(() => void jest.useRealTimers());

test("a host that enrols nobody lists macros of one step only", async () => {
  await openPicker();
  expect(screen.queryByText("Reminder")).toBeNull();
});

test("the second half of a double tap on a macro does not send it", async () => {
  const startMultiStepMacro = jest.fn(async () => false);
  await openPicker({ startMultiStepMacro, unenroll: async () => {} });
  jest.useFakeTimers();
  await fireEvent.press(screen.getByText("Reminder"));
  // The number is also the count of sends expected: the press after 300 ms is ignored, the one
  // after 600 ms sends.
  for (const presses of [0, 1]) {
    await act(() => jest.advanceTimersByTime(300));
    await fireEvent.press(screen.getByRole("button", { name: "Send" }));
    expect(startMultiStepMacro).toHaveBeenCalledTimes(presses);
  }
});
