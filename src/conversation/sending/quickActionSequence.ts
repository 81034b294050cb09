import type { InstaActions } from "@/composer/composerMessage";
import { QUICK_ACTION_SEQUENCE, type QuickActionKey } from "@/composer/inserts/quickActions";
import { INSTA_ACTIONS } from "@/foundation/constants";
import type { PriorityOutcome } from "../changes/priority";
import type { BcaMessageValue } from "./botMessages";

/** What quick actions do to a conversation. One that fails has told the agent. */
export interface QuickActionOperations {
  /** Yields nothing where there is nothing to report. */
  setPriority(priority: string): Promise<PriorityOutcome | undefined>;
  assign(assignee: string): Promise<unknown>;
  /** Whether the conversation has the tag now. */
  addTag(tagId: string): Promise<boolean>;
  /** Reports itself, since it may lead on to the next conversation. */
  close(): Promise<unknown>;
  triggerHttpTargets(ids: string[]): Promise<unknown>;
  /** Sends a bot message. */
  report(message: BcaMessageValue): void;
}

type Step = (operations: QuickActionOperations, chosen: InstaActions) => Promise<unknown>;

// "COVERSATION" is how the service and the other apps spell two of the names.
const STEPS: Partial<Record<QuickActionKey, Step>> = {
  async [INSTA_ACTIONS.PRIORITY]({ setPriority, report }, { priority }) {
    const outcome = priority?.value && (await setPriority(priority.value));
    if (!outcome) return;
    report({
      actionName: `CONVERSATION_PRIORITY_${outcome}`,
      value: priority.value,
      apiError: outcome === "ERROR" || undefined,
    });
  },

  async [INSTA_ACTIONS.ASSIGN](operations, { assign }) {
    if (!assign?.id) return;
    await operations.assign(assign.id);
    const value = assign.actualName || assign.name;
    operations.report({ actionName: "CONVERSATION_ASSIGNED_TO_ASSIGNEE", value });
  },

  // The close waits for them: a tag may bring a form with required fields.
  async [INSTA_ACTIONS.TAG]({ addTag, report }, { tags }) {
    const labels = new Map(tags.map(({ tagId, label }) => [tagId, label]));
    await Promise.all(
      [...labels].map(async ([tagId, value]) => {
        if (await addTag(tagId)) report({ actionName: "TAG_ADD_TO_COVERSATION", value });
      }),
    );
  },

  async [INSTA_ACTIONS.CLOSE]({ close }, { isInstaClose }) {
    if (isInstaClose) await close();
  },

  async [INSTA_ACTIONS.HTTP_TARGET]({ triggerHttpTargets, report }, { httpTargets }) {
    if (!httpTargets.length) return;
    await triggerHttpTargets(httpTargets.map(({ id }) => id));
    const value = httpTargets.map(({ title }) => title).join(", ");
    report({ actionName: "HTTP_TARGET_TRIGGERED_TO_COVERSATION", value });
  },
};

/** Runs them in their turn, each followed by its bot message. A step that fails ends the sequence. */
export async function runQuickActions(
  operations: QuickActionOperations,
  chosen: InstaActions,
): Promise<void> {
  for (const key of QUICK_ACTION_SEQUENCE) await STEPS[key]?.(operations, chosen);
}
