import { useStore } from "react-redux";
import { renderErrorToast } from "@/foundation/toasts";
import { usePagedLoad } from "@/foundation/ui/lists/usePagedLoad";
import { unlessRunning } from "@/foundation/unlessRunning";
import { type NoteRecord, Timeline } from "@/services/models/timeline";
import { agentOf } from "@/store/session/agent";
import type { RootState } from "@/store/store";

/** A customer's notes: all of them are loaded at once, and what the agent changes is changed here too. */
export function useNotes(creatorId = "") {
  const { getState } = useStore<RootState>();
  const pages = usePagedLoad<NoteRecord>((_, isFirst) =>
    isFirst && creatorId ? [loadNotes(creatorId, agentOf(getState()).tenantId)] : [],
  );
  const { setData, setCount, setPage } = pages;

  /** Changes the note that it is given, or adds one where that has no id. */
  async function saveNote({ id }: Partial<NoteRecord>, text: string): Promise<void> {
    const { operatorId, clientId, tenantId } = agentOf(getState());
    const note = { text, operatorId, noteType: "note" } as const;
    const saved = id
      ? await Timeline.updateNote({ id, ...note })
      : await Timeline.createNote({
          ...note,
          date: 0,
          time: 0,
          personId: creatorId,
          velmarionAppId: clientId,
          subject: "",
        }).catch(async (failure) => {
          // Perhaps only the answer got lost: the next press would make a second note.
          const { data } = await loadNotes(creatorId, tenantId);
          const isNew = (one: NoteRecord) => !pages.data.some((known) => known.id === one.id);
          const mine = data.filter((one) => one.text === text && one.operatorId === operatorId);
          const arrived = mine.find(isNew);
          if (!arrived) throw failure;
          return arrived;
        });
    if (!saved) throw new Error("The service has kept no note");
    if (id) {
      setData((notes) => notes.map((one) => (one.id === saved.id ? saved : one)));
    } else {
      setData((notes) => [saved, ...notes]);
      setCount((count) => count + 1);
      // There it stands: an agent who does not see it would write it again.
      setPage(1);
    }
  }

  const deleteNote = ({ id }: NoteRecord) =>
    unlessRunning(`delete note ${id}`, async () => {
      const status = id ? await Timeline.deleteNote(id).catch(() => undefined) : undefined;
      if (status !== 200) {
        renderErrorToast();
        return;
      }
      setData((notes) => notes.filter((one) => one.id !== id));
      setCount((count) => count - 1);
    });

  return { pages, saveNote, deleteNote };
}

async function loadNotes(creatorId: string, tenantId: string) {
  const data = (await Timeline.getNotesByPerson(creatorId, tenantId)) ?? [];
  return { data, count: data.length };
}
