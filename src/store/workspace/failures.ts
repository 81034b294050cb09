export function errorText(failure: unknown): string {
  const isRecord = failure instanceof Object && "message" in failure;
  return String(isRecord ? failure.message : failure);
}

/**
 * The records of a list that a service answers with; an empty body is an empty one. What else comes with
 * success is a failure: a screen that takes it for a list cannot be drawn.
 */
export function listIn<Item extends object>(body: Item[] | null | undefined): Item[] {
  if (!body) return [];
  if (!Array.isArray(body)) throw new Error("The service has sent no list");
  return body.filter((item) => item instanceof Object);
}
