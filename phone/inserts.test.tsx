/** The popover and the macro picker of the special keys, with each platform's keyboard and way back. */
import { expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { View, type ViewInstance } from "react-native";
import { commands, keyboard, pageSays, pageStarts } from "./editorPage";
import { App, demo, press, signIn } from "./workspace";

/** At the end of the text that is there. */
const type = (there: string, insert: string) =>
  pageSays("text-change", {
    delta: { ops: [{ retain: there.length }, { insert }] },
    before: there.slice(-1),
    source: "user",
  });

test("a quick action is chosen while the keyboard blinks, and a search goes back into the text", async () => {
  // Every view answers at once that it fills a window of 390 by 800, so whoever waits for the
  // measure can go on.
  jest
    .spyOn((View as unknown as { prototype: ViewInstance }).prototype, "measureInWindow")
    .mockImplementation((tell) => tell(0, 0, 390, 800));
  demo.commands.customerStarts({ text: "Where is my parcel?" });
  await render(<App />);
  await signIn();
  await fireEvent.press(await screen.findByText("Where is my parcel?"));
  await screen.findByText("This is the beginning of the conversation");
  await screen.findByLabelText("Message editor");
  await pageStarts();
  await keyboard("Show");

  // "Soon " has five characters, so the "/" stands at index 5, where it is deleted once the choice
  // is made.
  await type("Soon ", "/");
  await press("Priority");
  // The blink is timed by hand, while promises and React's own work still run by the real queues.
  jest.useFakeTimers({ doNotFake: ["nextTick", "queueMicrotask", "setImmediate"] });
  await keyboard("Hide");
  await act(() => jest.advanceTimersByTime(300));
  // The keyboard is away for 300 ms and then back for a second. The popover must have outlived
  // both, or there is no "high" to press.
  await keyboard("Show");
  await act(() => jest.advanceTimersByTime(1000));
  jest.useRealTimers();
  await press("high");
  await screen.findByText(/^Priority:/);
  expect(commands()).toContainEqual({ command: "deleteText", index: 5, length: 1 });

  await type("Soon ", "#");
  await fireEvent.changeText(screen.getByPlaceholderText("Search"), "42");
  // The editor tells late of the keys that it still got.
  await type("Soon #", "10");
  await fireEvent(screen.getByDisplayValue("1042"), "requestClose");
  expect(screen.queryByPlaceholderText("Search")).toBeNull();
  // Closing moves the whole search back: the two late characters go, and "1042" is inserted
  // instead. The "#" at index 5 stays outside the deleted range.
  expect(commands()).toEqual(
    expect.arrayContaining([
      { command: "deleteText", index: 6, length: 2 },
      expect.objectContaining({ command: "insertText", text: "1042" }),
    ]),
  );
  expect(demo.problems).toEqual([]);
});
