import { type Dispatch, useEffect, useEffectEvent, useRef, useState } from "react";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { renderErrorToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import type { ProfileAttribute } from "../profileAttribute";
import {
  type AttributeOwner,
  loadValue,
  ownerOf,
  saveAttribute,
  storedValue,
} from "./saveAttribute";

interface UnsavedText {
  text: unknown;
  /** The value that it was to replace. */
  before: unknown;
}

/** By task, and so by agent: what was typed and not saved. A thumb that slips must not cost the text. */
const unsaved = new Map<string, UnsavedText>();

export interface AttributeEditModalProps {
  modalVisible: boolean;
  closeModal: () => void;
  /** With its value as the row showed it when it was tapped. */
  selectedProperty: ProfileAttribute;
  /** For the attributes of a conversation. */
  conversationDetails?: Partial<ConversationRecord>;
  /** The customer or visitor, for all others. */
  creator?: Partial<CreatorRecord>;
}

/** What each input works with. */
export interface AttributeEdit {
  modalVisible: boolean;
  closeModal: () => void;
  /** Closes it too, and keeps a text for the next opening. */
  dismiss: () => void;
  selectedProperty: ProfileAttribute;
  owner: AttributeOwner;
  newValue: unknown;
  setNewValue: Dispatch<unknown>;
  /** What a colleague has made of a text since the agent's own was begun. */
  changedTo?: string;
  /** Stores a value and closes the editor; an unchanged one only closes it. */
  save: (value: unknown) => Promise<void>;
  /** The same for a value that takes time. Nothing else can be saved meanwhile. */
  saveLater: (prepare: () => Promise<unknown>) => Promise<void>;
  loading: boolean;
}

/** The value that an attribute is to get, and its saving. */
export function useNewValue({
  selectedProperty,
  conversationDetails,
  creator,
  ...modal
}: AttributeEditModalProps): AttributeEdit {
  const dispatch = useAppDispatch();
  const { propertyName: name, type, originalValue } = selectedProperty;
  const owner = ownerOf(selectedProperty, conversationDetails, creator);
  const agentId = useAppSelector(({ auth }) => (auth.token ? auth.token.operatorId : ""));
  const task = `save ${name} of ${owner.kind} ${owner.id} for ${agentId}`;
  const [kept] = useState(() => unsaved.get(task));
  const [newValue, setNewValue] = useState(
    kept ? kept.text : type === "multiSelect" ? (originalValue ?? []) : originalValue,
  );
  const isText = type === "text" || type === "multiline";
  const before = kept ? kept.before : originalValue;
  const stored = useAppSelector((state) => storedValue(state, owner, name));
  const latest = isText && stored !== undefined ? stored : originalValue;
  const keep = () => {
    // What nobody has typed would bring an old value back.
    if (isText && newValue !== latest && newValue !== before)
      unsaved.set(task, { text: newValue, before });
    else unsaved.delete(task);
  };
  const loading = useObservable(runningTasks, (tasks) => tasks.has(task));

  // Nobody tells of a colleague's change. Until it is known, a text of some time ago is not saved.
  const catchUp = useEffectEvent(() => {
    if (kept) unlessRunning(task, () => dispatch(loadValue(owner, name))).catch(() => {});
  });
  useEffect(() => catchUp(), []);

  // The agent may have left while a save was running, and edit something else by now.
  const isHere = useRef(true);
  useEffect(() => {
    isHere.current = true;
    return () => {
      isHere.current = false;
    };
  }, []);
  const closeModal = () => {
    unsaved.delete(task);
    if (isHere.current) modal.closeModal();
  };

  const saveLater = async (prepare: () => Promise<unknown>) => {
    const run = async () => {
      const value = await prepare();
      await dispatch(saveAttribute(owner, { name, value }));
      closeModal();
    };
    await unlessRunning(task, run).catch(() => {
      keep();
      renderErrorToast();
    });
  };
  return {
    modalVisible: modal.modalVisible,
    closeModal,
    dismiss() {
      keep();
      modal.closeModal();
    },
    selectedProperty,
    owner,
    newValue,
    setNewValue,
    changedTo:
      isText && latest !== before && latest !== newValue ? String(latest ?? "") : undefined,
    save: async (value) => (value === latest ? closeModal() : saveLater(async () => value)),
    saveLater,
    loading,
  };
}
