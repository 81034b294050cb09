/*
 * Follows the store's successors map and brings the agent along when a conversation is merged into
 * another. watchMerges compares each new state with the one before and hands on what was unsent in
 * the older one. Where a successor is known, leave() closes the old conversation or, if it is in
 * front, asks before going on to the other. Where the entry is empty, tellOfLost() offers the
 * remaining text for copying.
 */
import { getTextInLines } from "@/foundation/html/plainText";
import { attachmentURL } from "@/foundation/media";
import { closeConversations } from "@/foundation/navigation/conversationScreens";
import { openInHome } from "@/foundation/navigation/navigationRef";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { showAlert } from "@/platform/alert";
import { copyText } from "@/platform/clipboard";
import { Conversation } from "@/services/models/conversation";
import { SetSelectedConversation } from "@/store/conversations/conversationsSlice";
import { discardFailedMessage } from "@/store/conversations/sendMessage";
import { takeUnsentMessages } from "@/store/conversations/unsentMessages";
import { draftRemoved } from "@/store/editor/drafts";
import { ownerOf } from "@/store/editor/owner";
import { type Unsent, unsentByConversation } from "@/store/editor/unsent";
import type { AppStore, RootState, StoreApi } from "@/store/store";
import { inFront, tellElsewhere } from "../elsewhere";
import { screensOf } from "../openConversation";
import { createDrafts } from "../reply/useCreateDrafts";
import { wordsOf } from "../sending/messageDetails";
import { showUnsent } from "./history";

/**
 * A reply from a merged conversation would reach nobody. Its screens make room for the other one, which
 * shows what has come along, and the agent is told. Gives what ends it.
 */
export function watchMerges(store: AppStore): () => void {
  // Unsent texts are read from the state before the change, as the new one may have moved them
  // already. The variable is replaced before any entry is handled: leave() and tellOfLost()
  // dispatch, which calls the subscriber again, and with the old state still in place it would
  // handle the same entries twice.
  let before = store.getState();
  return store.subscribe(() => {
    const last = before;
    before = store.getState();
    const { successors } = before.conversations;
    const known = last.conversations.successors;
    if (successors === known) return;
    for (const [from, to] of Object.entries(successors)) {
      if (known[from] === to) continue;
      const unsent = unsentByConversation(last).get(from);
      if (to) leave(store, from, to, unsent);
      else tellOfLost(store, from, unsent);
    }
  });
}

const nameIn = ({ editor }: RootState, id: string) => editor.customers[id]?.name ?? "the customer";

function leave({ dispatch, getState }: StoreApi, from: string, to: string, unsent?: Unsent): void {
  const name = nameIn(getState(), from);
  for (const screen of screensOf(to)) showUnsent(screen, dispatch(takeUnsentMessages(to, [])));
  const screen = inFront(from);
  if (!screen) {
    closeConversations([from]);
    // What was written stands in the timeline then, and otherwise in the composer that is yet to open.
    if (screensOf(to).length) void dispatch(createDrafts);
    // Without unsent text there is nothing to tell, and with the other conversation in front the
    // agent sees it there.
    if (unsent && !inFront(to)) {
      tellElsewhere(
        renderSuccessToast,
        `A conversation with ${name} has been merged. What you have written waits in the other one.`,
      );
    }
    return;
  }
  const goOn = async () => {
    const record = await Conversation.getConversationById(to).catch(() => null);
    // The agent may have left the screen while the record was loading, and must not be pulled into
    // another conversation then.
    if (!screen.isInFront) return;
    if (!record) return void renderErrorToast();
    // The navigation below passes no id, so the record has to be selected first.
    dispatch(SetSelectedConversation(record));
    openInHome("Conversation");
  };
  showAlert(
    "This conversation has been merged",
    `It is part of another conversation with ${name} now. What you have written comes along.`,
    [{ text: "OK", onPress: goOn }],
  );
}

/** The text is all that is left, and nothing leads to it. The agent may still have a use for it. */
function tellOfLost({ dispatch, getState }: StoreApi, id: string, unsent?: Unsent): void {
  const name = nameIn(getState(), id);
  if (inFront(id)) {
    showAlert(
      "This conversation has been merged",
      `It is part of another conversation with ${name} now. Copy what you have written: it cannot be sent from here.`,
    );
    return;
  }
  if (!unsent) return;
  const { drafts, messages } = unsent;
  const { text, files } = leftIn(unsent);
  const owner = ownerOf(getState());
  // Drafts and failed messages are dropped only after the text has reached the clipboard. If
  // copying fails, they stay and a toast says so.
  const take = () =>
    copyText(text).then(
      () => {
        for (const [key] of drafts) dispatch(draftRemoved({ owner, id: key }));
        for (const request of messages) dispatch(discardFailedMessage(request));
      },
      () => renderErrorToast(),
    );
  // Without files the last entry is an empty string, which the filter below removes together with
  // its blank line.
  const left = [
    "What you have written there:",
    text,
    files && `Files cannot be copied and have to be attached again: ${files}`,
  ];
  showAlert(`Your conversation with ${name} is gone`, left.filter(Boolean).join("\n\n"), [
    { text: "Not now", style: "cancel" },
    { text: "Copy text", onPress: take },
  ]);
}

/** The words, with links to the files that the service has, and the names of the others. */
function leftIn({ drafts, messages }: Unsent) {
  const texts = [
    ...drafts.map(([, { htmlValue }]) => htmlValue),
    ...messages.map(({ messageDetails }) => wordsOf(messageDetails)),
  ].map((html = "") => getTextInLines(html));
  const stored = [
    ...drafts.flatMap(([, { existingAttachmentURL }]) => existingAttachmentURL),
    ...messages.flatMap(({ macroAttachments }) => macroAttachments),
  ];
  // These files are listed by name only, since there is no link to give for them.
  const picked = [
    ...drafts.flatMap(([, { attatchments }]) => attatchments),
    ...messages.flatMap(({ messageDetails }) => messageDetails.attachments ?? []),
  ];
  // Empty texts are dropped: "Begun", "" and one stored file give two paragraphs, the word and the
  // link.
  return {
    text: [...texts, ...stored.map(attachmentURL)].filter(Boolean).join("\n\n"),
    files: picked.map(({ name }) => name).join(", "),
  };
}
