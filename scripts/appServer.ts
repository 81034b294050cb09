/*
 * Puts the app and its demo workspace behind one origin and supplies the parts that are plugged
 * into that server. `serveFiles` and `passTo` are two handlers for the app's share of the
 * requests: one reads a built folder, the other asks a running bundler. `passSocketsTo` goes with
 * `passTo`, because Node reports an upgrade as an event of the server and not as an ordinary
 * request. Ports have to be settled before either of these two is made, which is what
 * `findFreePort` is for.
 */
import { once } from "node:events";
import { readFile } from "node:fs/promises";
import { createServer, request as forward, type Server } from "node:http";
import { connect } from "node:net";
import { extname, join, normalize } from "node:path";
import { CODE, PASSWORD } from "../demo/accounts.ts";
import { type Handler, type Place, serve } from "../demo/serve.ts";
import { createDemo, type Demo, type DemoOptions } from "../demo/server.ts";

export interface AppServer {
  url: string;
  demo: Demo;
  close(): Promise<void>;
}

/** The app and its demo workspace on one port, as a deployment's own origin would serve them. */
export async function startAppServer({
  demo: options,
  ...place
}: Place & { demo?: DemoOptions }): Promise<AppServer> {
  const demo = createDemo(options);
  const { origin, close } = await serve(demo, place);
  return { url: origin, demo, close };
}

/** The first port from this one on that nobody has taken. */
export async function findFreePort(port: number): Promise<number> {
  const probe = createServer().listen(port);
  try {
    await once(probe, "listening");
  } catch (error) {
    // Only a taken port leads on to the next one. Another failure, such as a port that needs more
    // rights, is thrown, since counting up would hide it.
    if ((error as NodeJS.ErrnoException).code !== "EADDRINUSE") throw error;
    console.log(`Port ${port} is taken, so the next one is tried.`);
    return findFreePort(port + 1);
  }
  // The probe held the port itself, so the caller can listen there only after the close has
  // finished.
  probe.close();
  await once(probe, "close");
  return port;
}

const TYPES: Record<string, string> = {
  ".css": "text/css",
  ".html": "text/html; charset=utf-8",
  ".ico": "image/x-icon",
  ".js": "text/javascript; charset=utf-8",
  ".json": "application/json",
  ".map": "application/json",
  ".png": "image/png",
  ".svg": "image/svg+xml",
  ".ttf": "font/ttf",
};

/** Files of a folder; an address without a file is a page of the app. */
export function serveFiles(folder: string): Handler {
  return async (request, response) => {
    const { pathname } = new URL(request.url ?? "/", "http://app");
    const name = normalize(decodeURIComponent(pathname));
    // The extension decides what is read: `/inbox` has none and gets index.html, while a missing
    // `/logo.png` is a 404. An extension that the table lacks counts as a page too.
    const type = TYPES[extname(name)];
    try {
      const file = await readFile(join(folder, type ? name : "index.html"));
      // A name with 32 hex digits in a row is taken to change with its content, so browsers may
      // keep it for a year. Anything else is asked for again each time.
      const isHashed = /[0-9a-f]{32}/.test(name);
      response.writeHead(200, {
        "Content-Type": type ?? TYPES[".html"],
        "Cache-Control": isHashed ? "public, max-age=31536000, immutable" : "no-cache",
      });
      response.end(file);
    } catch {
      response.writeHead(404).end("Not found");
    }
  };
}

/** Hands requests on to the bundler, which watches the sources. */
export function passTo(port: number): Handler {
  return (request, response) => {
    const { url, method, headers } = request;
    const passed = forward({ port, path: url, method, headers }, (answer) => {
      response.writeHead(answer.statusCode ?? 502, answer.headers);
      answer.pipe(response);
    });
    passed.on("error", () => response.writeHead(502).end("The bundler is not up yet"));
    request.pipe(passed);
  };
}

/** The same for its web sockets, which carry the changes. */
export function passSocketsTo(port: number) {
  return (server: Server) => {
    server.on("upgrade", (request, socket, head) => {
      if (request.url?.startsWith("/websocket/")) return;
      const bundler = connect(port, "localhost", () => {
        // `rawHeaders` alternates names and values, so an even index is followed by a colon and an
        // odd one by a line break: `["Host", "a"]` becomes `Host: a`.
        const headers = request.rawHeaders.reduce(
          (text, value, i) => text + value + (i % 2 ? "\r\n" : ": "),
          "",
        );
        bundler.write(`GET ${request.url} HTTP/1.1\r\n${headers}\r\n`);
        // These bytes came in together with the request's headers, so they must go out before the
        // pipes carry what follows.
        bundler.write(head);
        socket.pipe(bundler).pipe(socket);
      });
      // An error on one side takes the other down with it. Without a listener, an `error` event
      // would end the whole process.
      bundler.on("error", () => socket.destroy());
      socket.on("error", () => bundler.destroy());
    });
  };
}

export function announce(url: string): void {
  console.log(`
  Velmarion is up at ${url}

  Sign in as  ann@demo.test  (owner of the workspace)
              ben@demo.test  (agent)
              mia@demo.test  (agent with two-step verification)
              new@demo.test  (agent who must set a new password)
  Password    ${PASSWORD}
  Every code  ${CODE}
`);
}
