// Runs on any Node.js from 20 on, with nothing installed: brings the packages, among them the
// Node.js that the tools need, and then starts scripts/<name>.ts with that.
import { spawnSync } from "node:child_process";
import { existsSync, statSync } from "node:fs";
import { fileURLToPath } from "node:url";

const root = fileURLToPath(new URL("..", import.meta.url));
process.chdir(root);

const installed = "node_modules/.package-lock.json";
const isCurrent =
  existsSync(installed) && statSync(installed).mtimeMs >= statSync("package-lock.json").mtimeMs;
if (!isCurrent) {
  console.log("Installing the packages …");
  run("npm", ["ci", "--no-audit", "--no-fund", "--loglevel=error"]);
}

const [name, ...options] = process.argv.slice(2);
run(
  "node_modules/.bin/node",
  ["--disable-warning=MODULE_TYPELESS_PACKAGE_JSON", `scripts/${name}.ts`, ...options],
  {
    ...process.env,
    PATH: `${root}node_modules/.bin:${process.env.PATH}`,
    EXPO_OFFLINE: "1",
    EXPO_NO_TELEMETRY: "1",
  },
);

function run(command, args, env = process.env) {
  const { status, error } = spawnSync(command, args, { stdio: "inherit", env });
  if (error) console.error(error.message);
  if (status !== 0) process.exit(status ?? 1);
}
