/*
 * Turns a link from outside the app into an opened conversation. `follow` drops a link of no known
 * kind and hands the rest to `openFromOutside`, along with a function that finds the destination.
 * That function reads the ids from the link itself or, for a short link, from the long address the
 * backend returns for it. The record is fetched later, when `load` is called.
 */
import { useEffect, useEffectEvent } from "react";
import { useGoToConversation } from "@/customer/conversations/useGoToConversation";
import { CONVO_DOESNT_EXIST, SHORT_URL } from "@/foundation/constants";
import { renderErrorToast } from "@/foundation/toasts";
import { onLink, takeLaunchLink } from "@/platform/links";
import { Channels } from "@/services/models/channels";
import { Conversation } from "@/services/models/conversation";
import { type Destination, openFromOutside } from "../openFromOutside";
import { kindOfLink, readLongLink, readWebAppLink } from "./conversationLink";

/** Opens the conversation of the link that started the app, and of every link after it. */
export function useHandleDeepLink(): void {
  const goToConversation = useGoToConversation();
  const follow = useEffectEvent((link: string) => {
    if (kindOfLink(link)) openFromOutside(() => destinationOf(link), goToConversation);
  });
  // Runs once per mount, the launching link first. `follow` is an effect event, so the empty list
  // does not leave it with an outdated `goToConversation`.
  useEffect(() => {
    const launchLink = takeLaunchLink();
    if (launchLink) follow(launchLink);
    return onLink((link) => follow(link));
  }, []);
}

async function destinationOf(link: string): Promise<Destination | undefined> {
  const linked = kindOfLink(link) === "short" ? await readShortLink(link) : readWebAppLink(link);
  if (!linked) return undefined;
  const { conversationId: id, conversationNo } = linked;
  // Either of the two is enough to go on. A link that could not be read has ended above without a
  // toast.
  if (!id && !conversationNo) {
    renderErrorToast({ description: CONVO_DOESNT_EXIST });
    return undefined;
  }
  // Asked for only where the link names no workspace but has an id; with a number alone, the
  // session's workspace serves.
  const tenantId = linked.tenantId || (id && (await Conversation.getTenantByConversationId(id)));
  return {
    tenantId: tenantId || undefined,
    load: () => Conversation.getsingleConversationsByIdV2(id, conversationNo),
  };
}

async function readShortLink(link: string) {
  // The path is cut off by length alone, so the link has to begin with `SHORT_URL`.
  const { data } = await Channels.getshortURLDetails({
    domain: new URL(SHORT_URL).host,
    path: link.slice(SHORT_URL.length),
  });
  return data?.originalURL ? readLongLink(data.originalURL) : undefined;
}
