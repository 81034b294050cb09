import { createServer, type IncomingMessage, type Server, type ServerResponse } from "node:http";
import type { AddressInfo } from "node:net";
import type { Demo } from "./server.ts";

export type Handler = (request: IncomingMessage, response: ServerResponse) => void;

export interface Place {
  /** A free one, unless told otherwise. */
  port?: number;
  /** Gets what is not the backend's. */
  app?: Handler;
  onUpgrade?: (server: Server) => void;
}

/** Puts a demo workspace, and the app if it is given one, on a port. */
export async function serve(demo: Demo, { port = 0, app, onUpgrade }: Place = {}) {
  const server = createServer(async (request, response) => {
    if (!(await demo.handle(request, response))) app?.(request, response);
  });
  demo.attachSockets(server);
  onUpgrade?.(server);
  await new Promise<void>((resolve, reject) => {
    server.once("error", reject);
    server.listen(port, resolve);
  });
  return {
    server,
    origin: `http://localhost:${(server.address() as AddressInfo).port}`,
    async close() {
      demo.close();
      server.closeAllConnections();
      await new Promise((resolve) => server.close(resolve));
    },
  };
}
