/** Some services answer with success and name what went wrong in the body. */
export function withoutErrors<Answer>(answer: Answer): Answer {
  const errors = answer instanceof Object && "errors" in answer ? answer.errors : undefined;
  if (Array.isArray(errors) && errors.length > 0) throw errors[0];
  return answer;
}

export function errorText(failure: unknown): string {
  const isRecord = failure instanceof Object && "message" in failure;
  return String(isRecord ? failure.message : failure);
}
