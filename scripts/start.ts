/*
 * Builds the web app, serves it with a demo behind it on a port looked for from PORT or 8080, and
 * announces the address.
 */
import { parseArgs } from "node:util";
import { LIVELY } from "../demo/customerSide.ts";
import { announce, findFreePort, serveFiles, startAppServer } from "./appServer.ts";
import { buildWeb } from "./buildWeb.ts";

const { values } = parseArgs({
  options: { conversations: { type: "string" }, "token-lifetime": { type: "string" } },
});
/**
 * An option left out stays undefined; Number(undefined) would give NaN.
 */
const number = (text?: string) => (text === undefined ? undefined : Number(text));

const { url } = await startAppServer({
  port: await findFreePort(Number(process.env.PORT ?? 8080)),
  app: serveFiles(buildWeb()),
  demo: {
    pace: LIVELY,
    conversations: number(values.conversations),
    tokenLifetime: number(values["token-lifetime"]),
  },
});
announce(url);
