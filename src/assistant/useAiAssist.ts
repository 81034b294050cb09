import { useEffect, useLayoutEffect, useState } from "react";
import { useStore } from "react-redux";
import { useGetOwnerDetails, useRolesAndAbilites } from "@/services/abilities/useAbilities";
import type { RootState } from "@/store/store";
import { Assistant, type AssistedConversation } from "./flows/assistant";

export interface AiAssistInputs extends AssistedConversation {
  /** The agent writes in the reply editor. A dialog's own field does not count. */
  isFocused: boolean;
}

/** The assistant of an open conversation, kept in step with it. Components observe what they draw. */
export function useAiAssist({ isFocused, ...conversation }: AiAssistInputs): Assistant {
  const store = useStore<RootState>();
  const { isSendMessageAllowed } = useRolesAndAbilites(conversation);
  const ownerEmail = useGetOwnerDetails()?.email;
  const host = { ...conversation, isSendMessageAllowed, ownerEmail };
  const [assistant] = useState(() => new Assistant(host, store));

  useLayoutEffect(() => assistant.follow(host));
  useEffect(() => assistant.open(), [assistant]);
  useEffect(() => {
    if (isFocused) assistant.selectTab("");
  }, [isFocused, assistant]);
  return assistant;
}
