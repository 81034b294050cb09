import type { Report } from "../bench/figures.ts";
import { clearStage } from "../bench/stage.ts";

/** Each is the module of that name in bench/, with a function `measure`. */
const SUBJECTS = ["start", "liveEvents", "scrolling", "memory", "editor", "composer", "timeline"];

const asked = process.argv.slice(2);
if (asked.some((name) => !SUBJECTS.includes(name))) {
  console.error(`The subjects are: ${SUBJECTS.join(", ")}.`);
  process.exit(1);
}

const table: Record<string, { measured: string; "at most": string; from: string }> = {};
const report: Report = (what, measured, atMost, from = "") => {
  table[what] = { measured, "at most": atMost, from };
};
// Also where a later measurement fails.
process.on("exit", () => console.table(table));

for (const name of asked.length ? asked : SUBJECTS) {
  const subject: { measure(report: Report): Promise<void> } = await import(`../bench/${name}.ts`);
  await subject.measure(report);
}
await clearStage();
