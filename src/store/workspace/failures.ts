export function errorText(failure: unknown): string {
  const isRecord = failure instanceof Object && "message" in failure;
  return String(isRecord ? failure.message : failure);
}
