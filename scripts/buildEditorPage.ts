import { createHash } from "node:crypto";
import { existsSync, readFileSync, renameSync, writeFileSync } from "node:fs";
import { join } from "node:path";
import { buildSync } from "esbuild";

export const PAGE_SOURCES = "src/composer/richText/page";
const OUTPUT = "src/composer/richText/pageTexts.js";
const SCRIPTS = ["safeguards", "customScript", "clipboardRules", "bridge"];
const ENGINE = { script: "quill.js", snow: "quill.snow.css", bubble: "quill.bubble.css" };

/**
 * Turns the scripts of the editor's page and the engine's files into texts that the app can import.
 * The configurations of the bundler and the test runners call it, so nobody has to.
 */
export function buildEditorPage(root: string): void {
  const bundle = (file: string) =>
    buildSync({
      absWorkingDir: root,
      entryPoints: [`${PAGE_SOURCES}/${file}`],
      bundle: true,
      minify: true,
      globalName: "script",
      loader: { ".woff2": "dataurl" },
      // Web views are as old as their phones.
      target: ["chrome90", "safari15"],
      write: false,
    }).outputFiles[0]?.text;

  const engineFile = (name: string) => {
    const file = readFileSync(join(root, "node_modules/quill/dist", name));
    return {
      name,
      text: file.toString().replace(/^\/[/*]# sourceMappingURL=.*/m, ""),
      integrity: `sha384-${createHash("sha384").update(file).digest("base64")}`,
    };
  };

  const texts = {
    engine: Object.fromEntries(
      Object.entries(ENGINE).map(([key, name]) => [key, engineFile(name)]),
    ),
    scripts: Object.fromEntries(
      SCRIPTS.map((name) => [name, `(() => {${bundle(`${name}.ts`)}return script?.default})()`]),
    ),
    productCss: bundle("product.css"),
  };
  const module = Object.entries(texts)
    .map(([name, value]) => `export const ${name} = ${JSON.stringify(value)};\n`)
    .join("");

  const output = join(root, OUTPUT);
  if (existsSync(output) && readFileSync(output, "utf8") === module) return;
  // In one step: another process may be reading it.
  writeFileSync(`${output}.${process.pid}`, module);
  renameSync(`${output}.${process.pid}`, output);
}

/** Under the name that vitest calls before its tests. */
export const setup = () => buildEditorPage(process.cwd());
