import { File } from "expo-file-system";
import { Platform } from "react-native";

/** A file on the device, as the pickers give it. */
export interface DeviceFile {
  /** "file://…", "content://…" or "data:…" */
  uri: string;
  name: string;
  type: string;
  /** Bytes. */
  size?: number;
}

export interface Upload {
  url: string;
  /** The text parts, which come first. */
  texts?: Record<string, string>;
  /** The name of the file's part. */
  part: string;
  file: DeviceFile;
  signal?: AbortSignal;
}

/** A large file may take as long as it likes, but not stand still for longer than this. */
const STALL_MS = 30_000;

/** What gives each running upload its time anew. The phones send a few at once and let the rest wait. */
const running = new Set<() => void>();

/**
 * Sends a file as a multipart request and gives the answer's text. Only this old interface reads the
 * file from its address on the device, piece by piece; the app's `fetch` refuses such parts.
 */
export function uploadFile({ url, texts = {}, part, file, signal }: Upload): Promise<string> {
  return new Promise((resolve, reject) => {
    if (signal?.aborted) throw new Error("Upload cancelled");
    // The system empties the caches as it likes, and iOS never ends a request whose file it cannot read.
    if (Platform.OS === "ios" && file.uri.startsWith("file:") && !new File(file.uri).exists) {
      throw new Error("The file is no longer on this phone");
    }
    const form = new FormData();
    for (const [name, text] of Object.entries(texts)) form.append(name, text);
    const { uri, name, type } = file;
    // The platform's own kind of part, which the browser's types don't know.
    form.append(part, { uri, name, type } as unknown as Blob);

    const request = new XMLHttpRequest();
    const cancel = () => request.abort();
    signal?.addEventListener("abort", cancel);
    let timer = setTimeout(cancel, STALL_MS);
    const renew = () => {
      clearTimeout(timer);
      timer = setTimeout(cancel, STALL_MS);
    };
    running.add(renew);
    request.upload.onprogress = () => {
      for (const renewOne of running) renewOne();
    };
    request.onload = () => {
      if (request.status >= 200 && request.status < 300) resolve(request.responseText);
    };
    // Ends every request; after a success this changes nothing any more.
    request.onloadend = () => {
      clearTimeout(timer);
      running.delete(renew);
      signal?.removeEventListener("abort", cancel);
      const { status } = request;
      const reason = status ? `Request failed with status code ${status}` : "Network Error";
      reject(new Error(signal?.aborted ? "Upload cancelled" : reason));
    };
    request.open("POST", url);
    request.send(form);
  });
}
