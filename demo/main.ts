/*
 * Starts the demo from the command line, with one HTTP server for both requests and live events. A
 * request that demo.handle does not take gets a 404.
 */
import { createServer } from "node:http";
import { parseArgs } from "node:util";
import { CODE } from "./accounts.ts";
import { LIVELY } from "./customerSide.ts";
import { createDemo } from "./server.ts";

const { values } = parseArgs({
  options: {
    port: { type: "string", default: "9200" },
    conversations: { type: "string" },
    "token-lifetime": { type: "string" },
  },
});
/**
 * An option left out stays undefined instead of becoming NaN, so createDemo can tell that it was
 * not given.
 */
const number = (text?: string) => (text === undefined ? undefined : Number(text));

const demo = createDemo({
  pace: LIVELY,
  conversations: number(values.conversations),
  tokenLifetime: number(values["token-lifetime"]),
});
const server = createServer(async (request, response) => {
  if (!(await demo.handle(request, response))) response.writeHead(404).end();
});
demo.attachSockets(server);
server.listen(Number(values.port), () =>
  console.log(`The demo answers on port ${values.port}; every code is ${CODE}`),
);
