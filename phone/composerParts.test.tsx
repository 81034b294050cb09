/** The formatting toolbar and the recipient picker on their own, as the phones draw them. */
import { afterEach, beforeEach, expect, jest, test } from "@jest/globals";
import { NavigationContainer } from "@react-navigation/native";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { FormattingToolbar } from "@/composer/formatting/FormattingToolbar";
import { NewConvoAutoComplete } from "@/composer/header/NewConvoAutoComplete";
import { createEditorBridge } from "@/composer/richText/editorBridge";
import type { PersonRecord } from "@/foundation/records/person";
import { SourcePerson } from "@/services/models/sourcePerson";

// The lists and the search wait for timers, which the tests move by hand. The void keeps the hook
// from returning the jest object.
beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/**
 * Time moves inside act, so that whatever a timer changes is drawn before the next check.
 */
const pass = (ms: number) => act(() => void jest.advanceTimersByTime(ms));
const button = (name: string | RegExp) => screen.getByRole("button", { name });
/**
 * Without selected, a button counts whatever its state. With true it counts only when it is
 * marked, so a false answer can also mean that the button is there but unmarked.
 */
const isShown = (name: string | RegExp, selected?: boolean) =>
  screen.queryByRole("button", { name, selected }) !== null;

test("a list of the toolbar stays open over a choice, and shows what the editor reports", async () => {
  const bridge = createEditorBridge();
  const format = jest.spyOn(bridge.controls, "format");
  const off = jest.spyOn(bridge.controls, "off");
  // Speaks as the page does, with a JSON message given to the real bridge, so the way from the
  // message to the toolbar is covered too.
  const report = (formats: object) =>
    act(() => void bridge.receive(JSON.stringify({ type: "format-change", data: { formats } })));
  await render(<FormattingToolbar editor={{ current: bridge.controls }} options="full" />);

  await fireEvent.press(button("Header"));
  await fireEvent.press(button("Color"));
  await pass(200);
  // Color was pressed while the header's list was open. After 200 ms the header's list is still
  // the open one, with Normal marked, and no list of colours has come.
  expect([isShown("Normal", true), isShown("Color none")]).toEqual([true, false]);

  await fireEvent.press(button("H2"));
  expect(format).toHaveBeenLastCalledWith("header", 2);
  // The choice only sends a command. The mark waits until the editor reports the format, so the
  // toolbar cannot show one that the text does not have.
  expect(isShown("H2", true)).toBe(false);
  // The formats of a selection that covers both kinds of list arrive as an array. Neither list
  // button may then be marked.
  await report({ header: 2, list: ["ordered", "bullet"] });
  expect([isShown("Header 2", true), isShown(/list$/, true)]).toEqual([true, false]);

  await fireEvent.press(button("Header 2"));
  // Pressing the format that is already set takes it away, which is sent as false.
  expect(format).toHaveBeenLastCalledWith("header", false);

  await fireEvent.press(button("Header"));
  await pass(200);
  expect(isShown("H3")).toBe(false);

  await screen.unmount();
  // The bridge lives longer than the toolbar, so a listener that stayed on it would be called for
  // a toolbar that is gone.
  expect(off).toHaveBeenCalledWith("format-change", expect.any(Function));
});

test("a recipient is searched for after a pause, and a late answer is dropped", async () => {
  // Each search leaves its resolve function here in the order of asking, so the test can answer
  // the later one first.
  const answers: ((people: PersonRecord[]) => void)[] = [];
  const search = jest
    .spyOn(SourcePerson, "searchByName")
    .mockImplementation(() => new Promise((resolve) => answers.push(resolve)));
  const choose = jest.fn();
  await render(
    <NavigationContainer>
      <NewConvoAutoComplete
        currentChannel="email"
        selectedItem={{ id: "0", firstName: "Bo" }}
        setSelectedItem={choose}
      />
    </NavigationContainer>,
  );
  await fireEvent.press(button("Remove Bo"));
  expect(choose).toHaveBeenLastCalledWith(null);

  const input = screen.getByLabelText("To");
  await fireEvent(input, "focus");
  // Each text is followed by a pause in milliseconds. "ro" gets its full 600 but is too short to
  // be searched for. "ros" gets 599, one too few, and is replaced by "rosa". So two searches
  // remain, "rosa" and "rosa m".
  for (const [text, pause] of [
    ["ro", 600],
    ["ros", 599],
    ["rosa", 600],
    ["rosa m", 600],
  ] as const) {
    await fireEvent.changeText(input, text);
    await pass(pause);
  }
  expect(search.mock.calls.map(([text]) => text)).toEqual(["rosa", "rosa m"]);

  // The answer to "rosa m" comes first. The one to "rosa" follows and must be dropped, or its
  // people would stand under a text they were not searched for.
  await act(async () => answers[1]?.([{ id: "1", firstName: "Rosa", lastName: "Marsh" }]));
  await act(async () => answers[0]?.([{ id: "2", firstName: "Rosalind" }]));
  expect(isShown(/Rosalind/)).toBe(false);
  await fireEvent.press(button("Rosa Marsh"));
  expect(choose).toHaveBeenLastCalledWith(expect.objectContaining({ id: "1" }));
  // The selectedItem prop is still Bo, because choose is only a mock. The button for Rosa Marsh
  // therefore comes from what the picker itself remembers.
  expect(isShown("Remove Rosa Marsh")).toBe(true);
});
