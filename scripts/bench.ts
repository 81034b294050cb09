import { type Figure, number, type Report } from "../bench/figures.ts";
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

/** What an unchanged app may take more than it ever has. */
const MARGIN = 1.1;
/** A machine has slow moments; what makes the app slower is there each time. */
const RUNS = 3;

const isMissed = ({ measured, worst }: Figure) => !(measured <= worst * MARGIN);

function texts({ measured, worst, unit = "" }: Figure) {
  const text = (value: number) => number(value, unit ? 0 : 2) + unit;
  return { measured: text(measured), "at most": text(worst * MARGIN) };
}

function print(figure: Figure) {
  const { measured, "at most": atMost } = texts(figure);
  const from = figure.from && ` (${figure.from})`;
  console.log(
    `  ${isMissed(figure) ? "✗" : "✓"} ${figure.what}: ${measured}, at most ${atMost}${from ?? ""}`,
  );
}

/** The figures of a subject: where one is above its limit, the best of several runs. */
async function measure(name: string): Promise<Figure[]> {
  const subject: { measure(report: Report): Promise<void> } = await import(`../bench/${name}.ts`);
  let best: Figure[] = [];
  for (let run = 0; run < RUNS; run++) {
    console.log(`${name}${run ? " again" : ""} (after ${minutes()}) …`);
    const figures: Figure[] = [];
    await subject.measure((figure) => {
      print(figure);
      figures.push(figure);
    });
    best = figures.map((figure, i) => {
      const before = best[i];
      return before && before.measured < figure.measured ? before : figure;
    });
    if (!best.some(isMissed)) break;
  }
  return best;
}

const figures: Figure[] = [];
for (const name of asked.length ? asked : SUBJECTS) figures.push(...(await measure(name)));
await clearStage();
console.table(
  Object.fromEntries(
    figures.map((figure) => [
      figure.what,
      { ...texts(figure), from: figure.from ?? "", "": isMissed(figure) ? "✗" : "" },
    ]),
  ),
);
const missed = figures.filter(isMissed).length;
console.log("At most: the worst of three runs on an unchanged app, and a tenth more.");
console.log(
  `${minutes()}. ${missed ? `${missed} above their limits.` : "All within their limits."}`,
);
process.exit(missed ? 1 : 0);
