import { EMOJI_TABLE } from "./emojiTable";

export type EmojiCategory = keyof typeof EMOJI_TABLE;

export interface EmojiRecord {
  character: string;
  /** The key that a reaction is stored under: "+1", "tada". */
  name: string;
  category: string;
  /** In lower case, each after a blank. */
  searchWords: string;
}

const asSearchWords = (text: string) => ` ${text.toLowerCase().replace(/[_,:]/g, " ")}`;

function readTable() {
  const all: EmojiRecord[] = [];
  const byName = new Map<string, string>();
  for (const [category, entries] of Object.entries(EMOJI_TABLE)) {
    for (const entry of entries.split("|")) {
      const [character = "", allNames = ""] = entry.split(" ", 2);
      const names = allNames.split(",");
      for (const name of names) byName.set(name, character);
      all.push({ character, name: names[0] ?? "", category, searchWords: asSearchWords(entry) });
    }
  }
  return { all, byName };
}

let read: ReturnType<typeof readTable> | undefined;

/** Taken apart at the first need: most days nobody has one. */
function table() {
  read ??= readTable();
  return read;
}

/** By any of its names. */
export const emojiNamed = (name: string): string | undefined => table().byName.get(name);

export const emojisIn = (category: EmojiCategory): EmojiRecord[] =>
  table().all.filter((emoji) => emoji.category === category);

/** Those that have a word beginning with each word of the query. */
export function searchEmojis(query: string): EmojiRecord[] {
  const beginnings = asSearchWords(query).match(/ \S+/g) ?? [];
  return table().all.filter(({ searchWords }) =>
    beginnings.every((beginning) => searchWords.includes(beginning)),
  );
}
