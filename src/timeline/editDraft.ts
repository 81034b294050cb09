import { contentOf, insertHtmlInEditor } from "@/composer/inserts/insertHtmlInEditor";
import { readTime } from "@/foundation/dates";
import type { ChatItem } from "@/foundation/records/message";
import { renderErrorToast } from "@/foundation/toasts";
import { showAlert } from "@/platform/alert";
import { Message } from "@/services/models/message";
import { idNow } from "@/store/conversations/merging";
import { ownerOf } from "@/store/editor/owner";
import { inTurn, keptWhile } from "@/store/editor/saveDraft";
import type { Thunk } from "@/store/store";

interface Place {
  conversationId: string;
  id: string;
  createdAt: number;
}

/**
 * Takes a draft into the composer, once the service has let go of it: a colleague may want it at the same
 * moment, and the customer would get it twice. Yields whether the draft has gone from the timeline.
 */
export const editDraft =
  ({ otherDetails: draft, conversationDetails }: ChatItem): Thunk<Promise<boolean>> =>
  async (dispatch, getState) => {
    if (!draft) return false;
    const { id } = draft;
    const owner = ownerOf(getState());
    const createdAt = readTime(draft.createdAt);
    const written = () => ({
      ...draft,
      ...getState().editor.draftExtras[id],
      conversationId: idNow(
        getState().conversations,
        conversationDetails?.id ?? draft.conversationId,
      ),
    });
    const insert = () => insertHtmlInEditor(written(), dispatch, owner);

    let wasThere: boolean | undefined;
    try {
      await inTurn(async () => {
        const { conversationId } = written();
        const content = contentOf(written());
        const take = () => isTaken({ conversationId, id, createdAt });
        wasThere = await dispatch(keptWhile({ owner, key: id }, content, createdAt, take));
      });
      if (wasThere === undefined) throw new Error("Nobody knows whether the draft is still there");
    } catch {
      renderErrorToast({ description: "The draft could not be opened. Please try again." });
      return false;
    }
    if (wasThere) insert();
    else
      showAlert(
        "This draft is gone",
        "A colleague may be writing on in it, or have sent it already.",
        [
          { text: "Leave it", style: "cancel" },
          { text: "Edit it anyway", onPress: insert },
        ],
        { cancelable: false },
      );
    return true;
  };

/** False where somebody was quicker, and nothing where nobody can say. Fails where the draft stays. */
async function isTaken(place: Place): Promise<boolean | undefined> {
  const removed = await Message.removeDraftMessage(place).catch(() => undefined);
  if (removed?.id) return true;
  const history = await Message.getMessages(place).catch(() => undefined);
  if (history?.some(({ id }) => id === place.id)) throw new Error("The draft is still there");
  return history && false;
}
