import type { Upload } from "./upload";

/** In the browser a file's address leads to a blob that the page holds. */
export async function uploadFile({ url, texts = {}, part, file, signal }: Upload): Promise<string> {
  try {
    const content = await (await fetch(file.uri, { signal })).blob();
    const form = new FormData();
    for (const [name, text] of Object.entries(texts)) form.append(name, text);
    form.append(part, new File([content], file.name, { type: file.type }));

    const answer = await fetch(url, { method: "POST", body: form, signal });
    if (!answer.ok) throw new Error(`Request failed with status code ${answer.status}`);
    return await answer.text();
  } catch (failure) {
    throw signal?.aborted ? new Error("Upload cancelled") : failure;
  }
}
