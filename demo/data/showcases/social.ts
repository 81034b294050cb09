/*
 * Lays out fixed conversations, looked up by number, whose messages carry particular states:
 * hidden or deleted comments, reviews with and without a score, replies, campaigns. Each turn
 * pairs a line with the fields for its message, and `showcase` splits the pairs into two arrays of
 * equal length, so that position alone ties them together. `writeMessages` in talk.ts spreads such
 * fields last, which lets an entry here replace what was worked out from the channel, and a key
 * set to undefined blank it.
 */
import type { FacebookCommentData } from "../../../src/foundation/records/message";
import { stored } from "../attachments.ts";
import { commentFields } from "../comments.ts";
import { yotpoItem, yotpoReply } from "../reviews.ts";
import { type Fields, type Showcase, showcase } from "./showcase.ts";

/**
 * Takes over only the inner record of `commentFields`, then lays `data` on top. A key given as
 * undefined still wins: "to-like" loses its `permalinkUrl` that way, while leaving the key out
 * would keep the default.
 */
const comment = (id: string, data: FacebookCommentData): Fields => ({
  facebookCommentData: { ...commentFields(id, "").facebookCommentData, ...data },
});

/**
 * Both keys are needed together; the turn that sets `mediaType` alone shows a campaign without its
 * record.
 */
const campaign = (campaignName: string, campaignAction: string): Fields => ({
  mediaType: "campaign",
  campaignData: { campaignName, campaignAction },
});

/**
 * Spread before the other keys, so an entry can still override one of them. The review and the
 * question share it.
 */
const YUKI = {
  productUrl: "https://tidewick.test/products/heron-desk-lamp",
  customerName: "Yuki Lindgren",
  customerEmail: "yuki.lindgren@example.com",
};

/** Comments on a post, everything that the review platform sends, and campaigns. */
export const SOCIAL_SHOWCASES: Record<number, Showcase> = {
  90: showcase(
    "",
    ["Is this the new colour?? 😍", comment("liked", { isLiked: true })],
    ["> It is! From Thursday in both stores,\nand at https://tidewick.test/new"],
    ["Mine came in this", { attachments: [stored("box.jpg")] }],
    ["Cheaper rugs on my page <3", comment("hidden", { isHidden: true })],
    ["This message was deleted", { isDeleted: true, deletedBy: "agent-ben" }],
    ["This one can only be liked", comment("to-like", { canHide: false, permalinkUrl: undefined })],
    ["This one can only be opened", comment("to-open", { canLike: false, canHide: false })],
    ["This one came without its record", { facebookCommentData: undefined }],
    ["Is it wool all through?"],
    ["Do you ship to Canada?"],
  ),
  291: showcase(
    "★★★★☆ Lovely light, short cable",
    [
      "Lovely light, short cable",
      yotpoItem("review", {
        ...YUKI,
        reviewScore: "4",
        reviewTitle: "Lovely light, short cable",
        reviewBody: "Warm & even, and <b>no</b> flicker.\nThe cable could be a metre longer.",
        orderId: "10412",
      }),
    ],
    [
      "> A longer cable is on its way.",
      yotpoReply("review", { privateComment: "A longer cable is on its way.", canPublish: "yes" }),
    ],
    ["A review without its record", { mediaType: "yotpo-review" }],
    [
      "Still pleased",
      yotpoItem("review", { reviewTitle: "Still pleased", reviewBody: "Unscored" }),
    ],
    ["Can it be dimmed?", yotpoItem("question", { ...YUKI, reviewTitle: "Can it be dimmed?" })],
    [
      "> Yes, in three steps.",
      yotpoReply("question", { publicComment: "Yes, in three steps.", canPublish: "no" }),
    ],
    [
      "> A reply to an unknown kind",
      { mediaType: "yotpo-agent-reply", yotpoData: { type: "poll" } },
    ],
    [
      "Hold the switch to dim it.",
      yotpoItem("answer", { customerName: "Yuki", reviewTitle: "Hold the switch to dim it." }),
    ],
    ["> Thank you, Yuki!", yotpoReply("answer", { canPublish: "yes", note: "Thank you, Yuki!" })],
  ),
  39: showcase(
    "",
    ["> A campaign without its record", { mediaType: "campaign" }],
    [
      "> Last days: 20% off all lamps at https://tidewick.test/sale",
      campaign("The long evenings sale, for everybody who bought a lamp", "OPEN_LINK"),
    ],
    ["> Not sure that it fits? Just ask us.", campaign("Autumn sideboards", "START_CHAT")],
    ["How wide is the sideboard?"],
    ["> 118 cm is the widest point, feet included."],
  ),
};
