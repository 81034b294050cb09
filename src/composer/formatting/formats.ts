/** False stands for an absent format: applying it takes the format away. */
export type FormatValue = string | number | boolean;

export const formatType = { toggle: 0, select: 1, color: 2, icon: 3 } as const;
export type FormatType = (typeof formatType)[keyof typeof formatType];

export const formatValueType = { text: 0, icon: 1, color: 2 } as const;

export interface FormatEntry {
  name: string;
  value: FormatValue;
  type: (typeof formatValueType)[keyof typeof formatValueType];
}

export interface FormatDefinition {
  name: string;
  type: FormatType;
  /** A host may list values that are not among the defaults. */
  allowCustoms?: boolean;
  defaults?: FormatEntry[];
}

// biome-ignore format: a line for each shade
export const colors = [
  "#000000", "#e60000", "#ff9900", "#ffff00", "#008a00", "#0066cc", "#9933ff",
  "#ffffff", "#facccc", "#ffebcc", "#ffffcc", "#cce8cc", "#cce0f5", "#ebd6ff",
  "#bbbbbb", "#f06666", "#ffc266", "#ffff66", "#66b966", "#66a3e0", "#c285ff",
  "#888888", "#a10000", "#b26b00", "#b2b200", "#006100", "#0047b2", "#6b24b2",
  "#444444", "#5c0000", "#663d00", "#666600", "#003700", "#002966", "#3d1466",
];

const entry =
  (type: FormatEntry["type"]) =>
  (name: string, value: FormatValue = name): FormatEntry => ({ name, value, type });
export const textEntry = entry(formatValueType.text);
const icon = entry(formatValueType.icon);
const swatch = entry(formatValueType.color);

const palette = [swatch("no color", false), ...colors.map((color) => swatch(color))];

const toggle = (name: string) => ({ name, type: formatType.toggle });
const select = (name: string, ...defaults: FormatEntry[]) => ({
  name,
  type: formatType.select,
  defaults,
});

export const formats: FormatDefinition[] = [
  { name: "background", type: formatType.color, allowCustoms: true, defaults: palette },
  { name: "color", type: formatType.color, allowCustoms: true, defaults: palette },
  toggle("bold"),
  toggle("italic"),
  toggle("underline"),
  select(
    "header",
    textEntry("Normal", false),
    ...[1, 2, 3].map((level) => icon(`H${level}`, level)),
    ...[4, 5, 6].map((level) => textEntry(`H${level}`, level)),
  ),
  select("align", icon("left", false), icon("right"), icon("center"), icon("justify")),
  {
    ...select(
      "font",
      textEntry("Sans Serif", false),
      textEntry("Serif", "serif"),
      textEntry("Monospace", "monospace"),
    ),
    allowCustoms: true,
  },
  toggle("code"),
  toggle("blockquote"),
  toggle("strike"),
  select(
    "size",
    textEntry("small"),
    textEntry("Normal", false),
    textEntry("large"),
    textEntry("huge"),
  ),
  select("script", icon("sub"), icon("super")),
  select("list", icon("ordered"), icon("bullet")),
  select("indent", icon("-1"), icon("+1")),
  { ...toggle("direction"), defaults: [icon("rtl")] },
  toggle("code-block"),
  toggle("formula"),
  toggle("image"),
  toggle("video"),
];

/** A format's name, or formats with one value (a toggle) or a list (empty for all its defaults). */
export type ToolbarOption = string | Record<string, FormatValue | FormatValue[]>;

/** Groups of options, or one flat group. */
export type OptionList = (ToolbarOption | ToolbarOption[])[];

export const fullOptions: OptionList = [
  ["bold", "italic", "underline", "strike"],
  ["blockquote", "code-block"],
  [{ size: ["small", false, "large", "huge"] }],
  [{ header: 1 }, { header: 2 }],
  [{ list: "ordered" }, { list: "bullet" }],
  [{ script: "sub" }, { script: "super" }],
  [{ indent: "-1" }, { indent: "+1" }],
  [{ direction: "rtl" }],
  [{ header: [1, 2, 3, 4, 5, 6, false] }],
  [{ color: [] }, { background: [] }],
  [{ font: [] }],
  [{ align: [] }],
  ["image", "video"],
];

export const basicOptions: OptionList = [
  ["bold", "italic", "underline", "strike"],
  [{ header: 1 }, { header: 2 }],
  [{ list: "ordered" }, { list: "bullet" }],
  [{ align: [] }],
];
