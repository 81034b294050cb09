export interface Figure {
  what: string;
  measured: number;
  /** The most that three whole runs have measured on an unchanged app. */
  worst: number;
  unit?: string;
  /** What the figure was worked out from. */
  from?: string;
}

export type Report = (figure: Figure) => void;

export const median = (values: number[]) =>
  values.toSorted((a, b) => a - b)[values.length >> 1] ?? 0;

export const number = (value: number, digits = 0) => value.toFixed(digits);

export interface Pair {
  app: number;
  bare: number;
}

/** The middle of the ratios, and what both sides took in the middle. */
export function ratio(pairs: Pair[], digits = 0): Pick<Figure, "measured" | "from"> {
  const side = (name: keyof Pair) => number(median(pairs.map((one) => one[name])), digits);
  return {
    measured: median(pairs.map(({ app, bare }) => app / bare)),
    from: `${side("app")} and ${side("bare")} ms`,
  };
}

/** Takes both sides in turn: a machine is slower at some moments than others. */
export async function inTurn(
  times: number,
  app: () => Promise<number>,
  bare: () => Promise<number>,
): Promise<Pair[]> {
  const pairs: Pair[] = [];
  for (let i = 0; i < times; i++) pairs.push({ app: await app(), bare: await bare() });
  return pairs;
}
