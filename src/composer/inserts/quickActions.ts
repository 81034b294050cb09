import { INSTA_ACTIONS } from "@/foundation/constants";
import type { EditorContent } from "@/store/editor/editorContent";
import type { InstaActions } from "../composerMessage";

const { ASSIGN, PRIORITY, TAG, HTTP_TARGET, CLOSE, LAST_ORDER } = INSTA_ACTIONS;

/** The quick actions that wait in a composer for its next message. */
export type QueuedActions = Pick<
  EditorContent,
  | "changeInstaAssign"
  | "changeInstaPriority"
  | "instaTags"
  | "httpTargets"
  | "isInstaClose"
  | "lastOrderActions"
>;

export const NO_QUICK_ACTIONS: QueuedActions = {
  changeInstaAssign: { isActive: false },
  changeInstaPriority: { isActive: false },
  instaTags: [],
  httpTargets: [],
  isInstaClose: false,
  lastOrderActions: [],
};

/** What the payload of each quick action carries. */
interface Choices {
  [ASSIGN]: Omit<QueuedActions["changeInstaAssign"], "isActive">;
  [PRIORITY]: { value?: string };
  [TAG]: QueuedActions["instaTags"][number];
  [HTTP_TARGET]: QueuedActions["httpTargets"][number];
  [CLOSE]: { label?: string; key?: string };
  [LAST_ORDER]: QueuedActions["lastOrderActions"][number];
}

export type QuickActionKey = keyof Choices;

export type QuickActionPayload<Key extends QuickActionKey = QuickActionKey> = {
  [K in Key]: { embedType: K } & Choices[K];
}[Key];

export interface QuickActionChip {
  title: string;
  value?: string;
  /** What closing the chip leaves of the queue. */
  without: Partial<QueuedActions>;
}

interface QuickAction<Key extends QuickActionKey> {
  /** In the list that "/" opens. Without one, it is not offered there. */
  title?: string;
  /** Its turn after the message. Without one, it is carried along and not run. */
  order?: number;
  queue(queued: QueuedActions, choice: Choices[Key]): Partial<QueuedActions>;
  chips(queued: QueuedActions): QuickActionChip[];
}

/** In the order in which they are offered and shown. */
export const QUICK_ACTIONS: { [Key in QuickActionKey]: QuickAction<Key> } = {
  [ASSIGN]: {
    title: "Assign",
    order: 2,
    queue: (_, assignee) => ({ changeInstaAssign: { ...assignee, isActive: true } }),
    chips: ({ changeInstaAssign: { isActive, name, actualName } }) =>
      isActive ? [chip("Assign to:", "changeInstaAssign", name || actualName)] : [],
  },
  [PRIORITY]: {
    title: "Priority",
    order: 1,
    queue: (_, { value }) => ({ changeInstaPriority: { isActive: true, value } }),
    chips: ({ changeInstaPriority: { isActive, value } }) =>
      isActive ? [chip("Priority: ", "changeInstaPriority", value)] : [],
  },
  [TAG]: {
    title: "Tags",
    order: 3,
    queue: ({ instaTags }, tag) => ({ instaTags: [...instaTags, tag] }),
    chips: ({ instaTags }) =>
      listChip(
        "Tags:",
        "instaTags",
        instaTags.map(({ label }) => label),
      ),
  },
  [HTTP_TARGET]: {
    title: "Http targets",
    order: 5,
    queue: ({ httpTargets }, target) => ({ httpTargets: [...httpTargets, target] }),
    chips: ({ httpTargets }) =>
      listChip(
        "Http Targets:",
        "httpTargets",
        httpTargets.map(({ title }) => title),
      ),
  },
  [CLOSE]: {
    title: "Close",
    order: 4,
    queue: () => ({ isInstaClose: true }),
    chips: ({ isInstaClose }) => (isInstaClose ? [chip("Close Conversation", "isInstaClose")] : []),
  },
  [LAST_ORDER]: {
    queue: ({ lastOrderActions }, action) => ({ lastOrderActions: [...lastOrderActions, action] }),
    chips: ({ lastOrderActions }) =>
      lastOrderActions.map(({ label }, index) => ({
        title: "Last Order:",
        value: label,
        without: { lastOrderActions: lastOrderActions.filter((_, at) => at !== index) },
      })),
  },
};

export const QUICK_ACTION_KEYS = Object.keys(QUICK_ACTIONS) as QuickActionKey[];
const orderOf = (key: QuickActionKey) => QUICK_ACTIONS[key].order ?? 0;

/** Those that run after a message, in their turn. */
export const QUICK_ACTION_SEQUENCE = QUICK_ACTION_KEYS.filter(orderOf).sort(
  (a, b) => orderOf(a) - orderOf(b),
);

export function queueQuickAction<Key extends QuickActionKey>(
  queued: QueuedActions,
  payload: QuickActionPayload<Key>,
): Partial<QueuedActions> {
  return QUICK_ACTIONS[payload.embedType].queue(queued, payload);
}

export function quickActionChips(queued: QueuedActions): QuickActionChip[] {
  return QUICK_ACTION_KEYS.flatMap((key) => QUICK_ACTIONS[key].chips(queued));
}

/** Whether a message without text would still do something. */
export function hasActionToRun(queued: QueuedActions): boolean {
  return QUICK_ACTION_SEQUENCE.some((key) => QUICK_ACTIONS[key].chips(queued).length > 0);
}

/** The queue as a host gets it with a message. */
export function toInstaActions(queued: QueuedActions): InstaActions {
  const { changeInstaPriority, changeInstaAssign } = queued;
  return {
    priority: changeInstaPriority.isActive ? changeInstaPriority : null,
    assign: changeInstaAssign.isActive ? changeInstaAssign : null,
    tags: queued.instaTags,
    lastOrderActions: queued.lastOrderActions,
    isInstaClose: queued.isInstaClose,
    httpTargets: queued.httpTargets,
  };
}

function chip(title: string, field: keyof QueuedActions, value?: string): QuickActionChip {
  return { title, value, without: { [field]: NO_QUICK_ACTIONS[field] } };
}

/** One chip for a whole list: its first name, and how many follow. */
function listChip(title: string, field: keyof QueuedActions, names: (string | undefined)[]) {
  const [first = "", ...others] = names;
  const value = others.length ? `${first} +${others.length}` : first;
  return names.length ? [chip(title, field, value)] : [];
}
