import type { PageViewSettings } from "@/platform/pageViewTypes";
import { scripts } from "./pageTexts";

/** Tokens, mentions, links and paragraphs, and the functions behind `changeBg` and `setFull`. */
export const customScriptForEditor = scripts.customScript;

/** In addition, for a text that keeps all its sizes and typefaces. The engine knows three of each. */
export const customScriptForAnyType = `${customScriptForEditor};
  for (const name of ["size", "font"]) {
    const format = Quill.import("attributors/style/" + name);
    format.whitelist = undefined;
    Quill.register(format, true);
  }`;

/** What pasted HTML becomes. It needs the element kinds of `customScriptForEditor`. */
export const editorClipboard = scripts.clipboardRules;

export const customStylesRichTextEditor = ["body { font-size: large; }"];

export const editorPageViewProps: PageViewSettings = { androidLayerType: "hardware" };
