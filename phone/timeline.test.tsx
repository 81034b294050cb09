/** The list of a conversation's messages, as the phones draw it. */
import "@shopify/flash-list/jestSetup";
import { expect, jest, test } from "@jest/globals";
import { fireEvent, render, screen, waitFor } from "@testing-library/react-native";
import { Platform } from "react-native";
import { GestureHandlerRootView, State } from "react-native-gesture-handler";
import { fireGestureHandler, getByGestureTestId } from "react-native-gesture-handler/jest-utils";
import { Provider } from "react-redux";
import { store } from "@/store/store";
import { MessageList } from "@/timeline/MessageList";
import { messageFormatter } from "@/timeline/messageFormatter";

const conversationDetails = { id: "c" };
const getSenderName = () => "Amelia";
/**
 * The place lowers the hour, so "Second" is from 12:00 and "First" from 11:00: the list runs from
 * the newest to the oldest. The formatter may return nothing for a message, which then adds no
 * entry.
 */
const messages = ["Second", "First"].flatMap((id, place) => {
  const createdAt = new Date(2024, 2, 5, 12 - place).getTime();
  const message = {
    id,
    conversationId: "c",
    type: "text",
    mediaType: "text",
    mediaValue: id,
    createdAt,
  };
  return messageFormatter(message, { getSenderName, conversationDetails }) ?? [];
});

/**
 * Renders the list with the providers it needs and returns the mock that receives the message to
 * be answered, which is what the tests look at.
 */
async function drawList() {
  const setreplyObj = jest.fn();
  const unused = () => {};
  await render(
    <GestureHandlerRootView>
      <Provider store={store}>
        <MessageList
          {...{ messages, conversationDetails, getSenderName, setreplyObj, userName: "Amelia" }}
          {...{
            loadingMessages: false,
            hasFailed: false,
            newMessageIndicator: false,
            isFull: false,
          }}
          {...{ fetchMessages: unused, setNewMessageIndicator: unused, changeItem: unused }}
          removeItem={unused}
          resend={unused}
          identifyItem={async () => undefined}
        />
      </Provider>
    </GestureHandlerRootView>,
  );
  return setreplyObj;
}

test("a long press on a message offers to answer it", async () => {
  const setreplyObj = await drawList();
  // Both messages are from one day, so a single heading is found. Waiting for it gives the list
  // time to draw its rows before one is pressed.
  expect(await screen.findByText("Mar 05, 2024")).toBeTruthy();
  await fireEvent(screen.getByText("First"), "longPress");
  await fireEvent.press(screen.getByRole("button", { name: /^Reply/ }));
  expect(setreplyObj).toHaveBeenCalledWith(expect.objectContaining({ id: "First" }));
});

test("the sheet leads to all emojis, which can be searched on iOS", async () => {
  await drawList();
  await fireEvent(await screen.findByText("First"), "longPress");
  await fireEvent.press(screen.getByRole("button", { name: "More reactions" }));
  expect(await screen.findByRole("button", { name: "grinning" })).toBeTruthy();

  const search = screen.queryByLabelText("Search emojis");
  // The field must be there on iOS and absent on Android, where the test ends at the next line.
  expect(search !== null).toBe(Platform.OS === "ios");
  if (!search) return;
  // An unfinished word is enough to find "tada", so the search goes by more than the name that the
  // button shows.
  await fireEvent.changeText(search, "party pop");
  expect(await screen.findByRole("button", { name: "tada" })).toBeTruthy();
  await fireEvent.changeText(search, "no such thing");
  expect(screen.getByText("No emoji found")).toBeTruthy();
});

test("a swipe answers the message that it began on", async () => {
  const setreplyObj = await drawList();
  let view = (await screen.findByText("Second")).parent;
  // Climbs from the text to the nearest view that watches for the start of a touch, since the text
  // itself need not carry that handler.
  while (view && !view.props.onStartShouldSetResponderCapture) view = view.parent;
  // Called by hand, because the gesture below is fired at a handler found by its test id and says
  // nothing of the row under the finger. This call is what ties the swipe to "Second".
  view?.props.onStartShouldSetResponderCapture();
  // A whole swipe in order: it begins, becomes active, moves 60 to the right and ends. The reply
  // is awaited, as it need not be set by the time this returns.
  fireGestureHandler(getByGestureTestId("reply-swipe"), [
    { state: State.BEGAN },
    { state: State.ACTIVE },
    { translationX: 60 },
    { state: State.END },
  ]);
  await waitFor(() =>
    expect(setreplyObj).toHaveBeenCalledWith(expect.objectContaining({ id: "Second" })),
  );
});
