export function errorText(failure: unknown): string {
  const isRecord = failure instanceof Object && "message" in failure;
  return String(isRecord ? failure.message : failure);
}

/** A list that a service answers with; an empty body is an empty one. A refusal may come with success too. */
export function listIn<Item>(body: Item[] | undefined): Item[] {
  if (!body) return [];
  if (!Array.isArray(body)) throw new Error("The service has sent no list");
  return body;
}
