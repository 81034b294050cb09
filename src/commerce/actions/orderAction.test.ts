import { beforeEach, expect, test, vi } from "vitest";
import { type SharedState, setStore } from "@/foundation/storeAccess";
import { closeAllToasts, shownToasts } from "@/foundation/toasts";
import { captureEvent } from "@/platform/analytics";
import { type HttpResponse, RequestFailure } from "@/services/http/transport";
import { unanswered } from "@/services/http/unanswered";
import type { ShopAnswer } from "@/services/models/shopAction";
import type { CompleteOrderDetails, LoadedOrder } from "../order/completeOrder";
import { followOrder, orderTask } from "../order/orderTasks";
import { ANSWER_LOST, type OrderAction, type OrderDialog, runOrderAction } from "./orderAction";

/**
 * vi.mock is moved above the other statements, so the mock that its factory uses has to be created
 * in vi.hoisted; a plain const would not be initialised yet.
 */
const { showAlert } = vi.hoisted(() => ({ showAlert: vi.fn() }));
vi.mock("@/platform/alert", () => ({ showAlert }));
vi.mock("@/platform/analytics", () => ({ captureEvent: vi.fn() }));

const auth = { currentTenant: { tenantId: "t1" } };
// The tenant id is what the analytics events are expected to carry, so the state holds nothing but
// the auth part.
setStore({ getState: () => ({ auth }) as unknown as SharedState, dispatch: () => {} });

const answer = (data: ShopAnswer): HttpResponse<ShopAnswer> => ({ status: 200, data });
/**
 * Without a status the failure has no response at all, which stands for a request whose fate is
 * unknown. With one, the store or something before it did answer.
 */
const failure = (status?: number, data: unknown = "") =>
  new RequestFailure(
    status ? `Request failed with status code ${status}` : "Network Error",
    { method: "POST", url: "" },
    status ? { status, data } : undefined,
  );

const line = { id: "v1", name: "Lamp", quantity: 2, fulfillableQuantity: 2 };
/**
 * The amounts are numbers here and strings such as "120.00" in the dialog's order. A reload with
 * the default must still count as unchanged, so the comparison has to go by value.
 */
const loaded = (amount = 120): LoadedOrder => ({
  isComplete: true,
  fullOrderDetails: { id: "o1", presentmentAmount: 120 },
  productDetails: [line],
  refundAmount: { amount },
});

/**
 * Counts up across tests, so that a lost answer or a running task left by one test does not reach
 * the order of the next.
 */
let orders = 0;

/** A dialog on an order of its own, or on that of another dialog. */
function openDialog(orderDbKey = ++orders) {
  // `order` is also what `seen` points to. Tests that let the card draw something newer replace
  // dialog.order with a copy, and `seen` keeps the state from the opening.
  const order = {
    fullOrderDetails: {
      id: "o1",
      orderName: "#1001",
      appClientId: "store",
      orderDbKey,
      presentmentAmount: "120.00",
    },
    productDetails: [line],
    refundAmount: { amount: "120.00" },
    orderCurrencySYmbol: "€",
    fetchLatestOrderRelatedData: vi.fn(async () => loaded()),
    closeActionSheet: vi.fn(),
  };
  // By default the store accepts and no problem is found; a test overrides the one step that it is
  // about. `restsOn` names the limit, so a changed refundable amount counts as a change of the
  // order.
  const action = {
    event: "refund_order" as const,
    restsOn: ["limit"] as const,
    summary: "",
    texts: { passed: "Refunded.", failed: "Unable to refund." },
    request: vi.fn<OrderAction["request"]>(async () => answer({ status: true })),
    findProblem: vi.fn(() => ""),
    showError: vi.fn(),
  };
  const dialog: OrderDialog = {
    order: order as unknown as CompleteOrderDetails,
    action,
    isOpen: true,
    seen: order,
    isSpent: false,
  };
  // Registers this card's reload under the order's task, which is how an action in one dialog also
  // refreshes another card of the same order.
  followOrder({ task: orderTask(order), load: order.fetchLatestOrderRelatedData });
  // The mocks are spread out for the assertions, but isOpen, order and action must be changed on
  // `dialog.dialog`, since runOrderAction reads that object. After such a change `request` here is
  // still the first mock.
  return { ...order, ...action, orderDbKey, dialog, press: () => runOrderAction(dialog) };
}

/**
 * Toasts that are on their way out are skipped, so those closed before a test do not count in it.
 */
const toasts = () => shownToasts.get().flatMap((toast) => (toast.leaving ? [] : toast.description));
const events = () => vi.mocked(captureEvent).mock.calls;

// Toasts, showAlert and captureEvent are shared by the whole module, and counts such as
// toHaveBeenCalledTimes would otherwise run on from the test before.
beforeEach(() => {
  closeAllToasts();
  vi.clearAllMocks();
});

test("an accepted action is told after the order has come anew on each of its cards, and closes its sheet", async () => {
  const [dialog, stranger] = [openDialog(), openDialog()];
  const elsewhere = openDialog(dialog.orderDbKey).fetchLatestOrderRelatedData;
  const reloading = Promise.withResolvers<LoadedOrder>();
  const reload = dialog.fetchLatestOrderRelatedData;
  // The first load is the check before sending and comes at once. The second, after the store has
  // accepted, is held open to show that the toast waits for it.
  reload.mockResolvedValueOnce(loaded()).mockReturnValue(reloading.promise);
  dialog.request.mockResolvedValue(answer({ status: true, message: "$5 refunded." }));
  const pressed = dialog.press();
  await vi.waitFor(() => expect(reload).toHaveBeenCalledTimes(2));
  expect(toasts()).toEqual([]);

  reloading.resolve(loaded(70));
  await pressed;
  expect(toasts()).toEqual(["$5 refunded."]);
  // The other card of the same order loads once, after the acceptance, while a card of another
  // order is left alone.
  expect(elsewhere).toHaveBeenCalledOnce();
  expect(stranger.fetchLatestOrderRelatedData).not.toHaveBeenCalled();
  expect(events()).toEqual([["refund_order_passed", { tenantId: "t1" }]]);
  expect(dialog.closeActionSheet).toHaveBeenCalledOnce();
});

test("what fails after the store has accepted does not look like a failed action", async () => {
  const dialog = openDialog();
  // The check before sending works and the reload afterwards fails, as does the analytics call.
  // The store has already moved the money by then, so an error shown here would invite a second
  // refund.
  dialog.fetchLatestOrderRelatedData
    .mockResolvedValueOnce(loaded())
    .mockRejectedValue(new Error("No network"));
  vi.mocked(captureEvent).mockImplementationOnce(() => {
    throw new Error("No analytics");
  });
  await dialog.press();
  expect(toasts()).toEqual(["Refunded."]);
  expect(dialog.closeActionSheet).toHaveBeenCalledOnce();
  // The one call with an empty text clears an earlier error; no failure follows it.
  expect(dialog.showError.mock.calls).toEqual([[""]]);
});

// In these rows the outcome is known: the store said no, or the request did not leave. The text is
// the store's message if there is one, then the action's own or the error's: a 404 with an empty
// body shows "Request failed with status code 404".
test.each<[string, () => Promise<HttpResponse<ShopAnswer>>, string, string?]>([
  ["with a reason", async () => answer({ status: false, message: "Too much." }), "Too much."],
  ["without a status", async () => answer({ message: "Closed." }), "Closed."],
  ["without a word", async () => answer({ status: false }), "Unable to refund."],
  ["by its status", () => Promise.reject(failure(400, { message: "No." })), "No."],
  [
    "by its status alone",
    () => Promise.reject(failure(404)),
    "Request failed with status code 404",
  ],
  ["before it was sent", () => Promise.reject(new Error("Not an id")), "Not an id"],
])(
  "an action refused %s leaves the sheet open, and the next is sent at once",
  async (_, request, text) => {
    const dialog = openDialog();
    // Holds for one press, so the second press gets the default acceptance. It must go out without
    // a question, because a refusal leaves nothing in doubt.
    dialog.request.mockImplementationOnce(request);
    await dialog.press();
    expect(dialog.showError).toHaveBeenLastCalledWith(text);
    expect(events()).toEqual([["refund_order_failed", { tenantId: "t1" }]]);
    expect(dialog.closeActionSheet).not.toHaveBeenCalled();

    await dialog.press();
    expect(showAlert).not.toHaveBeenCalled();
    expect(dialog.closeActionSheet).toHaveBeenCalled();
  },
);

test("a dialog can keep the reason to itself", async () => {
  const dialog = openDialog();
  dialog.dialog.action.hidesReason = true;
  dialog.request.mockResolvedValue(answer({ status: false, message: "Too much." }));
  await dialog.press();
  expect(dialog.showError).toHaveBeenLastCalledWith("Unable to refund.");
});

// Three presses in the first dialog and one in a second on the same order lead to a single
// request.
test("one action runs on an order at a time, from whichever dialog, and outlives its own", async () => {
  const first = openDialog();
  const later = openDialog(first.orderDbKey);
  const answering = Promise.withResolvers<HttpResponse<ShopAnswer>>();
  first.request.mockReturnValue(answering.promise);
  const pressed = first.press();
  // These presses return while the first is still waiting for its answer; if they queued behind
  // it, this await would not end.
  await Promise.all([first.press(), first.press()]);
  await vi.waitFor(() => expect(first.request).toHaveBeenCalled());
  // Closing the dialog does not cancel the request. Its success is still told by toast, but no
  // sheet is closed, as the one it belonged to is gone and the other did not send it.
  first.dialog.isOpen = false;
  await later.press();
  expect(first.request).toHaveBeenCalledOnce();
  expect(later.request).not.toHaveBeenCalled();

  answering.resolve(answer({ status: true }));
  await pressed;
  expect(toasts()).toEqual(["Refunded."]);
  expect(first.closeActionSheet).not.toHaveBeenCalled();
  expect(later.closeActionSheet).not.toHaveBeenCalled();
});

test("what the store has accepted is not sent again while the dialog fades out", async () => {
  const dialog = openDialog();
  await dialog.press();
  // The dialog learns only from its next drawing that it is closed.
  await dialog.press();
  // isOpen is still true at the second press, so the run itself has to remember that the dialog
  // has done its work.
  expect(dialog.request).toHaveBeenCalledOnce();

  const closed = openDialog();
  closed.dialog.isOpen = false;
  await closed.press();
  expect(closed.request).not.toHaveBeenCalled();
});

// A row is laid over loaded(70). The first sets the limit back to 120 and so matches what the
// agent saw; the second keeps 70. In the third, 2 ordered with 1 left to fulfil reads as 1
// shipped.
test.each<[string, Partial<LoadedOrder>, string?]>([
  ["as it was", { refundAmount: { amount: 120 } }],
  ["refunded by a colleague", {}, "Now: total €120.00, refundable €70.00"],
  [
    "sent by a colleague",
    { refundAmount: { amount: 120 }, productDetails: [{ ...line, fulfillableQuantity: 1 }] },
    "Now: total €120.00, refundable €120.00\nLamp: 2, now 2 (1 shipped)",
  ],
  ["out of reach", { isComplete: false }, "Now: could not be loaded"],
])("money moves unasked only where the order is what the agent saw: %s", async (_, now, text) => {
  const dialog = openDialog();
  const { action } = dialog.dialog;
  dialog.fetchLatestOrderRelatedData.mockResolvedValue({ ...loaded(70), ...now });
  // The alert's buttons come as decline first and agree second; the tests pick one by its
  // position.
  if (text) showAlert.mockImplementationOnce((_title, _text, [no]) => no.onPress());
  const pressed = dialog.press();
  // What is typed after the press does not go out.
  const typed = vi.fn();
  // The action is swapped while the run waits for its reload. What goes out must be the one taken
  // at the press.
  dialog.dialog.action = { ...action, request: typed };
  await pressed;
  expect(showAlert.mock.calls).toEqual(
    text
      ? [["Send anyway?", expect.stringContaining(text), expect.anything(), expect.anything()]]
      : [],
  );
  expect(dialog.request).toHaveBeenCalledTimes(text ? 0 : 1);
  expect(typed).not.toHaveBeenCalled();
});

// An order that could not be loaded whole normally leads to a question. An action with writesAll
// would overwrite parts that the agent cannot see, so here it stops with an error and no question.
// The next press finds a complete order and sends.
test("what also writes the rest of an order is not sent while nobody can see that", async () => {
  const dialog = openDialog();
  Object.assign(dialog.dialog.action, { writesAll: true });
  dialog.fetchLatestOrderRelatedData.mockResolvedValueOnce({ ...loaded(), isComplete: false });
  await dialog.press();
  expect(dialog.showError).toHaveBeenLastCalledWith(expect.stringContaining("nothing was sent"));
  expect(showAlert).not.toHaveBeenCalled();
  expect(dialog.request).not.toHaveBeenCalled();
  await dialog.press();
  expect(dialog.request).toHaveBeenCalledOnce();
});

test.each(["before", "after"])(
  "a dialog that closes %s the question sends nothing, and says so",
  async (moment) => {
    const dialog = openDialog();
    dialog.request.mockRejectedValueOnce(failure());
    await dialog.press();
    // Forgets the lost request of the first press, so that the later count covers the second press
    // alone.
    dialog.request.mockClear();
    const close = () => {
      dialog.dialog.isOpen = false;
    };
    // Closing during this load must stop the run before the question; closing while the question
    // stands must stop it even after a yes. Both are told by toast, because the dialog is no
    // longer there to show an error.
    dialog.fetchLatestOrderRelatedData.mockImplementation(async () => {
      if (moment === "before") close();
      return loaded(70);
    });
    if (moment === "after") {
      showAlert.mockImplementationOnce((_title, _text, [, yes]) => {
        close();
        yes.onPress();
      });
    }
    await dialog.press();
    expect(showAlert).toHaveBeenCalledTimes(moment === "after" ? 1 : 0);
    expect(dialog.request).not.toHaveBeenCalled();
    expect(toasts()).toEqual([expect.stringContaining("closed before anything was sent")]);
  },
);

test("a failure whose dialog has closed is told all the same", async () => {
  const dialog = openDialog();
  // The dialog closes while the request is under way, so the refusal goes to a toast and not to
  // showError.
  dialog.request.mockImplementation(async () => {
    dialog.dialog.isOpen = false;
    return answer({ status: false });
  });
  await dialog.press();
  expect(toasts()).toEqual(["Unable to refund."]);
});

// None of these tells whether the store did the work, unlike a 400 or 404. The message "Oops" is
// therefore not shown, and ANSWER_LOST takes its place.
test.each([
  ["no answer", undefined],
  ["a gateway's answer", 502],
  ["a broken store", 500],
])(
  "after %s nothing is sent until the agent has seen the order as it is now",
  async (_, status) => {
    const first = openDialog();
    first.request.mockRejectedValue(failure(status, { message: "Oops" }));
    await first.press();
    expect(first.showError).toHaveBeenLastCalledWith(ANSWER_LOST);
    expect(events()).toEqual([["refund_order_failed", { tenantId: "t1" }]]);
    // One load comes before sending and one after the failure, to show the agent where the order
    // stands now.
    expect(first.fetchLatestOrderRelatedData).toHaveBeenCalledTimes(2);

    // The agent declines, and then agrees, in a dialog opened anew.
    const later = openDialog(first.orderDbKey);
    // The lost answer belongs to the order and not to the dialog, so a dialog opened later on the
    // same key has to ask too.
    later.fetchLatestOrderRelatedData.mockResolvedValue(loaded(70));
    showAlert.mockImplementationOnce((_title, _text, [no]) => no.onPress());
    await later.press();
    expect(later.fetchLatestOrderRelatedData).toHaveBeenCalledOnce();
    expect(later.request).not.toHaveBeenCalled();
    const [title, text] = showAlert.mock.lastCall as string[];
    expect(title).toBe("Send again?");
    expect(text).toContain("Before: total €120.00, refundable €120.00");
    expect(text).toContain("Now: total €120.00, refundable €70.00");

    // An order that cannot be loaded does not block the agent: the question says so, and a yes
    // still sends.
    later.fetchLatestOrderRelatedData.mockResolvedValueOnce({ ...loaded(70), isComplete: false });
    showAlert.mockImplementationOnce((_title, _text, [, yes]) => yes.onPress());
    await later.press();
    expect(showAlert.mock.lastCall?.[1]).toContain("Now: could not be loaded");
    expect(later.request).toHaveBeenCalledOnce();

    // With an answer there is nothing left to ask.
    const last = openDialog(first.orderDbKey);
    await last.press();
    // Both questions came from the dialog before. Its accepted request ended the doubt, so this
    // one is sent unasked.
    expect(showAlert).toHaveBeenCalledTimes(2);
    expect(last.request).toHaveBeenCalledOnce();
  },
);

// The entry in `unanswered` has to outlast the store's acceptance until the reload is done. If the
// app were closed in between, the agent would not know of the refund and must be asked next time.
test("an agent who was never told that it was accepted is asked before the next one", async () => {
  const first = openDialog();
  const reloading = Promise.withResolvers<LoadedOrder>();
  first.fetchLatestOrderRelatedData
    .mockResolvedValueOnce(loaded())
    .mockReturnValue(reloading.promise);
  const pressed = first.press();
  await vi.waitFor(() => expect(first.fetchLatestOrderRelatedData).toHaveBeenCalledTimes(2));
  // What the app finds when it starts again.
  expect(await unanswered.get(orderTask(first.dialog.order))).toBeDefined();
  reloading.resolve(loaded(70));
  await pressed;
  expect(await unanswered.get(orderTask(first.dialog.order))).toBeUndefined();
});

test("a colleague's refund is noticed also where the store does not tell its limit", async () => {
  const dialog = openDialog();
  // With no limit on either side, the refund is noticed through the successful refund
  // transactions. They come as JSON text and add up to 50.00 here, against 0.00 before.
  const transactions = JSON.stringify([{ kind: "refund", status: "success", amount: "50.00" }]);
  const { fullOrderDetails } = loaded();
  dialog.dialog.order = { ...dialog.dialog.order, refundAmount: {} };
  dialog.fetchLatestOrderRelatedData.mockResolvedValue({
    ...loaded(),
    fullOrderDetails: { ...fullOrderDetails, transactions },
    refundAmount: {},
  });
  showAlert.mockImplementationOnce((_title, _text, [no]) => no.onPress());
  await dialog.press();
  expect(showAlert.mock.lastCall?.[1]).toContain("Refunded: €0.00, now €50.00");
  expect(dialog.request).not.toHaveBeenCalled();
});

// Lamps go from 2 to 3. The first question cannot tell of it because the load is incomplete, so
// the second press asks although the card already draws 3. Once a question has named the change,
// the third press sends without one.
test("a colleague's change counts until a question tells of it, also once the dialog shows it", async () => {
  const dialog = openDialog();
  const changed = { ...loaded(), productDetails: [{ ...line, quantity: 3 }] };
  dialog.fetchLatestOrderRelatedData
    .mockResolvedValueOnce({ ...changed, isComplete: false })
    .mockResolvedValue(changed);
  const decline = (...[, , [no]]: Parameters<typeof showAlert>) => no.onPress();
  showAlert.mockImplementationOnce(decline).mockImplementationOnce(decline);
  await dialog.press();
  expect(showAlert.mock.lastCall?.[1]).toContain("Now: could not be loaded");
  // By and by the order comes, and is drawn.
  dialog.dialog.order = { ...dialog.dialog.order, ...changed };
  await dialog.press();
  expect(showAlert.mock.lastCall?.[1]).toContain("Lamp: 2, now 3");
  expect(dialog.request).not.toHaveBeenCalled();
  await dialog.press();
  expect(showAlert).toHaveBeenCalledTimes(2);
  expect(dialog.request).toHaveBeenCalledOnce();
});

test("what was made from a colleague's mistake is not sent unasked once they have mended it", async () => {
  const dialog = openDialog();
  const productDetails = [{ ...line, quantity: 5, fulfillableQuantity: 5 }];
  // The reload gives 2 lamps, the same as at the opening, while the card draws 5. Comparing with
  // the opening alone would find no change, so what is drawn now has to be compared as well.
  dialog.dialog.order = { ...dialog.dialog.order, productDetails };
  showAlert.mockImplementationOnce((_title, _text, [no]) => no.onPress());
  await dialog.press();
  expect(showAlert.mock.lastCall?.[1]).toContain("Lamp: 5, now 2");
  expect(dialog.request).not.toHaveBeenCalled();
});

test("a limit that comes after the dialog has opened is no colleague's change", async () => {
  const dialog = openDialog();
  dialog.fetchLatestOrderRelatedData.mockResolvedValue(loaded(70));
  // The opening had 120, but the card now draws 70 and the reload says 70. A limit is measured
  // against what is drawn, unlike lines, whose change still counts after it has been drawn.
  dialog.dialog.order = { ...dialog.dialog.order, refundAmount: { amount: 70 } };
  await dialog.press();
  expect(showAlert).not.toHaveBeenCalled();
  expect(dialog.request).toHaveBeenCalledOnce();
});

test("a limit that the store keeps to itself is no colleague's change", async () => {
  const dialog = openDialog();
  dialog.fetchLatestOrderRelatedData.mockResolvedValue({ ...loaded(), refundAmount: {} });
  showAlert.mockImplementationOnce((_title, _text, [, yes]) => yes.onPress());
  await dialog.press();
  // The question opens with the missing limit instead of a change by somebody else. The `s` flag
  // lets the dot run over the line breaks between the two parts.
  expect(showAlert.mock.lastCall?.[1]).toMatch(
    /^The store does not say how much of order #1001 can be refunded now\..*refundable unknown/s,
  );
  expect(dialog.request).toHaveBeenCalledOnce();
});

test("what goes out again is what the question names", async () => {
  const dialog = openDialog();
  dialog.request.mockRejectedValueOnce(failure());
  await dialog.press();
  dialog.request.mockClear();
  const changed = vi.fn(async () => answer({ status: true }));
  const { action } = dialog.dialog;
  const asked = { ...action, request: changed, summary: "You are about to refund €7." };
  // The action changes during the reload, before the question is put. The question names the new
  // summary of €7, so the new request must go out on a yes; sending the earlier one would do
  // something the agent did not agree to.
  dialog.fetchLatestOrderRelatedData.mockImplementation(async () => {
    dialog.dialog.action = asked;
    return loaded(70);
  });
  showAlert.mockImplementationOnce((_title, _text, [, yes]) => yes.onPress());
  await dialog.press();
  expect(showAlert.mock.lastCall?.[1]).toContain("You are about to refund €7.");
  expect(changed).toHaveBeenCalledOnce();
  expect(dialog.request).not.toHaveBeenCalled();
});

// A yes holds just for the order that the question described. It is loaded again after the answer,
// and the drop from 70 to 20 leads to a second question that takes the first one's state as its
// starting point.
test("an order that changes while the question stands there is asked about again", async () => {
  const dialog = openDialog();
  const now = (amount: number) =>
    dialog.fetchLatestOrderRelatedData.mockResolvedValue(loaded(amount));
  now(70);
  showAlert
    .mockImplementationOnce((_title, _text, [, yes]) => {
      // The next load must already give 20 when the yes arrives, so this comes before onPress.
      now(20);
      yes.onPress();
    })
    .mockImplementationOnce((_title, _text, [no]) => no.onPress());
  await dialog.press();
  expect(showAlert.mock.lastCall?.[1]).toContain(
    "refundable €70.00\nNow: total €120.00, refundable €20.00",
  );
  expect(dialog.request).not.toHaveBeenCalled();
});

test("what the reload forbids is not asked for", async () => {
  const dialog = openDialog();
  dialog.request.mockRejectedValueOnce(failure());
  await dialog.press();
  // findProblem starts to object once the fresh order is in, so it has to be called after the
  // reload. Its text is shown instead of the question that the lost answer would otherwise bring,
  // as a yes could not be carried out.
  dialog.fetchLatestOrderRelatedData.mockImplementationOnce(async () => {
    dialog.findProblem.mockReturnValue("Too much.");
    return loaded(0);
  });
  await dialog.press();
  expect(showAlert).not.toHaveBeenCalled();
  expect(dialog.showError).toHaveBeenLastCalledWith("Too much.");
});
