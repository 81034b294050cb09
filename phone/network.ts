import { request } from "node:http";
import { Readable } from "node:stream";
import { text } from "node:stream/consumers";

/**
 * The phone's network, as far as the app's requests need it. Nothing breaks off a request: while a screen
 * is compiled for the first time, all stands still, and the app would take that for a silent service.
 */
async function fetchByNode(url: string, { method, headers, body }: RequestInit) {
  const options = { method, headers: headers as Record<string, string> };
  return new Promise((resolve, reject) => {
    request(url, options, (answer) => {
      const status = answer.statusCode ?? 0;
      resolve({
        status,
        ok: status >= 200 && status < 300,
        text: () => text(answer),
        /** Arrives as the service writes it. */
        get body() {
          return Readable.toWeb(answer);
        },
      });
    })
      .on("error", reject)
      .end(body);
  });
}

Object.assign(globalThis, { fetch: fetchByNode });
