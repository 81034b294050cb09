/** A file's name as its chip shows it: the start and the ending of a long one. */
export function shortenAttachmentName(name: string): string {
  const letters = [...name];
  if (letters.length <= 10) return name;
  return `${letters.slice(0, 5).join("")}... ${letters.slice(-4).join("")}`;
}
