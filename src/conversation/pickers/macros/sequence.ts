import type { MacroRecord } from "@/foundation/records/macro";

export const DELAY_UNITS = [
  { value: "hour", label: "Hour(s)" },
  { value: "day", label: "Day(s)" },
  { value: "week", label: "Week(s)" },
] as const;

/** How long a step waits for the customer's reply. */
export interface Delay {
  /** As the agent has typed it. */
  value: string;
  unit: (typeof DELAY_UNITS)[number]["value"];
}

/** Those that the agent has changed, by the place of their step. */
export type Delays = Record<number, Delay>;

const DEFAULT_DELAY: Delay = { value: "1", unit: "day" };

export const delayAt = (delays: Delays, place: number): Delay => delays[place] ?? DEFAULT_DELAY;

export const isMultiStep = ({ replies }: MacroRecord): boolean => (replies?.length ?? 0) > 1;

/** The copy of a macro that enrols a customer. Its tokens are left for the service to fill. */
export function prepareSequence(macro: MacroRecord, delays: Delays): MacroRecord {
  const replies = macro.replies?.map((reply, place) => {
    if (place === 0) return reply;
    const { attachments: _, ...later } = reply;
    const { value, unit } = delayAt(delays, place);
    return { ...later, sendAt: { suffix: `${unit.toUpperCase()}S`, value } };
  });
  return { ...macro, name: (macro.name ?? "").trim(), value: replies?.[0]?.value, replies };
}
