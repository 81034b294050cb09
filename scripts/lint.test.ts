/*
 * Checks the project's own lint rules by running the real Biome on small files in a temporary copy
 * of its configuration. Each row of the two tables becomes one file with one line of code, and the
 * linter's output tells whether a plugin objected. The tests must start in the project's root,
 * since the configuration and the binary are found relative to it.
 */
import { spawnSync } from "node:child_process";
import { cpSync, mkdirSync, mkdtempSync, rmSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { dirname, join, resolve } from "node:path";
import { afterAll, expect, test } from "vitest";

const home = mkdtempSync(join(tmpdir(), "velmarion-lint-"));
// Many keep their clones in a folder that is called like our own.
const project = join(home, "src", "velmarion");
for (const name of ["biome.json", ".gitignore", "lint"]) {
  cpSync(name, join(project, name), { recursive: true });
}
afterAll(() => rmSync(home, { recursive: true }));

/** Whether one of our own rules refuses the code, were it to stand in that file of `src`. */
function isRefused(file: string, code: string): boolean {
  // `join` resolves the dots, so `../bench/a.ts` lands beside `src` and shows how a rule treats
  // code outside it.
  const path = join(project, "src", file);
  mkdirSync(dirname(path), { recursive: true });
  writeFileSync(path, code);
  const { stdout } = spawnSync(
    resolve("node_modules/.bin/biome"),
    ["lint", "--reporter=github", path],
    { cwd: project, encoding: "utf8" },
  );
  // Findings of Biome's built-in rules do not count, so a snippet may break those without changing
  // the result.
  return stdout.includes("title=plugin");
}

// Imports are judged by where they lead, however they are written. `../views/b` from `store/live`
// stays within `store` and passes, while `../../customer/b` from `commerce/orders` leaves its area
// and is refused.
test.each([
  ["composer/a.ts", "@/conversation/b", true],
  ["composer/a.ts", "../conversation/b", true],
  ["commerce/orders/a.ts", "@/customer/b", true],
  ["commerce/orders/a.ts", "../../customer/b", true],
  ["inbox/a.ts", "@/views/b", true],
  ["store/a.ts", "@/testing/b", true],
  ["store/a.ts", "../../demo/server", true],
  ["store/a.test.ts", "@/testing/b", false],
  ["../bench/a.ts", "@/store/b", false],
  ["store/live/a.ts", "../views/b", false],
  ["customer/a.ts", "@/commerce/b", false],
])("%s imports %s: refused is %s", (file, path, expected) => {
  expect(isRefused(file, `import "${path}";`)).toBe(expected);
});

// The refused patterns repeat a match-anything part lazily. An escaped dot, a greedy `.*` and a
// class like `[^>]` pass, and so does `.*?` in a string that is no pattern. Tests, scripts and the
// editor's page are exempt.
test.each([
  ["inbox/a.ts", "rows.toSorted(byTime)", true],
  ["inbox/a.tsx", "chat.tags?.toSorted()", true],
  ["inbox/a.ts", "Array.fromAsync(pages)", true],
  ["inbox/a.ts", "new RegExp(RegExp.escape(word))", true],
  ["inbox/a.ts", "/<!--.*?-->/", true],
  ["inbox/a.ts", String.raw`/<!--[\s\S]+?-->/g`, true],
  ["inbox/a.ts", "/a[^]{2,}?b/", true],
  ["inbox/a.ts", String.raw`new RegExp("a[\\s\\S]*?" + end, "g")`, true],
  ["inbox/a.ts", String.raw`/a\.*?b.*c.?[^>]*?/`, false],
  ["inbox/a.ts", '[...rows].sort(byTime).join(".*?")', false],
  ["inbox/a.test.ts", "rows.toSorted()", false],
  ["../scripts/a.ts", "rows.toSorted()", false],
  ["composer/richText/page/a.ts", "/a.*?b/", false],
])("%s holds %s: refused is %s", (file, code, expected) => {
  expect(isRefused(file, `export const a = ${code};`)).toBe(expected);
});
