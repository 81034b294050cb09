/*
 * Checks that DatePane offers its date picker in both platforms' ways: iOS has it on the pane from
 * the start, Android after a press on the day. A dismissal must change nothing, and a picked date
 * must come out as the same kind of condition with the new instant.
 */
import { expect, jest, test } from "@jest/globals";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { Platform } from "react-native";
import { DatePane } from "@/views/filters/DatePane";

test("a date filter's time is picked in place on iOS, and in a dialog on Android", async () => {
  const isIos = Platform.OS === "ios";
  const time = new Date(2031, 2, 5, 15, 42);
  const before = (instant: Date) => ({
    property: "createdAt",
    valueType: "range",
    values: [{ operator: "before", values: [instant.getTime()] }],
  });
  const onChange = jest.fn();
  await render(
    <DatePane condition={before(time)} onChange={onChange} seen={[0, 0]} onSee={() => {}} />,
  );
  const pickers = () => screen.container.queryAll(({ type }) => type === "DateTimePicker");
  const open = async () => {
    // Months count from 0, so 2 is March. The condition passed in never changes here, so the label
    // is still "05 Mar" at the second opening.
    if (!isIos) await fireEvent.press(screen.getByRole("button", { name: "Day: 05 Mar" }));
    const [picker] = pickers();
    if (!picker) throw new Error("There is no picker");
    return picker;
  };
  await fireEvent(await open(), "dismiss");
  expect(onChange).not.toHaveBeenCalled();
  expect(pickers()).toHaveLength(isIos ? 1 : 0);

  const picked = new Date(2031, 2, 6, 15, 42);
  await fireEvent(await open(), "valueChange", {}, picked);
  expect(onChange).toHaveBeenCalledWith(before(picked));
});
