import type { Upload } from "./upload";

/** `fetch` tells nothing of an upload's progress, so a file gets the time that a slow line needs. */
const timeFor = ({ size }: Blob) => 30_000 + size / 20;

/** In the browser a file's address leads to a blob that the page holds. */
export async function uploadFile({ url, texts = {}, part, file, signal }: Upload): Promise<string> {
  const late = new AbortController();
  let timer: ReturnType<typeof setTimeout> | undefined;
  try {
    const content = await (await fetch(file.uri, { signal })).blob();
    const form = new FormData();
    for (const [name, text] of Object.entries(texts)) form.append(name, text);
    form.append(part, new File([content], file.name, { type: file.type }));

    timer = setTimeout(() => late.abort(new Error("Network Error")), timeFor(content));
    const either = AbortSignal.any(signal ? [signal, late.signal] : [late.signal]);
    const answer = await fetch(url, { method: "POST", body: form, signal: either });
    if (!answer.ok) throw new Error(`Request failed with status code ${answer.status}`);
    return await answer.text();
  } catch (failure) {
    throw signal?.aborted ? new Error("Upload cancelled") : failure;
  } finally {
    clearTimeout(timer);
  }
}
