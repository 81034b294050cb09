import { useEffect } from "react";
import { shallowEqual } from "react-redux";
import { useAppSelector } from "@/store/hooks";
import type { Composer } from "../composer";
import type { ComposerHost } from "../composerHost";
import { choiceSources, isChoosing } from "./choices";
import { getPersonProperties } from "./tokens";
import { useSpecialKey } from "./useSpecialKey";
import { useTokenRetry } from "./useTokenRetry";

/** There while tokens in the text have no value: fills them as soon as one comes. */
export function LateTokens({ composer, host }: { composer: Composer; host: ComposerHost }) {
  const sources = useAppSelector(choiceSources, shallowEqual);
  const key = useSpecialKey();
  const { conversationDetails, isNewConversation, lastOrder } = host;
  const { orderId, appClientId } = lastOrder ?? {};
  useTokenRetry({ conversationDetails, orderId, appClientId });
  // A choice takes the place of its key, which a value in front of it would move.
  const mustWait =
    key !== undefined &&
    isChoosing(sources, key, { ...lastOrder, conversationDetails, isNewConversation });
  useEffect(() => {
    if (mustWait) return;
    const source = { conversationDetails, orderId, appClientId };
    composer.fillTokens(getPersonProperties(sources, source));
  }, [mustWait, composer, sources, conversationDetails, orderId, appClientId]);
  return null;
}
