import { showAlert } from "@/platform/alert";

export const EMAIL_REGEX =
  /^(?:[^\s<>()[\]\\.,;:@"]+(?:\.[^\s<>()[\]\\.,;:@"]+)*|".+")@(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[A-Za-z\d-]+\.)+[A-Za-z]{2,})$/;

export const PHONE_REGEX = /^(\+\d{1,2}\s?)?1?-?\.?\s?\(?\d{3}\)?[\s.-]?\d{3}[\s.-]?\d{4}$/;

/** The key of a tag: "Gift card" is "gift-card". */
export function santizeTag(text: string): string {
  return text
    .toLowerCase()
    .replace(/\s/g, "-")
    .replace(/[!@#$%^&*()+_=[\]{};,':"\\|<>/?]/g, "");
}

/** Names the first field that is empty, if there is one. */
export function validatorWithAlert(record: Record<string, unknown>): void {
  const empty = Object.keys(record).find((field) => !record[field]);
  if (empty !== undefined) showAlert(`${empty} not defined`);
}
