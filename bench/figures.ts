/** One row of the bench's table. */
export type Report = (what: string, measured: string, atMost: string, from?: string) => void;

export const median = (values: number[]) => values.sort((a, b) => a - b)[values.length >> 1] ?? 0;

export const number = (value: number, digits = 0) => value.toFixed(digits);
