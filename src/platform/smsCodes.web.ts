/** A browser reads no SMS; where it can, it offers the code to the field by itself. */
export function listenForSmsCodes(_digits: number, _onCode: (code: string) => void): () => void {
  return () => {};
}
