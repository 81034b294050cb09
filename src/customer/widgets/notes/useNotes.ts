import { useRef, useState } from "react";
import { useStore } from "react-redux";
import { renderErrorToast } from "@/foundation/toasts";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { usePagedLoad } from "@/foundation/ui/lists/usePagedLoad";
import { unlessRunning } from "@/foundation/unlessRunning";
import { type NoteRecord, Timeline } from "@/services/models/timeline";
import { type DraftPlace, ownerOf } from "@/store/editor/owner";
import { noteSettled, noteWritten, unsentNote } from "@/store/editor/unsentNotes";
import { agentOf } from "@/store/session/agent";
import { persistor, type RootState } from "@/store/store";

/** At most, the phone's and the service's: ten minutes. */
const CLOCKS_DIFFER_BY = 600_000;

/** A customer's notes: all of them are loaded at once, and what the agent changes is changed here too. */
export function useNotes(creatorId = "") {
  const { dispatch, getState } = useStore<RootState>();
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

  /** Written down before a text goes out: the app may end, or the connection go, before the answer. */
  const noteSent = (place: DraftPlace, text: string) => {
    const unsent = unsentNote(getState(), place) ?? { text, before: "" };
    const others = pages.data.map(({ id }) => id);
    const sent = unsent.sent ?? { texts: [], others, at: Date.now() };
    const texts = [...sent.texts, text];
    dispatch(noteWritten({ ...place, ...unsent, sent: { ...sent, texts } }));
    persistor.flush();
  };
  /** What a text has become that was sent without an answer. */
  const findSent = (notes: NoteRecord[], place: DraftPlace) => {
    const { operatorId } = agentOf(getState());
    const { sent } = unsentNote(getState(), place) ?? {};
    if (!sent) return undefined;
    // Agents write the same words again and again, and may not have seen the older ones.
    const isNew = ({ id, createdAt = sent.at }: NoteRecord) =>
      !sent.others.includes(id) && createdAt > sent.at - CLOCKS_DIFFER_BY;
    return notes.find(
      (note) =>
        sent.texts.includes(note.text ?? "") && note.operatorId === operatorId && isNew(note),
    );
  };
  /** A text that has arrived is offered no more. What has been written on stands in the editor of its note. */
  const settleArrived = () => {
    const place = { owner: ownerOf(getState()), key: creatorId };
    const { text } = unsentNote(getState(), place) ?? {};
    const arrived = findSent(pages.data, place);
    if (text === undefined || !arrived) return;
    const { id, text: before = "" } = arrived;
    // Without the words that have arrived it is another note, which is still to be made.
    const isAnother = text !== "" && !text.includes(before);
    dispatch(noteSettled({ ...place, text: isAnother ? before : text }));
    if (text && text !== before && !isAnother)
      dispatch(noteWritten({ ...place, key: id, text, before }));
  };

  const changeNote = (id: string, text: string) => {
    const { operatorId } = agentOf(getState());
    return Timeline.updateNote({ id, text, operatorId, noteType: "note" });
  };
  /** Sends a note once: where only its answer got lost, a new attempt would make a second one. */
  async function createNote(text: string, place: DraftPlace) {
    const { operatorId, clientId, tenantId } = agentOf(getState());
    const findArrived = async () => findSent((await loadNotes(creatorId, tenantId)).data, place);
    const wasSent = unsentNote(getState(), place)?.sent !== undefined;
    const arrived = wasSent ? await findArrived() : undefined;
    noteSent(place, text);
    if (arrived) return arrived.text === text ? arrived : changeNote(arrived.id, text);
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
      const late = await findArrived();
      if (late?.text !== text) throw failure;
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
  async function saveNote(note: Partial<NoteRecord>, text: string, place: DraftPlace) {
    const id = note.id ?? findSent(pages.data, place)?.id;
    if (id) {
      noteSent(place, text);
      const changed = await changeNote(id, text).catch(() => null);
      if (changed) {
        setData((notes) => notes.map((one) => (one.id === changed.id ? changed : one)));
        return changed;
      }
      if (!(await isGone(id))) throw new Error("The service has not changed the note");
    }
    const added = await createNote(text, place);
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

  return { pages, saveNote, settleArrived, deleteNote, catchUp, areOldPerhaps };
}

async function loadNotes(creatorId: string, tenantId: string) {
  const data = (await Timeline.getNotesByPerson(creatorId, tenantId)) ?? [];
  return { data, count: data.length };
}
