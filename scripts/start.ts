import { LIVELY } from "../demo/customerSide.ts";
import { announce, findFreePort, serveFiles, startAppServer } from "./appServer.ts";
import { buildWeb } from "./buildWeb.ts";

const port = await findFreePort(Number(process.env.PORT ?? 8080));
const { url } = await startAppServer({ port, app: serveFiles(buildWeb()), demo: { pace: LIVELY } });
announce(url);
