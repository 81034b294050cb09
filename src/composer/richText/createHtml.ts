import { cleanHtml, escapeHtml } from "@/foundation/html/cleanHtml";
import { setting } from "@/foundation/settings";
import { editor_css, getFontName, type PageLook, styleElement } from "./editorCss";
import { type EngineFile, engine, scripts } from "./pageTexts";

export interface PageOptions extends PageLook {
  label: string;
  initialHtml: string;
  placeholder: string;
  theme: string;
  libraries: "local" | "cdn";
  customStyles?: string[];
  /** This and the next three are script text. */
  toolbar: string;
  clipboard?: string;
  keyboard?: string;
  customScript?: string;
}

/** Nothing in the script can end the element, or keep it from ending. */
function scriptElement(script: string): string {
  return `<script>${script.replace(/<(?=\/script|!--)/gi, "\\x3C")}</script>`;
}

/** A quarter of a megabyte to search through: once, not at each opening. */
let engineScript: string | undefined;

function engineElements({ libraries, theme }: PageOptions) {
  const styles = theme === "bubble" ? engine.bubble : engine.snow;
  const site = setting("EXPO_PUBLIC_EDITOR_ENGINE_URL");
  if (libraries !== "cdn" || !site) {
    engineScript ??= scriptElement(engine.script.text);
    return { styles: styleElement(styles.text), script: engineScript };
  }
  const from = ({ name, integrity }: EngineFile) =>
    `"${escapeHtml(site + name)}" integrity="${integrity}" crossorigin="anonymous"`;
  return {
    styles: `<link rel="stylesheet" href=${from(styles)}>`,
    script: `<script src=${from(engine.script)}></script>`,
  };
}

/** Outside of lists the tab key leads on, or nobody would get out of the editor without a mouse. */
const NO_TABS = "{ bindings: { tab: null } }";

function create_editor({
  fonts = [],
  toolbar,
  clipboard,
  keyboard = NO_TABS,
  ...options
}: PageOptions) {
  const quoted = JSON.stringify;
  const allowFonts = `{
    const Font = Quill.import("formats/font");
    Font.whitelist = ${quoted(fonts.map(({ name }) => getFontName(name)))};
    Quill.register(Font, true);
  }`;
  const modules = Object.entries({ toolbar, clipboard, keyboard })
    .filter(([, script]) => script)
    .map(([name, script]) => `${name}: ${script}`);
  return scriptElement(`
    ${scripts.safeguards};
    ${fonts.length ? allowFonts : ""}
    ${options.customScript ?? ""}
    ;var quill = new Quill(${quoted(`#${options.editorId}`)}, {
      modules: { ${modules.join(", ")} },
      placeholder: ${quoted(options.placeholder)},
      theme: ${quoted(options.theme)},
    });`);
}

/** Whoever taps before there is an editor gets the keyboard as soon as there is one. */
const EARLY_TAP = `addEventListener("pointerdown", () => { window.wasTapped = true }, { once: true })`;

/** The whole page of an editor as one text. */
export function createHtml(options: PageOptions): string {
  const { styles, script } = engineElements(options);
  const customStyles = (options.customStyles ?? []).map((css) =>
    /^\s*<style>/i.test(css) ? css : styleElement(css),
  );
  return `<!DOCTYPE html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, minimum-scale=1, maximum-scale=1">
<title>${escapeHtml(options.label)}</title>
${scriptElement(EARLY_TAP)}
${styles}
${editor_css(options)}
${customStyles.join("\n")}
</head>
<body>
<div id="${escapeHtml(options.containerId)}">
<div id="${escapeHtml(options.editorId)}" class="vm-velmarion-theme editor-textarea">${cleanHtml(options.initialHtml)}</div>
</div>
${script}
${create_editor(options)}
${scriptElement(scripts.bridge)}
</body>
</html>`;
}
