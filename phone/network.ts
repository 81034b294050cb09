import { request } from "node:http";
import { text } from "node:stream/consumers";

/** The phone's network, as far as the app's requests need it. */
async function fetchByNode(url: string, { method, headers, body, signal }: RequestInit) {
  const options = {
    method,
    headers: headers as Record<string, string>,
    signal: signal ?? undefined,
  };
  return new Promise((resolve, reject) => {
    request(url, options, async (answer) => {
      const status = answer.statusCode ?? 0;
      const content = await text(answer);
      resolve({ status, ok: status >= 200 && status < 300, text: async () => content });
    })
      .on("error", reject)
      .end(body);
  });
}

Object.assign(globalThis, { fetch: fetchByNode });
