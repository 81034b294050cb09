import { LIVELY } from "../demo/customerSide.ts";
import { announce, serveFiles, startAppServer } from "./appServer.ts";
import { buildWeb } from "./buildWeb.ts";

const port = Number(process.env.PORT ?? 8080);
const { url } = await startAppServer({ port, app: serveFiles(buildWeb()), demo: { pace: LIVELY } });
announce(url);
