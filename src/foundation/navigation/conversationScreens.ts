import { useIsFocused, useRoute } from "@react-navigation/native";
import { useEffect, useState } from "react";
import type { ConversationRecord } from "../records/conversation";
import { closeInHome } from "./navigationRef";

interface ConversationPlace {
  id: string;
  rest: () => void;
  /** What a resting screen is to show when the agent is back. */
  leave: (record: ConversationRecord) => void;
}

/** The open screens of conversations, by the key of their route. */
const places = new Map<string, ConversationPlace>();

const placesOf = (id: string) => [...places.values()].filter((place) => place.id === id);

/** Closes the screens of conversations, also those that others cover. */
export function closeConversations(ids: string[]): void {
  closeInHome((key) => ids.some((id) => places.get(key)?.id === id));
  closeRepeats();
}

/** A step back must lead to something else. */
function closeRepeats(): void {
  closeInHome((key, above) => {
    const place = places.get(key);
    return place !== undefined && place.id === places.get(above)?.id;
  });
}

/** What the agent has changed in a conversation holds wherever Back leads to it. */
export function leaveConversation(record: ConversationRecord): void {
  for (const place of placesOf(record.id)) place.leave(record);
}

/**
 * Only the newest screen of a conversation is alive: a second composer would overwrite its draft. An
 * older one rests in its place in the stack, and begins anew when the agent is back at it.
 */
export function useConversationPlace(opened: ConversationRecord) {
  const { key } = useRoute();
  const { id } = opened;
  const isFocused = useIsFocused();
  const [visit, setVisit] = useState({ record: opened, isFirst: true, isResting: false });
  if (visit.isResting && isFocused) setVisit({ ...visit, isResting: false });
  useEffect(() => {
    for (const older of placesOf(id)) older.rest();
    places.set(key, {
      id,
      rest: () => setVisit((latest) => ({ ...latest, isFirst: false, isResting: true })),
      leave: (record) => setVisit((latest) => (latest.isResting ? { ...latest, record } : latest)),
    });
    closeRepeats();
    return () => {
      places.delete(key);
    };
  }, [key, id]);
  return visit;
}
