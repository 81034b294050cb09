/** What a phone does out of turn: its gestures run beside the app's own thread. */
import { expect, jest, test } from "@jest/globals";
import { act, fireEvent, render, screen } from "@testing-library/react-native";
import { makeMutable } from "react-native-reanimated";
import { Provider } from "react-redux";
import { createRowSwipes } from "@/inbox/list/rowSwipes";
import { ConversationCard } from "@/inbox/row/ConversationCard";
import { store } from "@/store/store";

/**
 * Two rows with their pulls at rest. The two mocks are the rows' listeners, and what a row is told
 * can be read from their calls.
 */
function list() {
  const pulls = [0, 1].map(() => ({ place: makeMutable(0), style: {} as never }));
  const swipes = createRowSwipes(pulls, makeMutable(0), makeMutable(0), makeMutable(true));
  return { pulls, swipes, first: jest.fn(), second: jest.fn() };
}

// The calls come in the order touch, grab, release, settled; the number is the index of the pull,
// not of the row.
test("a swipe that has ended before its touch was heard leaves no row covered", () => {
  const { swipes, first, second } = list();
  swipes.touch(first);
  swipes.grab(0);
  swipes.release(0, true);
  expect(first).toHaveBeenLastCalledWith({ style: {}, isOpen: true });

  // The finger has moved the pull of the first row, which stood open.
  swipes.touch(second);
  // The same pull 0 now serves the second row. The first must hear that it has lost it, or it
  // would stay open without a pull.
  swipes.grab(0);
  swipes.release(0, false);
  swipes.settled(0);
  expect(first).toHaveBeenLastCalledWith("dropped");
  expect(second).toHaveBeenLastCalledWith(undefined);
});

test("a move beside the rows leaves nothing for the next one", () => {
  const { pulls, swipes, first } = list();
  swipes.touch();
  swipes.grab(0);
  // The pull was moved by 228 points with no row touched. It must be back at 0, or the next row to
  // take it would start out shifted.
  pulls[0]?.place.set(-228);
  swipes.release(0, true);
  expect(pulls[0]?.place.get()).toBe(0);
  expect(first).not.toHaveBeenCalled();
});

test("a row that goes to another conversation under the finger opens neither", async () => {
  // Without multi-select: a busy machine may make a long press of a short one.
  const rowOf = (id: string) => (
    <Provider store={store}>
      <ConversationCard item={{ id, subject: id }} canMultiSelect={false} />
    </Provider>
  );
  const opened = () => store.getState().conversations.selectedConversation;
  // The little that a press handler reads from an event; measure never calls back.
  const finger = { persist() {}, currentTarget: { measure() {} }, nativeEvent: { timestamp: 0 } };
  const { rerender } = await render(rowOf("first"));
  const row = screen.getByTestId("conversation-row");
  await fireEvent(row, "responderGrant", finger);
  // The same row stays mounted and gets another conversation between press and release, as when
  // the list reorders under a finger.
  await rerender(rowOf("second"));
  await fireEvent(row, "responderRelease", finger);
  await nextFrame();
  expect(opened()).toBe("");

  // A whole press on the unchanged row does open it, so the check above did not pass merely
  // because presses are dead.
  await fireEvent(row, "responderGrant", finger);
  await fireEvent(row, "responderRelease", finger);
  await nextFrame();
  expect(opened()).toBe("second");
});

/**
 * Opening may wait for a frame, so a check before it would prove nothing. The tests run after the
 * module has loaded, so they may use this constant from further up.
 */
const nextFrame = () => act(() => new Promise<void>((done) => requestAnimationFrame(() => done())));
