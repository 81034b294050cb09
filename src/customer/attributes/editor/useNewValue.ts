import {
  type Dispatch,
  type SetStateAction,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from "react";
import { getFormattedValue } from "@/foundation/attributes/attributeValue";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { isSameValue, takeNewerList, touchItems } from "@/foundation/takeNewer";
import { renderErrorToast } from "@/foundation/toasts";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { retryFailedWidgets } from "@/foundation/ui/lists/useAttempts";
import { runningTasks, unlessRunning } from "@/foundation/unlessRunning";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { areUnseen } from "@/store/properties/propertyCaches";
import type { ProfileAttribute } from "../profileAttribute";
import {
  type AttributeOwner,
  isLatestUnknown,
  loadValue,
  ownerOf,
  saveAttribute,
  storedValue,
} from "./saveAttribute";
import { readChosen } from "./typedValues";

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
  /** The same where several options can be chosen. */
  setOptions: Dispatch<SetStateAction<string[]>>;
  /** The value as it is known by now, whoever has changed it. */
  latest: unknown;
  /** It could not be read again, and a colleague may have changed it. */
  isOldPerhaps: boolean;
  /** What a colleague has made of the value since the agent's own was begun. */
  changedTo?: string;
  /** Stores a value and closes the editor; the one that is stored already only closes it. */
  save: (value: unknown) => Promise<void>;
  /** The same for what stands in the editor, unless nobody has touched it. */
  submit: () => Promise<void>;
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
  /** What the agent has made of the value; nothing until they touch it. */
  const [touched, setTouched] = useState(kept?.text);
  /** Whether the last save, if any, is without the agent's latest edits. */
  const isBehind = useRef(false);
  const newValue = touched ?? originalValue;
  const isTyped = ["text", "multiline", "number"].includes(type ?? "");
  const [before, setBefore] = useState(kept ? kept.before : originalValue);
  const setNewValue = (value: unknown) => {
    isBehind.current = true;
    // A link may take the editor away.
    if (isTyped) unsaved.set(task, { text: value, before });
    setTouched(value);
  };
  /** Each option as it was before the agent's last touch. */
  const [optionsBefore, setOptionsBefore] = useState(() => readChosen(before));
  const setOptions = (change: SetStateAction<string[]>) => {
    const now = readChosen(newValue);
    const next = typeof change === "function" ? change(now) : change;
    setOptionsBefore(touchItems(optionsBefore, now, next));
    setNewValue(next);
  };
  const stored = useAppSelector((state) => storedValue(state, owner, name));
  const latest = stored !== undefined ? stored : originalValue;
  const isOldPerhaps = useAppSelector((state) => isLatestUnknown(state, owner));
  const keep = () => {
    // What nobody has typed would bring an old value back.
    if (isTyped && touched !== undefined && touched !== latest)
      unsaved.set(task, { text: touched, before });
    else unsaved.delete(task);
  };
  const isSaving = useObservable(runningTasks, (tasks) => tasks.has(task));
  // A visitor may turn out to be somebody meanwhile. What is typed is meant for them, but must not
  // replace what nobody has seen yet.
  const ofCustomer = useAppSelector((state) => state.creatorProperties[owner.id ?? ""]);
  const isUnseen = owner.kind !== "conversation" && Boolean(owner.id) && areUnseen(ofCustomer);
  const loading = isSaving || (isUnseen && !ofCustomer?.error);

  // Nobody tells of a colleague's change. Until it is known, a text of some time ago is not saved.
  const catchUp = useEffectEvent(() => {
    if (!owner.id) return;
    const load = () => dispatch(loadValue(owner, name));
    (kept ? unlessRunning(task, load) : load()).catch(() => {});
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

  /** After a failure nobody knows what the service has made of it. */
  const hasFailed = useRef(false);
  const saveLater = async (prepare: () => Promise<unknown>) => {
    const run = async () => {
      isBehind.current = false;
      const value = await prepare();
      await dispatch(saveAttribute(owner, { name, value }));
      // What was typed while it ran would go with the editor.
      if (isBehind.current) setBefore(value);
      else closeModal();
    };
    await unlessRunning(task, run).catch(() => {
      hasFailed.current = true;
      // "Close" has given up what was on its way. What was typed meanwhile is kept already.
      if (!unsaved.has(task)) keep();
      renderErrorToast();
    });
  };
  const save = async (value: unknown) => {
    if (isUnseen) {
      renderErrorToast();
      retryFailedWidgets();
    } else if (value === latest && !hasFailed.current) closeModal();
    else await saveLater(async () => value);
  };
  const submit = async () => {
    if (touched === undefined) return closeModal();
    if (type !== "multiSelect") return save(touched);
    await saveLater(async () => {
      const newest = await dispatch(loadValue(owner, name));
      return takeNewerList(optionsBefore, readChosen(touched), readChosen(newest));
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
    setOptions,
    latest,
    isOldPerhaps,
    changedTo:
      isSameValue(latest, before) || isSameValue(latest, newValue)
        ? undefined
        : String(getFormattedValue(name, latest ?? "", selectedProperty)),
    save,
    submit,
    saveLater,
    loading,
  };
}
