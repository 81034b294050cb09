import { getStore } from "@/foundation/storeAccess";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { trackEvent } from "@/foundation/ui/hooks/useTrackEvent";
import { unlessRunning } from "@/foundation/unlessRunning";
import { showAlert } from "@/platform/alert";
import { type HttpResponse, isAnswerLost, RequestFailure } from "@/services/http/transport";
import { unanswered } from "@/services/http/unanswered";
import type { NotPresent, ShopAnswer } from "@/services/models/shopAction";
import type { CompleteOrderDetails, LoadedOrder } from "../order/completeOrder";
import { orderTask, reloadCards } from "../order/orderTasks";
import {
  changedParts,
  type Foundation,
  figuresOf,
  isAsSeen,
  isButForLimit,
  type OrderState,
  stateOf,
} from "./orderState";

/** What is the same whenever an action is sent. */
export interface ActionKind {
  /** The analytics event, to which "_passed" or "_failed" is added. */
  event: string;
  restsOn: readonly Foundation[];
  /** It also writes what the agent has left alone: never without having seen that as it is now. */
  writesAll?: true;
}

/** What the agent does to an order in one of its dialogs. */
export interface OrderAction extends ActionKind {
  /** What the agent reads where the store says nothing itself. */
  texts: { passed: string; failed: string };
  /** Says `texts.failed` whatever reason there is. */
  hidesReason?: boolean;
  /** What it does, in a sentence, for the question whether to send it. */
  summary: string;
  /** It pays back a sum that the store has not told: the agent has read none. */
  paysUnknownSum?: boolean;
  /** Why it can't be sent as it is, or the empty text. */
  findProblem?: () => string;
  request: () => Promise<HttpResponse<ShopAnswer> | NotPresent>;
  onAccepted?: () => void;
  /** Sets the dialog's error line; the empty text clears it. */
  showError: (text: string) => void;
}

/** A dialog for as long as it is there. The first three follow each drawing. */
export interface OrderDialog {
  order: CompleteOrderDetails;
  action: OrderAction;
  isOpen: boolean;
  /**
   * As the dialog opened, or as the last question told it. What is loaded behind the dialog's back does
   * not count: nobody notices a line that changes among others.
   */
  seen: Pick<LoadedOrder, "fullOrderDetails" | "productDetails">;
  /** The store has accepted what it held: it sends nothing more, also while it fades out. */
  isSpent: boolean;
}

export const ANSWER_LOST =
  "No answer from the store. This may have gone through: check the order before you send it again.";

const NOT_LOADED = "The order could not be loaded, so nothing was sent. Please try again.";

const CLOSED_BEFORE = "The dialog was closed before anything was sent to the store.";

/** Sends what the dialog holds, once, and goes on when it closes after that. */
export async function runOrderAction(dialog: OrderDialog): Promise<void> {
  const task = orderTask(dialog.order);
  await unlessRunning(task, async () => {
    if (!dialog.isOpen || dialog.isSpent || hasProblem(dialog)) return;
    dialog.action.showError("");
    const action = await actionToSend(dialog, task);
    if (!action) return;
    if (dialog.isOpen) await send(dialog, action, task);
    else tell(dialog, CLOSED_BEFORE);
  });
}

/** The order as it was before a send that got no answer. */
const lostState = (task: string) => unanswered.get(task) as Promise<OrderState | undefined>;

/**
 * The action as it was pressed. After a lost answer, and where the order is not as the agent saw it or
 * the action would not do what the agent read, the agent is asked first: then it is the action as it
 * stands beside the question.
 */
async function actionToSend(dialog: OrderDialog, task: string): Promise<OrderAction | undefined> {
  const { order: shown, action: pressed } = dialog;
  const lost = await lostState(task);
  // The limit stands over the amount, and comes after the rest.
  const { refundAmount } = shown;
  const seen = stateOf(shown, { ...dialog.seen, refundAmount }, pressed.restsOn);
  // What is sent was made from this.
  const drawn = stateOf(shown, shown, pressed.restsOn);
  return agreedAction(dialog, pressed, lost ? [lost] : [seen, drawn], !!lost);
}

async function agreedAction(
  dialog: OrderDialog,
  read: OrderAction,
  /** Nobody is asked while the order is still like each of these. */
  states: [OrderState, ...OrderState[]],
  isLost: boolean,
  hasAgreed = false,
): Promise<OrderAction | undefined> {
  // Nobody knows what the lost one was to change.
  const restsOn = isLost ? undefined : read.restsOn;
  const loaded = await dialog.order.fetchLatestOrderRelatedData(restsOn?.includes("limit"));
  if (!dialog.isOpen) return read;
  if (hasProblem(dialog)) return undefined;
  const { order, action } = dialog;
  const now = loaded.isComplete ? stateOf(order, loaded, restsOn) : undefined;
  if (!now && read.writesAll) {
    tell(dialog, NOT_LOADED);
    return undefined;
  }
  const isAsRead = read.summary === action.summary && (hasAgreed || !action.paysUnknownSum);
  const changed = states.find((state) => !now || !isAsSeen(state, now));
  if (!isLost && isAsRead && now && !changed) return read;

  const { orderName, id } = order.fullOrderDetails;
  const name = `order ${orderName || id}`;
  const before = changed ?? states[0];
  const reason = isLost
    ? `The store did not answer the last change of ${name}. It may have gone through.`
    : now && isButForLimit(before, now)
      ? `The store does not say how much of ${name} can be refunded now.`
      : now && !changed
        ? `Please check what you are about to do to ${name}.`
        : `Somebody may have changed ${name} since you opened it.`;
  const state = [
    `Before: ${figuresOf(before)}`,
    `Now: ${now ? figuresOf(now) : "could not be loaded"}`,
    ...(now ? changedParts(before, now) : []),
  ].join("\n");
  const text = [reason, state, action.summary].filter(Boolean).join("\n\n");
  if (now) dialog.seen = loaded;
  if (!(await agrees(isLost ? "Send again" : "Send anyway", text))) return undefined;
  // The question may have stood there for minutes, in which a warehouse goes on.
  return now
    ? agreedAction(dialog, action, [stateOf(order, loaded, action.restsOn)], false, true)
    : action;
}

const agrees = (what: string, text: string) =>
  new Promise<boolean>((resolve) =>
    showAlert(
      `${what}?`,
      text,
      [
        { text: "Cancel", style: "cancel", onPress: () => resolve(false) },
        { text: what, onPress: () => resolve(true) },
      ],
      { cancelable: false },
    ),
  );

async function send(dialog: OrderDialog, action: OrderAction, task: string): Promise<void> {
  const tenantId = getStore()?.getState().auth.currentTenant.tenantId;
  const lost = await lostState(task);
  await unanswered.set(task, stateOf(dialog.order, dialog.order));
  const verdict = await verdictOf(action.request);

  if (verdict.kind === "accepted") {
    dialog.isSpent = true;
    action.onAccepted?.();
    await reloadCards(task);
    renderSuccessToast({ description: verdict.message || action.texts.passed });
    // Not before the agent knows: without a network the cards take long, and the app may end meanwhile.
    await unanswered.set(task, undefined);
    trackEvent(`${action.event}_passed`, { tenantId });
    if (dialog.isOpen) dialog.order.closeActionSheet();
    return;
  }

  if (verdict.kind === "lost") {
    tell(dialog, ANSWER_LOST);
    // Not waited for: without a network it takes long, and the next send loads it again.
    reloadCards(task);
  } else {
    await unanswered.set(task, lost);
    const reason = action.hidesReason ? "" : verdict.message;
    tell(dialog, reason || action.texts.failed);
  }
  trackEvent(`${action.event}_failed`, { tenantId });
}

interface Verdict {
  kind: "accepted" | "refused" | "lost";
  message?: string;
}

async function verdictOf(request: OrderAction["request"]): Promise<Verdict> {
  try {
    const { data } = await request();
    return { kind: data?.status ? "accepted" : "refused", message: messageIn(data) };
  } catch (failure) {
    if (!(failure instanceof Error)) return { kind: "refused" };
    const response = failure instanceof RequestFailure ? failure.response : undefined;
    if (isAnswerLost(failure)) return { kind: "lost" };
    return { kind: "refused", message: messageIn(response?.data) || failure.message };
  }
}

function messageIn(data: unknown): string | undefined {
  const { message } = (data ?? {}) as { message?: unknown };
  return typeof message === "string" ? message : undefined;
}

function hasProblem(dialog: OrderDialog): boolean {
  const problem = dialog.action.findProblem?.();
  if (problem) tell(dialog, problem);
  return Boolean(problem);
}

function tell({ isOpen, action }: OrderDialog, text: string): void {
  if (isOpen) action.showError(text);
  else renderErrorToast({ description: text });
}
