/*
 * Checks how a conversation's type picks the assistant's channel, and which tone, language and
 * channel a panel starts with.
 */
import { expect, test } from "vitest";
import type { RootState } from "@/store/store";
import { firstChoices, getChannelType } from "./options";

test.each([
  ["email_from_widget", "email"],
  ["twilio-sms", "twilio-sms"],
  ["whatsapp", "messenger"],
  ["instagram_mention", "social/others"],
  ["messenger+email", "email"],
  ["private-comment", "email"],
  [undefined, "email"],
])("a reply by %s is written for %s", (type, channel) => {
  expect(getChannelType(type)).toBe(channel);
});

// A missing voice gives the professional tone, but an unknown one such as "stern" gives none. An
// unmapped language code such as "fi" falls back to english.
test.each([
  [undefined, "de", "professional", "german"],
  ["Friendly", "fi", "friendly", "english"],
  ["stern", undefined, undefined, "english"],
])("the voice %s and the language %s choose %s and %s", (voice, language, tone, name) => {
  // Holds just the parts of the state that firstChoices reads, hence the cast below.
  const auth = {
    currentTenant: { aiAssistBrandVoice: voice },
    currentUser: { id: "u1" },
    users: { u1: { id: "u1", language } },
  };
  const choices = firstChoices({ auth } as unknown as RootState, "whatsapp");
  expect(choices.selectedTone?.id).toBe(tone);
  expect(choices.selectedLanguage.id).toBe(name);
  expect(choices.selectedAiChannel.label).toBe("Chat");
});
