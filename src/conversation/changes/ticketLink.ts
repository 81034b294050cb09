import { Config } from "@/foundation/config";
import { triggerHapticFeedback } from "@/foundation/constants";
import { renderSuccessToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { copyText } from "@/platform/clipboard";
import { Channels } from "@/services/models/channels";
import { agentOf } from "@/store/session/agent";
import type { OpenConversation } from "../openConversation";
import { tellAndFail } from "./outcome";

/** Opens the conversation in the web app, and in this one. */
export function ticketLink(conversationId: string, tenantId: string): string {
  const query = `conversationId=${encodeURIComponent(conversationId)}&tenantId=${encodeURIComponent(tenantId)}`;
  return `${Config.URL._APP_URL}/helpdesk/views/selected?${query}`;
}

/** Copies the link, shortened where that can be had. A failure is told, and fails the call. */
export function copyTicketLink({ id, getState }: OpenConversation) {
  return unlessRunning(`copy the link of ${id}`, async () => {
    const url = ticketLink(id, agentOf(getState()).tenantId);
    const answer = await Channels.getshortURL({ url });
    await copyText(answer?.shortURL || url).catch(tellAndFail);
    triggerHapticFeedback();
    renderSuccessToast({ description: "Ticket URL copied to clipboard." });
  });
}
