import type { ServerResponse } from "node:http";
import { setImmediate as nextTurn, setTimeout as wait } from "node:timers/promises";
import { createRandom } from "../data/random.ts";
import type { Fault } from "../traffic.ts";

/** One object of an answer that grows while it is written. */
export interface StreamedEvent {
  event_type: string;
  state: string;
  data?: unknown;
  [field: string]: unknown;
}

const FAILED: StreamedEvent = { event_type: "error", state: "fatal" };

const textOf = (event: StreamedEvent) => Buffer.from(`data: ${JSON.stringify(event)}\n\n`);

interface Writing {
  /** Milliseconds between two chunks. */
  pause?: number;
  fault: Fault;
  isDown: () => boolean;
}

/** An answer that is written over time, in chunks that end anywhere: also within a letter. */
export class StreamedEvents {
  private readonly events: StreamedEvent[];

  constructor(events: StreamedEvent[]) {
    this.events = events;
  }

  /** False when the connection broke, or the app has turned away. */
  async write(response: ServerResponse, { pause, fault, isDown }: Writing): Promise<boolean> {
    const { bytes, trouble } = this.prepare(fault);
    response.writeHead(200, { "content-type": "text/event-stream", "cache-control": "no-store" });
    response.flushHeaders();
    const left = new Promise<void>((resolve) => response.once("close", resolve));
    let written = 0;
    for (const end of borders(bytes, trouble)) {
      if (written === trouble) {
        await Promise.race([left, Promise.all([fault.until, fault.delay && wait(fault.delay)])]);
        if (fault.drop) response.destroy();
      }
      if (isDown()) response.destroy();
      if (response.destroyed) return false;
      response.write(bytes.subarray(written, end));
      written = end;
      await (pause ? wait(pause) : nextTurn());
    }
    if (isDown()) response.destroy();
    if (response.destroyed) return false;
    response.end();
    return true;
  }

  /** What is written in all, and after how many bytes of it trouble comes. */
  private prepare({ after, ends }: Fault): { bytes: Buffer; trouble?: number } {
    const whole = this.events.map(textOf);
    const length = Buffer.concat(whole).length;
    if (after === undefined) return { bytes: Buffer.concat(whole) };
    const trouble = Math.min(Math.floor(after < 1 ? after * length : after), length - 1);
    if (!ends) return { bytes: Buffer.concat(whole), trouble };
    // An end that is meant comes between two objects.
    let size = 0;
    const told = whole.filter((text) => {
      size += text.length;
      return size - text.length < trouble;
    });
    return { bytes: Buffer.concat(ends === "error" ? [...told, textOf(FAILED)] : told) };
  }
}

/** Where each chunk ends: some hold a few bytes, some several objects, some half a letter. */
function borders(bytes: Buffer, trouble = bytes.length): number[] {
  const { length } = bytes;
  const random = createRandom(length);
  const ends = new Set([length, trouble]);
  for (let at = 0; at < length; at += 1 + random.below(random.chance(0.5) ? 20 : 400)) {
    if (at) ends.add(at);
  }
  const FIRST_OF_SEVERAL = 0xc0;
  bytes.forEach((byte, at) => {
    if (byte >= FIRST_OF_SEVERAL && random.chance(0.5)) ends.add(at + 1);
  });
  return [...ends].sort((a, b) => a - b);
}

/** A text as it is written, a few words at a time. */
export function pieces(event_type: string, text: string): StreamedEvent[] {
  const words = text.match(/\s*(?:\S+\s?){1,3}/g) ?? [];
  return [
    ...words.map((data) => ({ event_type, state: "streaming", data })),
    { event_type, state: "complete", data: "" },
  ];
}
