// @vitest-environment jsdom
import { act } from "react";
import { createRoot } from "react-dom/client";
import { expect, test, vi } from "vitest";
import { unlessRunning } from "@/foundation/unlessRunning";
import { actionTask } from "./orderAction";
import { useReloadAfterAction } from "./useOrderAction";

// React warns about updates made through act unless this flag is set.
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

/**
 * The card and the action have to use the same order, since the task that links them is made from
 * it.
 */
const order = { fullOrderDetails: { id: "o1", appClientId: "store" } };

function Card({ reload }: { reload: () => void }) {
  useReloadAfterAction(order, reload);
  return null;
}

const draw = (reload: () => void) =>
  act(() => createRoot(document.createElement("div")).render(<Card reload={reload} />));

/** An action of another dialog; what it gives ends it. */
function startAction() {
  const { promise, resolve } = Promise.withResolvers<void>();
  // Without void, act would be handed the pending promise and wait for it, though it only ends
  // later.
  act(() => void unlessRunning(actionTask(order), () => promise));
  return () => act(async () => resolve());
}

test("a card that is drawn during an action loads its order when that has ended, once", async () => {
  const [early, late] = [vi.fn(), vi.fn()];
  draw(early);
  const end = startAction();
  draw(late);
  expect(late).not.toHaveBeenCalled();
  await end();
  // A second action, started and ended after the first: the late card must not load again for it.
  await startAction()();
  expect(late).toHaveBeenCalledOnce();
  expect(early).not.toHaveBeenCalled();
});
