import { spawn } from "node:child_process";
import { watch } from "node:fs";
import { LIVELY } from "../demo/customerSide.ts";
import { announce, findFreePort, passSocketsTo, passTo, startAppServer } from "./appServer.ts";
import { buildEditorPage, PAGE_SOURCES } from "./buildEditorPage.ts";

const port = await findFreePort(Number(process.env.PORT ?? 8080));
const bundlerPort = await findFreePort(port + 1);

const bundler = spawn("expo", ["start", "--web", "--port", String(bundlerPort)], {
  stdio: ["ignore", "pipe", "inherit"],
  env: { ...process.env, BROWSER: "none", FORCE_COLOR: "1" },
});
bundler.on("exit", (code) => process.exit(code ?? 1));
process.on("exit", () => bundler.kill());
for (const signal of ["SIGINT", "SIGTERM"]) process.on(signal, () => process.exit());

// The bundler sees these files only as the texts that are made of them.
watch(PAGE_SOURCES, () => {
  try {
    buildEditorPage(process.cwd());
  } catch {
    // The mistake has been printed, and the next save tries again.
  }
});

const { url } = await startAppServer({
  port,
  app: passTo(bundlerPort),
  demo: { pace: LIVELY },
  onUpgrade: passSocketsTo(bundlerPort),
});
// The bundler names an address of its own, where no workspace is, so this one comes last.
bundler.stdout.on("data", (text: Buffer) => {
  process.stdout.write(text);
  if (text.includes("Logs for your project")) announce(url);
});
