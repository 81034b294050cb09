/** A page comes from no store. */
export async function askForReview(): Promise<boolean> {
  return false;
}
