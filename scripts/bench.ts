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

function report({ what, measured, atMost, unit = "", from = "" }: Figure) {
  const isMissed = !(measured <= atMost);
  if (isMissed) missed++;
  const value = `${number(measured, unit ? 0 : 2)}${unit}`;
  console.log(
    `  ${isMissed ? "✗" : "✓"} ${what}: ${value}, at most ${atMost}${unit}${from && ` (${from})`}`,
  );
  table[what] = { measured: value, "at most": `${atMost}${unit}`, from, "": isMissed ? "✗" : "" };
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
console.log(
  `${minutes()}. ${missed ? `${missed} above their limits.` : "All within their limits."}`,
);
process.exit(missed ? 1 : 0);
