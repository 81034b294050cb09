// Writes src/foundation/emoji/emojiTable.ts, the emojis of the picker and of reactions.
// Run it with `node scripts/buildEmojis.ts` after an update of gemoji.
import { writeFileSync } from "node:fs";
import { type Gemoji, gemoji } from "gemoji";

const wordsOf = (text: string) => text.toLowerCase().match(/[\p{L}\d]+/gu) ?? [];

/** The names are searched too, so what they say is not said again. */
function entryOf({ emoji, names, tags, description }: Gemoji): string {
  const named = new Set(wordsOf(names.join(" ")));
  const words = new Set(wordsOf([...tags, description].join(" "))).difference(named);
  return [emoji, names.join(), ...words].join(" ");
}

const rows = [...Map.groupBy(gemoji, ({ category }) => category)].map(
  ([category, emojis]) => `  "${category}": "${emojis.map(entryOf).join("|")}",`,
);

writeFileSync(
  new URL("../src/foundation/emoji/emojiTable.ts", import.meta.url),
  `// Written by scripts/buildEmojis.ts: change that and run it again.
// From gemoji, Copyright © 2014 Titus Wormer, under the MIT License.

/** One text a category. An entry is the character, its names with commas between, and search words. */
// biome-ignore format: one line a category
export const EMOJI_TABLE = {
${rows.join("\n")}
};
`,
);
