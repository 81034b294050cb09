import type { PageViewSettings } from "@/platform/pageViewTypes";
import { scripts } from "./pageTexts";

/** Tokens, mentions, links and paragraphs, and the functions behind `changeBg` and `setFull`. */
export const customScriptForEditor = scripts.customScript;

/** What pasted HTML becomes. It needs the element kinds of `customScriptForEditor`. */
export const editorClipboard = scripts.clipboardRules;

export const customStylesRichTextEditor = ["body { font-size: large; }"];

export const editorPageViewProps: PageViewSettings = { androidLayerType: "hardware" };
