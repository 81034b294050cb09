import type { IncomingMessage, ServerResponse } from "node:http";
import { buffer } from "node:stream/consumers";
import { Media } from "./answers.ts";

export interface Answer {
  status: number;
  body: unknown;
}

/**
 * The body as a record of its fields: JSON, or the parts of an upload. What cannot be read is
 * empty; whoever needs a field will miss it.
 */
export async function readBody(request: IncomingMessage): Promise<Record<string, unknown>> {
  const type = request.headers["content-type"] ?? "";
  try {
    const bytes = await buffer(request);
    if (!type.startsWith("multipart/form-data")) return JSON.parse(bytes.toString() || "{}");
    const upload = new Response(new Blob([bytes]), { headers: { "content-type": type } });
    // React Native's types stand before Node's and do not know that a form is a list of parts.
    const parts = (await upload.formData()) as unknown as Iterable<[string, unknown]>;
    return Object.fromEntries(parts);
  } catch {
    return {};
  }
}

export function send(response: ServerResponse, { status, body }: Answer): void {
  const isFile = body instanceof Media;
  const file = isFile ? body : new Media("application/json", write(body, response.req));
  const caching = isFile ? "max-age=3600" : "no-store";
  const headers = { "content-type": file.type, "cache-control": caching };
  const range = isFile && /^bytes=(\d+)-(\d*)$/.exec(response.req.headers.range ?? "");
  if (!range) {
    response.writeHead(status, headers).end(file.content);
    return;
  }
  // A player seeks only in a file of which it can ask for a part.
  const whole = Buffer.from(file.content);
  const start = Number(range[1]);
  const part = whole.subarray(start, range[2] ? Number(range[2]) + 1 : undefined);
  const place = part.length ? `${start}-${start + part.length - 1}` : "*";
  response.writeHead(part.length ? 206 : 416, {
    ...headers,
    "content-length": part.length,
    "content-range": `bytes ${place}/${whole.length}`,
  });
  response.end(part);
}

/** A phone has no origin that the path of a picture could begin at: records name the whole address. */
function write(body: unknown, { headers }: IncomingMessage): string {
  const isPath = (value: unknown) => typeof value === "string" && value.startsWith("/bucket/");
  return JSON.stringify(body ?? null, (_, value) =>
    isPath(value) ? `http://${headers.host}${value}` : value,
  );
}

/** Sends the head of an answer and cuts: a browser that has not had a byte repeats the request. */
export function breakOff(response: ServerResponse): void {
  response.writeHead(200, { "content-type": "application/json", "cache-control": "no-store" });
  response.flushHeaders();
  response.socket?.end();
}
