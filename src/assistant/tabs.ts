/*
 * Describes the three tabs of the assistant as plain constants, each with its id, its texts and
 * its icon.
 */
import { editIconXml, suggestReplyIconXml, summarizeIconXml } from "./icons";

export interface AssistTab {
  id: "PROMPT" | "SUGGEST_REPLY" | "SUMMARIZE";
  title: string;
  description: string;
  icon: string;
  /**
   * Required even when empty, so a reader can ask for the flag without a check. Only the summary
   * tab sets it; in the others it is undefined.
   */
  additionalInfo: { hideRightBorder?: boolean };
}

export const PROMPT: AssistTab = {
  id: "PROMPT",
  title: "Prompt",
  description: "Ask Brevanto to draft a reply for you by giving it a short hint",
  icon: editIconXml,
  additionalInfo: {},
};

export const SUGGEST_REPLY: AssistTab = {
  id: "SUGGEST_REPLY",
  title: "Suggest a reply",
  description: "Ask AI to generate a reply for you based on past conversations and help docs",
  icon: suggestReplyIconXml,
  additionalInfo: {},
};

export const SUMMARIZE: AssistTab = {
  id: "SUMMARIZE",
  title: "Summarize",
  description: "Ask AI to summarize the conversation instead of having to read the whole thread.",
  icon: summarizeIconXml,
  additionalInfo: { hideRightBorder: true },
};
