/*
 * Checks the snooze sheet and its time row, each rendered alone with mocks for its callbacks. The
 * first test moves fake time to tell a stray tap from a meant one; the second uses real time and
 * follows the platform's own kind of date picker.
 */
import { expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { Platform } from "react-native";
import { SafeAreaInsetsContext } from "react-native-safe-area-context";
import { SnoozeSheet } from "@/conversation/snooze/SnoozeSheet";
import { SnoozeTimeRow } from "@/conversation/snooze/SnoozeTimeRow";

test("the second half of a double tap that opens the sheet snoozes nothing", async () => {
  jest.useFakeTimers();
  const onSnooze = jest.fn(async () => {});
  await render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <SnoozeSheet
        isOpen
        conversation={{}}
        onSnooze={onSnooze}
        onClear={onSnooze}
        onClose={() => {}}
      />
    </SafeAreaInsetsContext>,
  );
  // The press at 300 ms must do nothing and the one at 600 ms must count, so the expected calls
  // are 0 and then 1.
  for (const presses of [0, 1]) {
    await act(() => jest.advanceTimersByTime(300));
    await fireEvent.press(screen.getByText("Till Customer Replies"));
    expect(onSnooze).toHaveBeenCalledTimes(presses);
  }
  jest.useRealTimers();
});

test("a time is picked with wheels in the sheet on iOS, and in a dialog on Android", async () => {
  const isIos = Platform.OS === "ios";
  const onChange = jest.fn();
  await render(<SnoozeTimeRow value={new Date(2031, 2, 5, 15, 42)} onChange={onChange} />);
  // Android's picker is mounted only after this press; on iOS the wheels are there from the start.
  if (!isIos) await fireEvent.press(screen.getByRole("button", { name: "Day: 05 Mar" }));

  const pickers = () => screen.container.queryAll(({ type }) => type === "DateTimePicker");
  const [picker] = pickers();
  if (!picker) throw new Error("There is no picker");
  expect(picker.props).toMatchObject(
    isIos ? { mode: "datetime", display: "spinner" } : { mode: "date", display: "default" },
  );
  const picked = new Date(2031, 2, 6, 15, 42);
  await fireEvent(picker, "valueChange", {}, picked);
  expect(onChange).toHaveBeenCalledWith(picked);
  // Android's dialog goes once a day is chosen, while the wheels stay for further changes.
  expect(pickers()).toHaveLength(isIos ? 1 : 0);
});
