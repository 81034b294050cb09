import { useEffect } from "react";
import { shallowEqual } from "react-redux";
import { useAppSelector } from "@/store/hooks";
import type { Composer } from "../composer";
import type { ComposerHost } from "../composerHost";
import { getPersonProperties, tokenSources } from "./tokens";

/** There while tokens in the text have no value: fills them as soon as one comes. */
export function LateTokens({ composer, host }: { composer: Composer; host: ComposerHost }) {
  const sources = useAppSelector(tokenSources, shallowEqual);
  const { conversationDetails, lastOrder } = host;
  const { orderId, appClientId } = lastOrder ?? {};
  useEffect(
    () =>
      composer.fillTokens(
        getPersonProperties(sources, { conversationDetails, orderId, appClientId }),
      ),
    [composer, sources, conversationDetails, orderId, appClientId],
  );
  return null;
}
