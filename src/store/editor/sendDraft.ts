import { CONVERSATION_MESSAGE_TYPE_FORWARD } from "@/foundation/constants";
import { randomId } from "@/platform/randomId";
import { File } from "@/services/models/file";
import { Message } from "@/services/models/message";
import { asyncAction } from "../asyncAction";
import { savedDrafts } from "./drafts";
import { type EditorContent, hasTextOrFiles, instaActionsOf, isSameContent } from "./editorContent";
import { ownerOf } from "./owner";

export interface DraftToSend {
  /** Under which the device keeps it. */
  key: string;
  value: EditorContent;
  operatorId: string;
  operatorName: string;
  /** By which the draft is found again; the present time unless it is given. */
  createdAt?: number;
}

/** Closing one conversation after the other may want to save a draft twice. */
const underWay = new Set<string>();

/** Saves a draft with the service. Once it is there, the device forgets it. */
export const sendDraft = asyncAction(
  "editor/sendDraft",
  async ({ getState }, draft: DraftToSend) => {
    const { key, value } = draft;
    const owner = ownerOf(getState());
    const place = `${owner}/${key}`;
    if (underWay.has(place) || !isSameContent(savedDrafts(getState())[key], value)) throw draft;

    underWay.add(place);
    try {
      if (!hasTextOrFiles(value)) return { ...draft, owner, created: undefined };
      const attachments = await uploadInTurn(value);
      if (ownerOf(getState()) !== owner) throw draft;
      const created = await Message.createDraft(draftRecord(draft, attachments));
      return { ...draft, owner, created };
    } catch (failure) {
      console.log("rejected", failure);
      throw failure;
    } finally {
      underWay.delete(place);
    }
  },
);

async function uploadInTurn({ attatchments, existingAttachmentURL }: EditorContent) {
  const keys = [...existingAttachmentURL];
  try {
    for (const file of attatchments) keys.push((await File.upload(file)).data.fileUpload);
  } catch (failure) {
    console.log("UPLOADERROR");
    throw failure;
  }
  return keys;
}

function draftRecord(draft: DraftToSend, attachments: string[]) {
  const { value, operatorId, operatorName, createdAt = Date.now() } = draft;
  return {
    id: randomId(),
    conversationId: value.conversationId,
    operatorId,
    createdAt,
    text: value.htmlValue,
    creatorId: operatorId,
    operatorName,
    attachments,
    activeInputTab: value.isPrivate ? ("note" as const) : ("reply" as const),
    activeChildTab: value.currentChannel,
    instaActions: instaActionsOf(value),
    // The one address that a draft can hold.
    forwardToEmail:
      value.currentChannel === CONVERSATION_MESSAGE_TYPE_FORWARD
        ? value.forwardToEmail
        : value.emailTo,
    selectedCCAndBCC: { bccEmails: value.bcc, ccEmails: value.cc },
  };
}
