import { readFileList, readListText, readYesOrNo } from "../attributes/attributeValue";
import { getLocaleDateStringDateMed, readDay } from "../dates";

/** A property's value as the text that stands in a message in place of its token. */
export function formatTheValue(value: unknown, type: string | undefined): string | number {
  if (value === undefined || value === null || value === "") return "";
  switch (type) {
    case "file": {
      const files = readFileList(value);
      if (files.length > 1) return `(Attached ${files.length} files)`;
      return files[0]?.name ? `(Attached ${files[0].name})` : "";
    }
    case "date":
      return getLocaleDateStringDateMed(readDay(Number(value)).getTime());
    case "yesOrNo":
      return String(readYesOrNo(value));
    case "boolean":
      // Stored values are texts at times, and customers are told this one.
      return value && value !== "false" ? "Yes" : "No";
    case "list":
    case "multiSelect":
    case "radioSelect":
      return readListText(value) ?? String(value);
    default:
      if (Array.isArray(value)) return value.join(", ");
      return typeof value === "number" ? value : String(value);
  }
}
