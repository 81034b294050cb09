import { type Figure, number } from "../bench/figures.ts";
import { clearStage } from "../bench/stage.ts";

/** Each is the module of that name in bench/, with a function `measure`. */
const SUBJECTS = [
  "start",
  "liveEvents",
  "scrolling",
  "memory",
  "editor",
  "composer",
  "timeline",
  "mails",
];

const asked = process.argv.slice(2);
if (asked.some((name) => !SUBJECTS.includes(name))) {
  console.error(`The subjects are: ${SUBJECTS.join(", ")}.`);
  process.exit(1);
}

const start = Date.now();
const minutes = () => `${number((Date.now() - start) / 60_000, 1)} min`;
const table: Record<string, Record<string, string>> = {};
let missed = 0;

/** What an unchanged app may take more than it ever has. */
const MARGIN = 1.1;

function report({ what, measured, worst, unit = "", from = "" }: Figure) {
  const limit = worst * MARGIN;
  const isMissed = !(measured <= limit);
  if (isMissed) missed++;
  const text = (value: number) => number(value, unit ? 0 : 2) + unit;
  const [value, atMost] = [text(measured), text(limit)];
  const mark = isMissed ? "✗" : "✓";
  console.log(`  ${mark} ${what}: ${value}, at most ${atMost}${from && ` (${from})`}`);
  table[what] = { measured: value, "at most": atMost, from, "": isMissed ? mark : "" };
}

for (const name of asked.length ? asked : SUBJECTS) {
  console.log(`${name} (after ${minutes()}) …`);
  const subject: { measure(report: (figure: Figure) => void): Promise<void> } = await import(
    `../bench/${name}.ts`
  );
  await subject.measure(report);
}
await clearStage();
console.table(table);
console.log("At most: the worst of three runs on an unchanged app, and a tenth more.");
console.log(
  `${minutes()}. ${missed ? `${missed} above their limits.` : "All within their limits."}`,
);
process.exit(missed ? 1 : 0);
