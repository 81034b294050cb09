import { readdirSync, readFileSync } from "node:fs";
import type { Page } from "@playwright/test";

const BUNDLES = "dist/_expo/static/js/web";

/** A module of the bundle, with its path in the repository and its text as it was written. */
export interface Module {
  id: number;
  path: string;
  text: string;
}

interface SourceMap {
  sections: { offset: { line: number }; map: { sources: string[]; sourcesContent?: string[] } }[];
}

/** The bundle knows its modules by number alone; its source map has a section for each. */
export function bundledModules(): Module[] {
  const bundle = `${BUNDLES}/${readdirSync(BUNDLES).find((name) => /^index-\w+\.js$/.test(name))}`;
  const lines = readFileSync(bundle, "utf8").split("\n");
  const { sections }: SourceMap = JSON.parse(readFileSync(`${bundle}.map`, "utf8"));
  return sections.flatMap(({ offset, map }, place) => {
    const code = lines.slice(offset.line, sections[place + 1]?.offset.line).join("\n");
    const id = code.match(/\},(\d+),\[[\d,a-z]*\]\);$/m)?.[1];
    const path = map.sources[0]?.replace(/^\//, "");
    return id && path ? [{ id: Number(id), path, text: map.sourcesContent?.[0] ?? "" }] : [];
  });
}

type Factory = (...args: unknown[]) => void;
type Define = (factory: Factory, id: number, dependencies: unknown) => void;

/** At the page's next start, notes each module that runs until a text is there. Gives what reads the notes. */
export async function watchModules(page: Page, until: string): Promise<() => Promise<Module[]>> {
  await page.addInitScript((text) => {
    let isOver = false;
    const evaluatedModules: number[] = [];
    let define: Define;
    const noting: Define = (factory, id, dependencies) => {
      const evaluate: Factory = (...args) => {
        isOver ||= document.body.textContent.includes(text);
        if (!isOver) evaluatedModules.push(id);
        factory(...args);
      };
      define(evaluate, id, dependencies);
    };
    Object.defineProperties(window, {
      evaluatedModules: { value: evaluatedModules },
      // Metro's name for the function that every module is handed to.
      __d: { get: () => noting, set: (metros) => (define = metros) },
    });
  }, until);
  return async () => {
    const ids = new Set(await page.evaluate<number[]>("evaluatedModules"));
    return bundledModules().filter(({ id }) => ids.has(id));
  };
}
