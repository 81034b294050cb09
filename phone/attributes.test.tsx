/*
 * Tests how a customer's attributes are edited on a phone: the date picker with its platform
 * differences, and the sheet of actions for one attribute. The components are drawn alone, without
 * the app or its server, and get their data as props. The clipboard is replaced, so a test can
 * read what was copied.
 */
import { expect, jest, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { Platform } from "react-native";
import { SafeAreaInsetsContext } from "react-native-safe-area-context";
import { AttributeActions } from "@/customer/attributes/AttributeActions";
import { DateInput } from "@/customer/attributes/editor/DateInput";
import type { AttributeEdit } from "@/customer/attributes/editor/useNewValue";
import type { ProfileAttribute } from "@/customer/attributes/profileAttribute";
import { shownToasts } from "@/foundation/toasts";
import { copyText } from "@/platform/clipboard";

// Jest moves this above the imports, so the components get the replaced function as well.
jest.mock("@/platform/clipboard", () => ({ copyText: jest.fn(async () => {}) }));

test("a date is picked in a calendar that stands in the dialog on iOS, and opens on Android", async () => {
  const isIos = Platform.OS === "ios";
  const setNewValue = jest.fn();
  // Months count from zero, so this is 5 March 2031, the date that the Android button names.
  const originalValue = new Date(2031, 2, 5).getTime();
  const selectedProperty = { propertyName: "birthday", displayName: "Birthday", originalValue };
  await render(<DateInput {...({ selectedProperty, setNewValue } as unknown as AttributeEdit)} />);
  const pickers = () => screen.container.queryAll(({ type }) => type === "DateTimePicker");
  // On Android the picker exists only after a press. It is dismissed once and opened again, and
  // the single call expected at the end shows that dismissing sets no value.
  if (!isIos) {
    const date = screen.getByRole("button", { name: "Birthday: 05 Mar 2031" });
    await fireEvent.press(date);
    await fireEvent(pickers()[0] ?? date, "dismiss");
    expect(pickers()).toHaveLength(0);
    await fireEvent.press(date);
  }
  const [picker] = pickers();
  if (!picker) throw new Error("There is no picker");
  expect(picker.props.display).toBe(isIos ? "inline" : undefined);
  await fireEvent(picker, "valueChange", {}, new Date(2031, 2, 6, 17));
  // The picker gives 17:00 local time on 6 March, and the value kept is noon UTC of that same day.
  // Noon leaves room on both sides: it is still the 6th at twelve hours behind UTC and at eleven
  // ahead.
  expect(setNewValue.mock.calls).toEqual([[Date.UTC(2031, 2, 6, 12)]]);
});

/**
 * Draws the open sheet for an attribute called "size", with screen insets of zero given by hand.
 * The returned function records whether the sheet has asked to be closed.
 */
async function openActions(attribute: Omit<ProfileAttribute, "propertyName">) {
  const close = jest.fn();
  await render(
    <SafeAreaInsetsContext value={{ top: 0, bottom: 0, left: 0, right: 0 }}>
      <AttributeActions
        actionSheetVisible
        selectedProperty={{ propertyName: "size", ...attribute }}
        onPressEditAction={() => {}}
        closeAttributeActionSheet={close}
      />
    </SafeAreaInsetsContext>,
  );
  return close;
}

// Each row gives a type, whether the agent may edit it, and the texts expected. Without the right
// to edit, a text loses one action, while a file keeps its single one under another wording.
test.each([
  ["text", true, ["Copy value", "Edit attribute"]],
  ["text", false, ["Copy value"]],
  ["file", true, ["Upload and Download files"]],
  ["file", false, ["Download files"]],
])("what is offered for a %s attribute, editable %s", async (type, isAgentEditable, offered) => {
  await openActions({ type, isAgentEditable });
  // The count comes first, so an action that is not listed fails the test as well.
  expect(screen.getAllByRole("button")).toHaveLength(offered.length);
  for (const text of offered) expect(screen.getByText(text)).toBeTruthy();
});

test("an empty value is copied too, and a box says so", async () => {
  // The attribute has no `originalValue`, and what reaches the clipboard must be an empty text,
  // not `undefined`.
  const close = await openActions({ type: "text" });
  await fireEvent.press(screen.getByText("Copy value"));
  await waitFor(() => expect(close).toHaveBeenCalled());
  expect(copyText).toHaveBeenCalledWith("");
  // The lengths of the lists must agree, so exactly one box is shown.
  expect(shownToasts.get()).toMatchObject([{ render: expect.any(Function) }]);
});
