import { productCss } from "./pageTexts";

export interface CustomFont {
  name: string;
  /** A style sheet that makes the font available. */
  css: string;
}

export interface PageLook {
  editorId: string;
  containerId: string;
  autoSize?: boolean;
  color?: string;
  backgroundColor?: string;
  placeholderColor?: string;
  fonts?: CustomFont[];
}

/** A font's name as classes and formats carry it. */
export function getFontName(name: string): string {
  return name.toLowerCase().replace(/\s/g, "-");
}

export function styleElement(css: string): string {
  return `<style>${css.replace(/<\/(?=style)/gi, "<\\/")}</style>`;
}

/** Items are set in from the side where their letters begin, which may be the right one. */
const itemDepths = Array.from({ length: 9 }, (_, depth) => {
  const items = `.vm-velmarion-theme .ql-editor li${depth ? `.ql-indent-${depth}` : ""}`;
  return `${items} { padding: 0; padding-inline-start: ${1.5 + 3 * depth}em; }`;
});

export function editor_css({
  editorId,
  containerId,
  autoSize,
  color = "rgb(32, 35, 42)",
  backgroundColor = "white",
  placeholderColor = "rgba(0,0,0,0.6)",
  fonts = [],
}: PageLook): string {
  const fontClasses = fonts.map(
    ({ name }) => `.ql-font-${getFontName(name)} { font-family: ${JSON.stringify(name)}; }`,
  );
  return styleElement(`
    * {
      outline: 0 solid transparent;
      -webkit-tap-highlight-color: transparent;
      -webkit-touch-callout: none;
      box-sizing: border-box;
      scrollbar-width: none;
    }
    ::-webkit-scrollbar { width: 0; background: transparent; }
    html, body { height: 100%; margin: 0; padding: 0; }
    body { overflow-y: hidden; background-color: ${backgroundColor}; }
    #${containerId} {
      ${autoSize ? "display: inline-block;" : "height: 100%;"}
      width: 100%;
      overflow-y: auto;
      -webkit-overflow-scrolling: touch;
      color: ${color};
    }
    #${editorId} {
      height: 100%;
      overflow-y: hidden;
      font: 400 16px Inter, system-ui, -apple-system, "Segoe UI", Roboto, Helvetica, Arial, sans-serif;
      color: black;
    }
    /* What scrolls can take the focus, even while it is read-only. */
    .ql-disabled .ql-editor { overflow: hidden; }
    .ql-container.ql-snow { border: none; }
    .ql-editor.ql-blank::before { color: ${placeholderColor}; font-style: normal; }
    ${fonts.map(({ css }) => css).join("\n")}
    ${fontClasses.join("\n")}
    ${itemDepths.join("\n")}
    ${productCss}`);
}
