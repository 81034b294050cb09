import { setStringAsync } from "expo-clipboard";

/** Fails where the text has not reached the clipboard. */
export async function copyText(text: string): Promise<void> {
  if (!(await setStringAsync(text))) throw new Error("The clipboard has refused the text");
}
