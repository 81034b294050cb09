import { expect, test } from "vitest";
import type { ChatItem, FacebookCommentData } from "@/foundation/records/message";
import { commentButtons } from "./commentButtons";

const ALL = { id: "1", canLike: true, canHide: true, permalinkUrl: "https://social.example/1" };

const comment = (data: FacebookCommentData, isDeleted = false, side: 1 | 2 = 2): ChatItem => ({
  _id: "m",
  type: "text",
  user: { _id: side },
  otherDetails: {
    ...{ id: "m", conversationId: "c", type: "text", isDeleted },
    facebookCommentData: { ...ALL, ...data },
  },
});

test.each([
  ["with every right", comment({}), false, "like hide delete block open"],
  ["that cannot be liked", comment({ canLike: false }), false, "hide delete block open"],
  ["that cannot be hidden", comment({ canHide: false }), false, "like open"],
  ["without a link", comment({ permalinkUrl: "" }), false, "like hide delete block"],
  ["of a blocked author", comment({ canHide: false }), true, "unblock open"],
  ["without Facebook's id", comment({ id: undefined }), true, ""],
  ["that is deleted", comment({}, true), true, ""],
  ["of an agent", comment({}, false, 1), false, ""],
])("the buttons of a comment %s", (_, item, isBlocked, buttons) => {
  expect(commentButtons(item, isBlocked).join(" ")).toBe(buttons);
});
