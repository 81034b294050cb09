import { getStore } from "@/foundation/storeAccess";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { trackEvent } from "@/foundation/ui/hooks/useTrackEvent";
import { unlessRunning } from "@/foundation/unlessRunning";
import { showAlert } from "@/platform/alert";
import { type HttpResponse, RequestFailure } from "@/services/http/transport";
import type { NotPresent, ShopAnswer } from "@/services/models/shopAction";
import type { CompleteOrderDetails, LoadedOrder } from "../order/completeOrder";
import { amountText } from "../order/decimals";
import { ORDER_TASK } from "../order/orderTasks";
import { unanswered } from "./unanswered";

/** What the agent does to an order in one of its dialogs. */
export interface OrderAction {
  /** The analytics event, to which "_passed" or "_failed" is added. */
  event: "refund_order" | "cancel_order" | "change_address" | "edit_order";
  /** What the agent reads where the store says nothing itself. */
  texts: { passed: string; failed: string };
  /** Says `texts.failed` whatever reason there is. */
  hidesReason?: boolean;
  /** It moves money or goods: where the order is no longer as the dialog shows it, the agent is asked. */
  needsCurrentOrder?: boolean;
  /** The sum that it moves, in a sentence, for that question. */
  summary?: string;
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
  /** The store has accepted what it held: it sends nothing more, also while it fades out. */
  isSpent: boolean;
}

export const ANSWER_LOST =
  "No answer from the store. This may have gone through: check the order before you send it again.";

const CLOSED_BEFORE = "The dialog was closed before anything was sent to the store.";

type Order = Pick<CompleteOrderDetails, "fullOrderDetails">;

/** One name for all actions: two different ones at once would each work on what the other changes. */
export const actionTask = ({ fullOrderDetails: { appClientId, orderDbKey, id } }: Order) =>
  `${ORDER_TASK}${orderDbKey || id} of store ${appClientId}`;

/** Sends what the dialog holds, once, and goes on when it closes after that. */
export async function runOrderAction(dialog: OrderDialog): Promise<void> {
  const task = actionTask(dialog.order);
  await unlessRunning(task, async () => {
    if (!dialog.isOpen || dialog.isSpent || hasProblem(dialog)) return;
    dialog.action.showError("");
    const action = await actionToSend(dialog, unanswered.get(task));
    if (!action) return;
    if (dialog.isOpen) await send(dialog, action, task);
    else tell(dialog, CLOSED_BEFORE);
  });
}

/**
 * The action as it was pressed. After a lost answer, whose figures are given, and where the order is not
 * as the agent saw it, the agent is asked first: then it is the action as it stands beside the question.
 */
async function actionToSend(
  dialog: OrderDialog,
  unansweredFigures?: string,
): Promise<OrderAction | undefined> {
  const { order: seen, action: pressed } = dialog;
  const isRepeated = unansweredFigures !== undefined;
  if (!isRepeated && !pressed.needsCurrentOrder) return pressed;
  const now = await reload(dialog);
  const isAsSeen = now?.isComplete && stateOf(seen, now) === stateOf(seen, seen);
  if (!dialog.isOpen || (isAsSeen && !isRepeated)) return pressed;
  if (hasProblem(dialog)) return undefined;

  const { order, action } = dialog;
  const { orderName, id } = order.fullOrderDetails;
  const name = `order ${orderName || id}`;
  const reason = isRepeated
    ? `The store did not answer the last change of ${name}. It may have gone through.`
    : `Somebody may have changed ${name} since you opened it.`;
  const before = `Before: ${unansweredFigures ?? figuresOf(seen, seen)}`;
  const after = `Now: ${now?.isComplete ? figuresOf(order, now) : "could not be loaded"}`;
  const text = [reason, `${before}\n${after}`, action.summary].filter(Boolean).join("\n\n");
  return (await agrees(isRepeated ? "Send again" : "Send anyway", text)) ? action : undefined;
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
  const before = unanswered.get(task);
  unanswered.set(task, figuresOf(dialog.order, dialog.order));
  const verdict = await verdictOf(action.request);

  if (verdict.kind === "accepted") {
    dialog.isSpent = true;
    action.onAccepted?.();
    unanswered.set(task, undefined);
    await reload(dialog);
    renderSuccessToast({ description: verdict.message || action.texts.passed });
    trackEvent(`${action.event}_passed`, { tenantId });
    if (dialog.isOpen) dialog.order.closeActionSheet();
    return;
  }

  if (verdict.kind === "lost") {
    tell(dialog, ANSWER_LOST);
    // Not waited for: without a network it takes long, and the next send loads it again.
    reload(dialog);
  } else {
    unanswered.set(task, before);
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
    const isLost = failure instanceof RequestFailure && (!response || response.status >= 500);
    if (isLost) return { kind: "lost" };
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

/** What fails here says nothing about the action itself. */
const reload = ({ order }: OrderDialog) =>
  order.fetchLatestOrderRelatedData().catch(() => undefined);

type Loaded = Omit<LoadedOrder, "isComplete">;

function figuresOf(
  { orderCurrencySYmbol: symbol }: CompleteOrderDetails,
  { fullOrderDetails, refundAmount }: Loaded,
): string {
  const { presentmentAmount, amount, presentmentCurrency } = fullOrderDetails;
  const textOf = (value: typeof amount) => symbol + amountText(value, presentmentCurrency);
  const refundable = refundAmount.amount === undefined ? "unknown" : textOf(refundAmount.amount);
  return `total ${textOf(presentmentAmount || amount)}, refundable ${refundable}`;
}

/** What an action on money or goods rests on: the figures, and how many of each line are still to be sent. */
function stateOf(order: CompleteOrderDetails, loaded: Loaded): string {
  const lines = loaded.productDetails.map(({ id, lineItemId, quantity, fulfillableQuantity }) =>
    [lineItemId || id, quantity, fulfillableQuantity].join(" "),
  );
  return [figuresOf(order, loaded), ...lines.sort()].join("\n");
}
