import type { InstaActions } from "@/composer/composerMessage";
import { QUICK_ACTION_SEQUENCE, type QuickActionKey } from "@/composer/inserts/quickActions";
import { INSTA_ACTIONS } from "@/foundation/constants";
import { Conversation } from "@/services/models/conversation";
import { setConversationAssignee } from "../changes/assignee";
import { tellAndFail } from "../changes/outcome";
import { setConversationPriority } from "../changes/priority";
import { setConversationStatus } from "../changes/status";
import { addTagToConversation } from "../changes/tags";
import type { OpenConversation } from "../openConversation";
import { withoutTakingOver } from "./afterReply";
import { sendBotActionMessage } from "./botMessages";

type Step = (conversation: OpenConversation, chosen: InstaActions) => Promise<void>;

const report = (conversation: OpenConversation, actionName: string, value?: string) =>
  sendBotActionMessage(conversation, { actionName, value });

// "COVERSATION" is how the service and the other apps spell two of the names.
const STEPS: Partial<Record<QuickActionKey, Step>> = {
  async [INSTA_ACTIONS.PRIORITY](conversation, { priority }) {
    const outcome =
      priority?.value && (await setConversationPriority(conversation, priority.value));
    if (!outcome) return;
    sendBotActionMessage(conversation, {
      actionName: `CONVERSATION_PRIORITY_${outcome}`,
      value: priority.value,
      apiError: outcome === "ERROR" || undefined,
    });
  },

  async [INSTA_ACTIONS.ASSIGN](conversation, { assign }) {
    if (!assign?.id) return;
    await setConversationAssignee(conversation, assign.id);
    report(conversation, "CONVERSATION_ASSIGNED_TO_ASSIGNEE", assign.actualName || assign.name);
  },

  // The close waits for them: a tag may bring a form with required fields.
  async [INSTA_ACTIONS.TAG](conversation, { tags }) {
    const labels = new Map(tags.map(({ tagId, label }) => [tagId, label]));
    await Promise.all(
      [...labels].map(async ([tagId, label]) => {
        const isThere = await addTagToConversation(conversation, tagId);
        if (isThere) report(conversation, "TAG_ADD_TO_COVERSATION", label);
      }),
    );
  },

  async [INSTA_ACTIONS.CLOSE](conversation, { isInstaClose }) {
    if (isInstaClose) await setConversationStatus(conversation, true);
  },

  async [INSTA_ACTIONS.HTTP_TARGET](conversation, { httpTargets }) {
    if (!httpTargets.length) return;
    await Conversation.triggerHTTPTargets({
      conversationId: conversation.id,
      httpTargets: httpTargets.map(({ id }) => id),
    }).catch(tellAndFail);
    const titles = httpTargets.map(({ title }) => title).join(", ");
    report(conversation, "HTTP_TARGET_TRIGGERED_TO_COVERSATION", titles);
  },
};

/** Runs them in their turn, each followed by its bot message. A step that fails ends the sequence. */
export function runQuickActions(conversation: OpenConversation, chosen: InstaActions) {
  const run = async () => {
    for (const key of QUICK_ACTION_SEQUENCE) await STEPS[key]?.(conversation, chosen);
  };
  return chosen.assign ? withoutTakingOver(conversation, run) : run();
}
