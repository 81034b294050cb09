/*
 * Shows messages that consist of a single file, and mails forwarded to somebody outside the
 * conversation. Two small builders make the fields, and the table sets them beside ordinary
 * messages under the number of their conversation. Some entries are incomplete on purpose: a file
 * without an address, a picture whose content is only a sentence, a forward without recipients.
 */
import { Media } from "../../answers.ts";
import { stored } from "../attachments.ts";
import { type Fields, mail, type Showcase, showcase } from "./showcase.ts";

/**
 * Called without an argument it still marks the message as a file, but one that points nowhere.
 */
const file = (mediaValue?: string): Fields => ({ mediaType: "file", mediaValue });

/**
 * The given fields come last and replace the defaults whole. An explicit undefined counts too:
 * actualToEmails: undefined wipes out the warehouse address, whereas leaving the key out keeps it.
 */
const forward = (html: string, fields: Fields): Fields => ({
  ...mail(html),
  type: "forward_conversation",
  actualToEmails: ["warehouse@tidewick.test"],
  ...fields,
});

/** Messages that are one file, and forwards. */
export const FILE_SHOWCASES: Record<number, Showcase> = {
  78: showcase(
    "",
    ["This is how it arrived."],
    ["Photo", file(stored("box.jpg"))],
    ["Photo", file(stored("torn.png", new Media("image/png", "The rest never arrived.")))],
    ["Video", file(stored("unboxing.mp4"))],
    ["File", file()],
    ["> Receipt", file(stored("receipt.pdf"))],
    ["> Photo", file(stored("vase.png"))],
    ["> This one leaves tonight."],
  ),
  260: showcase(
    "Where is order #{order}?",
    ["The tracking page has said “label created” for six days now."],
    [
      "> Forward",
      forward("<p>Has this one left the building? The receipt is attached.</p>", {
        ccEmails: ["bartholomew.featherstonehaugh@office.test", "carol@office.test"],
        bccEmails: ["archive@tidewick.test"],
        attachments: [stored("receipt.pdf"), stored("box.jpg")],
      }),
    ],
    ["> Forward", forward("", { actualToEmails: ["claims@courier.test"] })],
    ["> Forward", forward("<p>To nobody.</p>", { actualToEmails: undefined })],
    ["> Forward", forward("This message was deleted", { isDeleted: true, deletedBy: "agent-ben" })],
    ["> I have asked our warehouse, {name}, and will write again today."],
  ),
};
