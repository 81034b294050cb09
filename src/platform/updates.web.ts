export async function restartApp(): Promise<void> {
  location.reload();
}
