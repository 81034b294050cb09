// scripts/buildEditorPage.ts writes these into pageTexts.js, which is not committed.

/** A file of the engine, with the digest that a linked copy must have. */
export interface EngineFile {
  name: string;
  text: string;
  integrity: string;
}

export const engine: Record<"script" | "snow" | "bubble", EngineFile>;

/** Each is an expression that runs the file of that name in ./page and gives its default export. */
export const scripts: Record<"safeguards" | "customScript" | "clipboardRules" | "bridge", string>;

export const productCss: string;
