import type { TagRecord } from "@/foundation/records/tag";
import { ConversationTags } from "@/services/models/conversationTags";
import { getConversationTagService } from "@/services/session/session";
import { idle, type LoadState, loadAction, trackLoad } from "../asyncAction";
import type { RootState } from "../store";
import { errorText, listIn } from "../workspace/failures";
import { workspaceReducer } from "../workspace/workspaceReducer";
import { flattenTags, missingEntries, nestTags, type TagNode } from "./tagTree";

interface TagLists {
  /** The tags to choose from, in the order of the tree; their names show their way through it. */
  allTags: TagNode[];
  /** The tree itself, archived tags included. */
  nestedTags: TagNode[];
  /** As the service sent them. */
  rawList: TagRecord[];
}

export const getConversationTags = loadAction(
  "conversationTags/getconversationTags",
  async ({ isCurrent }): Promise<TagLists> => {
    const served = await getConversationTagService();
    if (served.status === false) throw errorText(served.data);
    const rawList = listIn(served.data);
    // After a sign-out the order would be asked for in nobody's name.
    if (!isCurrent()) throw new Error("The session has ended");

    const { status, data: saved } = await ConversationTags.getTagsOrder();
    const hasOrder = Array.isArray(saved);
    if (!status && !hasOrder) throw new Error("The order of the tags could not be read");
    let order = hasOrder ? saved : [];
    // An order that was not read must not be saved: everybody would lose the tree.
    const missing = status ? missingEntries(rawList, order) : [];
    if (missing.length > 0) {
      order = [...order, ...missing];
      // By now the session may have moved to a workspace with other tags.
      if (isCurrent()) ConversationTags.updateTagsOrder(order).catch(() => {});
    }

    const tags = rawList.map((tag) => ({ ...tag, name: String(tag.name ?? tag.label) }));
    const nestedTags = nestTags(tags, order);
    return { rawList, nestedTags, allTags: flattenTags(nestedTags) };
  },
);

interface TagsState extends TagLists {
  getconversationTags: LoadState;
}

const initialState: TagsState = {
  allTags: [],
  nestedTags: [],
  rawList: [],
  getconversationTags: idle,
};

export const conversationTagsReducer = workspaceReducer(initialState, (builder) =>
  trackLoad(
    builder,
    getConversationTags,
    (state) => state.getconversationTags,
    (state, lists) => {
      Object.assign(state, lists);
    },
  ),
);

/** How the tags are coming, as long as there are none. */
export const tagsLoad = ({ conversationTags }: RootState): LoadState =>
  conversationTags.allTags.length ? idle : conversationTags.getconversationTags;
