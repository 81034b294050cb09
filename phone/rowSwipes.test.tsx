/** What a phone does out of turn: its gestures run beside the app's own thread. */
import { expect, jest, test } from "@jest/globals";
import { makeMutable } from "react-native-reanimated";
import { createRowSwipes } from "@/inbox/list/rowSwipes";

function list() {
  const pulls = [0, 1].map(() => ({ place: makeMutable(0), style: {} as never }));
  const swipes = createRowSwipes(pulls, makeMutable(0), makeMutable(0), makeMutable(true));
  return { pulls, swipes, first: jest.fn(), second: jest.fn() };
}

test("a swipe that has ended before its touch was heard leaves no row covered", () => {
  const { swipes, first, second } = list();
  swipes.touch(first);
  swipes.grab(0);
  swipes.release(0, true);
  expect(first).toHaveBeenLastCalledWith({ style: {}, isOpen: true });

  // The finger has moved the pull of the first row, which stood open.
  swipes.touch(second);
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
  pulls[0]?.place.set(-228);
  swipes.release(0, true);
  expect(pulls[0]?.place.get()).toBe(0);
  expect(first).not.toHaveBeenCalled();
});
