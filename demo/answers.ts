/** What the backend refuses on purpose: a wrong password, an expired code, a missing right. */
export class Refusal extends Error {
  readonly status: number;
  readonly details: Record<string, unknown>;

  constructor(message: string, status = 400, details: Record<string, unknown> = {}) {
    super(message);
    this.status = status;
    this.details = details;
  }
}

/** A mistake of the app: refused, and noted among the problems that fail a journey. */
export class Problem extends Refusal {}

/** An answer that is not JSON. */
export class Media {
  readonly type: string;
  readonly content: string | Uint8Array;

  constructor(type: string, content: string | Uint8Array) {
    this.type = type;
    this.content = content;
  }
}

/** The backend's usual record around an answer. */
export const done = <T>(data?: T) => ({ status: true, data });
