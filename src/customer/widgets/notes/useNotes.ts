import { useRef, useState } from "react";
import { useStore } from "react-redux";
import { renderErrorToast } from "@/foundation/toasts";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { usePagedLoad } from "@/foundation/ui/lists/usePagedLoad";
import { unlessRunning } from "@/foundation/unlessRunning";
import { type NoteRecord, Timeline } from "@/services/models/timeline";
import { agentOf } from "@/store/session/agent";
import type { RootState } from "@/store/store";

/** A customer's notes: all of them are loaded at once, and what the agent changes is changed here too. */
export function useNotes(creatorId = "") {
  const { getState } = useStore<RootState>();
  const loadedOf = useRef("");
  const load = async () => {
    const notes = await loadNotes(creatorId, agentOf(getState()).tenantId);
    loadedOf.current = creatorId;
    return notes;
  };
  const pages = usePagedLoad<NoteRecord>(() => (loadedOf.current === creatorId ? [] : [load()]));
  const { setData, setCount, setPage } = pages;
  useOnChange(creatorId, () => {
    // The visitor has turned out to be this customer. The note that is being written about them stays.
    setData([]);
    setCount(0);
    pages.reload();
  });

  /** The text of a note that may have arrived: neither its answer nor the look for it came back. */
  const lost = useRef("");
  /** Sends a note once: where only its answer gets lost, the next press would make a second one. */
  async function createNote(text: string) {
    const { operatorId, clientId, tenantId } = agentOf(getState());
    const findArrived = async () => {
      const { data } = await loadNotes(creatorId, tenantId);
      const isNew = (one: NoteRecord) => !pages.data.some((known) => known.id === one.id);
      return data.find((one) => one.text === text && one.operatorId === operatorId && isNew(one));
    };
    const arrived = lost.current === text ? await findArrived() : undefined;
    if (arrived) return arrived;
    try {
      return await Timeline.createNote({
        text,
        operatorId,
        noteType: "note",
        date: 0,
        time: 0,
        personId: creatorId,
        velmarionAppId: clientId,
        subject: "",
      });
    } catch (failure) {
      lost.current = text;
      const late = await findArrived();
      lost.current = "";
      if (!late) throw failure;
      return late;
    }
  }

  const isGone = (id: string) =>
    loadNotes(creatorId, agentOf(getState()).tenantId).then(
      ({ data }) => !data.some((one) => one.id === id),
      () => false,
    );
  const takeOut = (id?: string) => {
    setData((notes) => notes.filter((one) => one.id !== id));
    setCount((count) => count - 1);
  };

  /** Changes the note that it is given, or adds one where that has no id or a colleague has deleted it. */
  async function saveNote({ id }: Partial<NoteRecord>, text: string): Promise<NoteRecord> {
    if (id) {
      const { operatorId } = agentOf(getState());
      const change = { id, text, operatorId, noteType: "note" } as const;
      const changed = await Timeline.updateNote(change).catch(() => null);
      if (changed) {
        setData((notes) => notes.map((one) => (one.id === changed.id ? changed : one)));
        return changed;
      }
      if (!(await isGone(id))) throw new Error("The service has not changed the note");
    }
    const added = await createNote(text);
    if (!added) throw new Error("The service has kept no note");
    if (id) takeOut(id);
    if (pages.isMissing) {
      // On its own it would pass for the only one.
      pages.reload();
    } else {
      setData((notes) => [added, ...notes]);
      setCount((count) => count + 1);
      // There it stands: an agent who does not see it would write it again.
      setPage(1);
    }
    return added;
  }

  const deleteNote = ({ id }: NoteRecord) =>
    unlessRunning(`delete note ${id}`, async () => {
      const status = id ? await Timeline.deleteNote(id).catch(() => undefined) : undefined;
      // A colleague may have been faster, or only the answer got lost.
      if (status !== 200 && !(id && (await isGone(id)))) renderErrorToast();
      else takeOut(id);
    });

  /** Colleagues may have changed the notes since they were loaded: the last look at them has failed. */
  const [areOldPerhaps, setAreOldPerhaps] = useState(false);
  /** Nobody tells of what colleagues make of a note. What has been changed here meanwhile is newer. */
  const catchUp = async () => {
    const before = pages.data;
    const latest = await loadNotes(creatorId, agentOf(getState()).tenantId).catch(() => undefined);
    setAreOldPerhaps(!latest);
    const newest = (note: NoteRecord) => latest?.data.find(({ id }) => id === note.id) ?? note;
    setData((notes) => (notes === before ? notes.map(newest) : notes));
  };

  useRetry(areOldPerhaps, () => void catchUp());

  return { pages, saveNote, deleteNote, catchUp, areOldPerhaps };
}

async function loadNotes(creatorId: string, tenantId: string) {
  const data = (await Timeline.getNotesByPerson(creatorId, tenantId)) ?? [];
  return { data, count: data.length };
}
