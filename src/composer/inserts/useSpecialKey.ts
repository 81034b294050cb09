import { useAppSelector } from "@/store/hooks";
import { readSpecialKey } from "./embedPayload";

/** The active special key, with its search as the agent types it. */
export function useSpecialKey() {
  return readSpecialKey(useAppSelector(({ conversations }) => conversations.specialKeyData));
}
