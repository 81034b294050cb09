import { createServer } from "node:http";
import type { AddressInfo } from "node:net";
import type { createDemo } from "./server.ts";

/** For tests: serves a demo workspace on a free port. */
export async function serve(demo: ReturnType<typeof createDemo>) {
  const server = createServer((request, response) => {
    demo.handle(request, response);
  });
  demo.attachSockets(server);
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const { port } = server.address() as AddressInfo;
  return {
    origin: `http://localhost:${port}`,
    close() {
      demo.close();
      server.closeAllConnections();
      server.close();
    },
  };
}
