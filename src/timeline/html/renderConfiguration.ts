import {
  HTMLContentModel,
  HTMLElementModel,
  type MixedStyleDeclaration,
  type MixedStyleRecord,
  TRenderEngine,
} from "@native-html/transient-render-engine";
import { fontFace } from "@/foundation/theme/fontFace";
import { colors } from "@/foundation/theme/tokens";

export const BODY_SIZE = 15;
/** The longest side of a picture in running text; a tap shows it whole. */
export const IMAGE_SIDE = 50;
export const PREVIEW_IMAGE_SIDE = 28;
export const MONOSPACE = "monospace";

const tagsStyles: MixedStyleRecord = {
  body: {
    whiteSpace: "normal",
    color: "#000",
    lineHeight: 21,
    fontSize: BODY_SIZE,
    fontWeight: "400",
    fontFamily: fontFace(),
  },
  p: { margin: 0 },
  strong: { fontWeight: "600" },
};

const classesStyles: MixedStyleRecord = {
  note: { fontWeight: "400", fontSize: 15, lineHeight: 22, color: "#000000" },
  preview: { fontSize: 16 },
  operatorText: { color: "white" },
  operatorTextLink: { color: "white", fontWeight: "500", textDecorationLine: "underline" },
  activityMessage: { color: colors.textMuted, fontWeight: "400", fontSize: 11 },
  "vm-error-property": { color: colors.danger },
  subHeader: { fontWeight: "400", fontSize: 13, color: "#667085" },
};

const systemFonts = [fontFace(), MONOSPACE];

const token: MixedStyleDeclaration = {
  fontWeight: "600",
  color: "black",
  fontSize: 14,
  lineHeight: 21,
};

const { textual, block } = HTMLContentModel;
const model = HTMLElementModel.fromCustomModel;

/** The editor's two tags, and the old ones that mails still use: unknown tags lose their content. */
const customHTMLElementModels = {
  "vm-agent-mention": model({
    tagName: "vm-agent-mention",
    contentModel: textual,
    mixedUAStyles: token,
  }),
  "vm-prop": model({ tagName: "vm-prop", contentModel: textual, mixedUAStyles: token }),
  font: model({
    tagName: "font",
    contentModel: textual,
    getMixedUAStyles: ({ attributes: { color } }) => (color ? { color } : undefined),
  }),
  center: model({ tagName: "center", contentModel: block }),
  caption: model({ tagName: "caption", contentModel: block }),
};

const OWN_CLASSES = Object.keys(classesStyles);
const LONGEST_STYLE = 800;

/**
 * The engine's time grows with the square of a list of styles or classes and of a number's digits,
 * and it fails on a class named like a member of every object, such as "constructor".
 */
function limitStyles({ attribs }: { attribs: Record<string, string> }) {
  const { style } = attribs;
  if (style) attribs.style = style.slice(0, LONGEST_STYLE).replace(/(\d{9})\d+/g, "$1");
  const classes = attribs.class?.split(/\s+/);
  if (classes) attribs.class = OWN_CLASSES.filter((name) => classes.includes(name)).join(" ");
}

/** Works out the style of every piece of text. Nothing here runs before the first message is drawn. */
export const renderEngine = new TRenderEngine({
  customizeHTMLModels: (defaults) => ({ ...defaults, ...customHTMLElementModels }),
  domVisitors: { onElement: limitStyles },
  stylesConfig: { tagsStyles, classesStyles, enableUserAgentStyles: true },
  cssProcessorConfig: {
    rootFontSize: BODY_SIZE,
    isFontSupported: (family) => systemFonts.includes(family),
  },
});
