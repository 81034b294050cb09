import { contentOf, insertHtmlInEditor } from "@/composer/inserts/insertHtmlInEditor";
import { returningAddress } from "@/composer/mailAddress";
import { renderErrorToast, renderSuccessToast } from "@/foundation/toasts";
import { Message } from "@/services/models/message";
import { customerOf, idNow } from "@/store/conversations/merging";
import type { SentMessage } from "@/store/conversations/messageRequest";
import { ownerOf } from "@/store/editor/owner";
import { inTurn, keptWhile } from "@/store/editor/saveDraft";
import { agentOf } from "@/store/session/agent";
import { tellOfRecall } from "../changes/saveChanges";
import { inFront, tellElsewhere } from "../elsewhere";
import { type OpenConversation, screensOf } from "../openConversation";
import { type replyDetails, wordsOf } from "./messageDetails";

type SentReply = Omit<ReturnType<typeof replyDetails>, "attachments"> &
  Pick<SentMessage, "attachments" | "idFromServer">;

const NOT_BACK = "The message could not be taken back.";
const NOT_KNOWN =
  "It is not known yet whether the message was taken back. If so, it will be saved as a draft.";

/**
 * Takes a mail back that the service still holds. The agent may be anywhere by now: its text and files
 * go to its own conversation.
 */
export async function undoMessage(sentIn: OpenConversation, sent: SentReply): Promise<void> {
  const owner = ownerOf(sentIn.getState());
  const agent = agentOf(sentIn.getState());
  const conversationId = () => idNow(sentIn.getState().conversations, sentIn.id);
  const record = () => screensOf(conversationId()).at(-1)?.get().conversationDetails;
  const written = () => ({
    ...sent,
    conversationId: conversationId(),
    mediaValue: wordsOf(sent),
    // Where a composer looks for the one address that a draft can hold.
    forwardToEmail: returningAddress(record(), sent),
  });
  const content = contentOf(written());
  const takeBack = () => isTakenBack(conversationId(), sent.idFromServer);
  const place = { owner, key: sent.idFromServer };
  const answer = sentIn.dispatch(keptWhile(place, content, Date.now(), takeBack));
  // It leaves at once, since the mail does not wait. Nobody makes a draft of the text meanwhile.
  void inTurn(async () => void (await answer));
  const isBack = await answer;
  if (!isBack) {
    renderErrorToast({ description: isBack === undefined ? NOT_KNOWN : NOT_BACK });
    return;
  }
  const id = conversationId();
  for (const screen of screensOf(id)) {
    screen.removeItem(sent.id);
    screen.removeItem(sent.idFromServer);
  }

  tellOfRecall(agent, id);
  insertHtmlInEditor(written(), sentIn.dispatch, owner);
  if (!inFront(id)) tellWhere(sentIn);
}

/** The conversation may even be closed by now, so that no list leads back to it by itself. */
function tellWhere({ get }: OpenConversation): void {
  const { name } = customerOf(get().conversationDetails);
  tellElsewhere(
    renderSuccessToast,
    `Your message to ${name} was not sent. It waits in its conversation.`,
  );
}

/**
 * Where the answer got lost, the history tells: a mail that is gone must not stand there as sent. Nothing
 * where that cannot be asked either.
 */
async function isTakenBack(conversationId: string, id: string): Promise<boolean | undefined> {
  try {
    await Message.undoMessage(id);
    return true;
  } catch {
    const history = await Message.getMessages({ conversationId }).catch(() => undefined);
    return history && !history.some((message) => message.id === id);
  }
}
