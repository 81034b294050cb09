import { afterAll, afterEach, beforeEach, expect, vi } from "vitest";
import type { ComposerMessage, InstaActions } from "@/composer/composerMessage";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { AuthToken } from "@/foundation/records/session";
import type { EditorContent } from "@/store/editor/editorContent";
import { demo, signInToDemo } from "./demoSession";

// For tests: conversations of the demo workspace, open as on screen. Import the app's modules after it.

/** What is drawn or navigated cannot be loaded here. */
export const shown = {
  showUndoToast: vi.fn(),
  closeUndoMessageToast: vi.fn(),
  goBack: vi.fn(),
  replace: vi.fn(),
  returnToInbox: vi.fn(),
  returnToTabs: vi.fn(),
};
vi.doMock("@/conversation/sending/UndoToast", () => shown);
vi.doMock("@/foundation/navigation/navigationRef", () => ({
  ...shown,
  navigationRef: { ...shown, getCurrentRoute: () => ({ name: "Conversation" }) },
}));
vi.spyOn(console, "log").mockImplementation(() => {});
vi.spyOn(console, "error").mockImplementation(() => {});
export const { store } = await signInToDemo();
const { init } = await import("@/store/startup/startup");
const { connectLiveEvents } = await import("@/store/live/connection");
const { savedDrafts, setEditorContent } = await import("@/store/editor/drafts");
const { shownToasts } = await import("@/foundation/toasts");
const { NO_QUICK_ACTIONS, toInstaActions } = await import("@/composer/inserts/quickActions");
const { OpenConversation } = await import("@/conversation/openConversation");
await store.dispatch(init());
afterAll(connectLiveEvents(store.getState().auth.token as AuthToken, store.dispatch));

export const [workspace] = demo.state.workspaces;

/** The list from which they are opened. */
export const listBehind: Record<string, ConversationRecord> = {};

const opened: InstanceType<typeof OpenConversation>[] = [];
let toastsBefore = 0;

beforeEach(() => {
  vi.clearAllMocks();
  demo.requests.length = 0;
  toastsBefore = shownToasts.get().at(-1)?.id ?? 0;
});
afterEach(() => {
  for (const conversation of opened.splice(0)) conversation.isOnScreen = false;
  demo.commands.calm();
});

/** A new chat that nobody has answered, unless the fields say otherwise. */
export function open(fields: Partial<ConversationRecord> = {}) {
  const id = fields.id ?? demo.commands.customerStarts({ text: "Hello?" }).conversationId;
  const record = Object.assign(workspace.conversations.get(id) ?? { id }, fields);
  listBehind[id] = structuredClone(record);
  const conversation = new OpenConversation(structuredClone(record), {
    ...store,
    setconversationData: (change) => change(listBehind),
  });
  conversation.isOnScreen = true;
  opened.push(conversation);
  return conversation;
}

export const written = (mediaValue: string, more?: Partial<ComposerMessage>): ComposerMessage => ({
  mediaValue,
  mediaType: "text",
  attachments: [],
  createdAt: Date.now(),
  ...more,
});

export const actions = (chosen: Partial<InstaActions>) => ({
  instaActions: { ...toInstaActions(NO_QUICK_ACTIONS), ...chosen },
});

/** As the composer saves what stands in it. */
export function type(id: string, htmlValue: string, more?: Partial<EditorContent>): EditorContent {
  const lists = { cc: [], bcc: [], attatchments: [], existingAttachmentURL: [] };
  const mode = { currentChannel: "email", isPrivate: false, updatedAt: Date.now() };
  const content = {
    conversationId: id,
    ...NO_QUICK_ACTIONS,
    ...lists,
    ...mode,
    htmlValue,
    ...more,
  };
  store.dispatch(setEditorContent({ id, content }));
  return content;
}

export const savedDraft = (id: string) => savedDrafts(store.getState())[id];

/** The variables of each request of an operation, or the data of each event, since the test began. */
export const asked = (name: string) =>
  demo.requests
    .filter(({ operation, path }) => name === (operation ?? path))
    .map(({ body }) => body.variables ?? body);

/** The texts of the toasts since the test began. */
export const told = () =>
  shownToasts
    .get()
    .filter(({ id }) => id > toastsBefore)
    .map(({ description }) => description);

/** Until the send pipeline has nothing left to do for a conversation. */
export const drained = (id: string) =>
  vi.waitFor(() => expect(store.getState().conversations.messageQueue[id] ?? {}).toEqual({}));
