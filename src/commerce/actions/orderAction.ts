import { getStore } from "@/foundation/storeAccess";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { trackEvent } from "@/foundation/ui/hooks/useTrackEvent";
import { unlessRunning } from "@/foundation/unlessRunning";
import { showAlert } from "@/platform/alert";
import { type HttpResponse, RequestFailure } from "@/services/http/transport";
import type { NotPresent, ShopAnswer } from "@/services/models/shopAction";
import type { CompleteOrderDetails, LoadedOrder } from "../order/completeOrder";
import { amountText } from "./decimals";

/** What the agent does to an order in one of its dialogs. */
export interface OrderAction {
  /** The analytics event, to which "_passed" or "_failed" is added. */
  event: "refund_order" | "cancel_order" | "change_address" | "edit_order";
  /** What the agent reads where the store says nothing itself. */
  texts: { passed: string; failed: string };
  /** Says `texts.failed` whatever reason there is. */
  hidesReason?: boolean;
  /** Why it can't be sent as it is, or the empty text. */
  findProblem?: () => string;
  request: () => Promise<HttpResponse<ShopAnswer> | NotPresent>;
  /** Sets the dialog's error line; the empty text clears it. */
  showError: (text: string) => void;
}

/** The dialog as it was last drawn. */
export interface OrderDialog {
  order: CompleteOrderDetails;
  action: OrderAction;
  isOpen: boolean;
}

export const ANSWER_LOST =
  "No answer from the store. This may have gone through: check the order before you send it again.";

type Order = Pick<CompleteOrderDetails, "fullOrderDetails">;

/** One name for all actions: two different ones at once would each work on what the other changes. */
export const actionTask = ({ fullOrderDetails: { appClientId, orderDbKey, id } }: Order) =>
  `change order ${orderDbKey || id} of store ${appClientId}`;

/** By task: the figures from before a send that the store may have carried out without saying so. */
const unanswered = new Map<string, string>();

/**
 * Sends what the dialog holds, once. It asks for the dialog anew at each step, so that what goes out
 * is what the agent sees at that moment, and goes on when the dialog closes.
 */
export async function runOrderAction(dialog: () => OrderDialog): Promise<void> {
  const task = actionTask(dialog().order);
  await unlessRunning(task, async () => {
    if (hasProblem(dialog())) return;
    const before = unanswered.get(task);
    if (before !== undefined) {
      const now = await reload(dialog());
      if (!(await wantsToSendAgain(dialog().order, before, now)) || hasProblem(dialog())) return;
    }
    await send(dialog, task);
  });
}

async function send(dialog: () => OrderDialog, task: string): Promise<void> {
  const { order, action } = dialog();
  const tenantId = getStore()?.getState().auth.currentTenant.tenantId;
  const figures = figuresOf(order, order);
  action.showError("");
  const verdict = await verdictOf(action.request);

  if (verdict.kind === "accepted") {
    unanswered.delete(task);
    await reload(dialog());
    renderSuccessToast({ description: verdict.message || action.texts.passed });
    trackEvent(`${action.event}_passed`, { tenantId });
    if (dialog().isOpen) dialog().order.closeActionSheet();
    return;
  }

  if (verdict.kind === "lost") {
    unanswered.set(task, figures);
    tell(dialog(), ANSWER_LOST);
    // Not waited for: without a network it takes long, and the next send loads it again.
    reload(dialog());
  } else {
    const reason = action.hidesReason ? "" : verdict.message;
    tell(dialog(), reason || action.texts.failed);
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

function figuresOf(
  { orderCurrencySYmbol: symbol }: CompleteOrderDetails,
  { fullOrderDetails, refundAmount }: Pick<LoadedOrder, "fullOrderDetails" | "refundAmount">,
): string {
  const { presentmentAmount, amount, presentmentCurrency } = fullOrderDetails;
  const textOf = (value: typeof amount) => symbol + amountText(value, presentmentCurrency);
  const refundable = refundAmount.amount === undefined ? "unknown" : textOf(refundAmount.amount);
  return `total ${textOf(presentmentAmount || amount)}, refundable ${refundable}`;
}

function wantsToSendAgain(
  order: CompleteOrderDetails,
  before: string,
  loaded: LoadedOrder | undefined,
): Promise<boolean> {
  const { orderName, id } = order.fullOrderDetails;
  const now = loaded?.isComplete ? figuresOf(order, loaded) : "could not be loaded";
  return new Promise((resolve) =>
    showAlert(
      "Send again?",
      `The store did not answer the last change of order ${orderName || id}. It may have gone through.\n\nBefore: ${before}\nNow: ${now}`,
      [
        { text: "Cancel", style: "cancel", onPress: () => resolve(false) },
        { text: "Send again", onPress: () => resolve(true) },
      ],
      { cancelable: false },
    ),
  );
}
