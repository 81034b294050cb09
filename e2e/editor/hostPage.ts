import type { Page } from "@playwright/test";
import { buildSync } from "esbuild";
import { buildEditorPage } from "../../scripts/buildEditorPage.ts";
import type {
  RichTextEditorHandle,
  RichTextEditorProps,
} from "../../src/composer/richText/RichTextEditor.tsx";

/** What host.tsx puts on its window. */
export interface Host {
  /** Done when the page has spoken. */
  showEditor(props: RichTextEditorProps, isComposer: boolean): Promise<void>;
  editor: RichTextEditorHandle;
  showPage(html: string): void;
  pressedLinks: string[];
}

let script: string | undefined;

function buildHost() {
  buildEditorPage(process.cwd());
  return buildSync({
    entryPoints: ["e2e/editor/host.tsx"],
    bundle: true,
    minify: true,
    write: false,
    jsx: "automatic",
    alias: { "react-native": "react-native-web" },
    resolveExtensions: [".web.tsx", ".web.ts", ".tsx", ".ts", ".js"],
    define: { "process.env.NODE_ENV": '"production"', "process.env": "{}" },
  }).outputFiles[0]?.text;
}

export async function openHost(page: Page) {
  script ??= buildHost();
  await page.setContent(
    '<!doctype html><meta name="viewport" content="width=device-width"><body style="margin: 0">',
  );
  await page.addScriptTag({ content: script });
  return page.evaluateHandle(() => window as unknown as Host);
}
