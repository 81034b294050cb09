import {
  type FormatDefinition,
  type FormatEntry,
  type FormatType,
  type FormatValue,
  formats,
  formatType,
  formatValueType,
  type OptionList,
  textEntry,
} from "./formats";
import { type IconSet, icons } from "./icons";

export interface ToolDescription {
  /** Of a tool, the format that it applies; of a list's entry, its text. */
  name: string;
  type: FormatType;
  valueOn: FormatValue;
  valueOff: false;
  /** An SVG text. */
  source?: string;
  /** The entries of a list or of a colour list. */
  values?: ToolDescription[];
}

/** Turns an option list into the sets of tools that the toolbar draws, one for each group. */
export function getToolbarData(
  options: OptionList,
  hostIcons?: IconSet,
  defaultFontFamily?: string,
): ToolDescription[][] {
  const iconSet = { ...icons, ...hostIcons };
  const groups = Array.isArray(options[0]) ? options : [options];
  return groups.flatMap((group) => {
    if (Array.isArray(group)) return [createToolSet(group, iconSet, defaultFontFamily)];
    console.warn(group, "is not an array, you should pass it as an array");
    return [];
  });
}

function createToolSet(group: OptionList, iconSet: IconSet, defaultFontFamily?: string) {
  return group.flatMap((option): ToolDescription[] => {
    if (typeof option === "string") {
      const isToggle = (formatNamed(option)?.type ?? formatType.toggle) === formatType.toggle;
      return isToggle ? [tool(option, formatType.toggle, true, iconOf(iconSet, option))] : [];
    }
    if (!option || Array.isArray(option)) return [];
    return Object.entries(option).flatMap(([name, value]) => {
      if (Array.isArray(value)) return listTool(name, value, iconSet, defaultFontFamily) ?? [];
      if (typeof value !== "string" && typeof value !== "number") return [];
      return tool(name, formatType.toggle, value, iconOf(iconSet, name, value));
    });
  });
}

function listTool(
  name: string,
  wanted: FormatValue[],
  iconSet: IconSet,
  defaultFontFamily?: string,
) {
  const format = formatNamed(name);
  const entries = entriesOf(format, wanted, defaultFontFamily);
  const source = iconOf(iconSet, name);
  if (entries.length === 0)
    return name in iconSet ? tool(name, formatType.toggle, true, source) : undefined;

  if (format && format.type !== formatType.select) {
    const values = entries.map((entry) => tool(entry.name, formatType.color, entry.value));
    return { ...tool(name, formatType.color, true, source), values };
  }
  const values = entries.map(({ name: text, value, type }) => {
    const hasIcon = type === formatValueType.icon && typeof value !== "number";
    const icon = hasIcon ? iconOf(iconSet, name, value || "") : undefined;
    return tool(text, icon ? formatType.icon : formatType.toggle, value, icon);
  });
  return { ...tool(name, formatType.select, true), values };
}

function entriesOf(
  format: FormatDefinition | undefined,
  wanted: FormatValue[],
  defaultFontFamily?: string,
): FormatEntry[] {
  const defaults = format?.defaults ?? [];
  if (wanted.length === 0) return defaults;
  if (format && !format.allowCustoms) return defaults.filter(({ value }) => wanted.includes(value));

  const isFont = format?.name === "font";
  return wanted.map((value) => {
    const known = defaults.find((entry) => entry.value === (value === "" ? false : value));
    if (isFont && defaultFontFamily && known?.value === false)
      return { ...known, name: defaultFontFamily };
    const name = String(value);
    return known ?? textEntry(name, isFont ? name.toLowerCase().replace(/\s/g, "-") : value);
  });
}

const formatNamed = (name: string) => formats.find((format) => format.name === name);

function tool(
  name: string,
  type: FormatType,
  valueOn: FormatValue,
  source?: string,
): ToolDescription {
  return { name, type, valueOn, valueOff: false, source };
}

function iconOf(iconSet: IconSet, name: string, value?: FormatValue): string | undefined {
  const entry = iconSet[name];
  if (value === undefined) return typeof entry === "string" ? entry : undefined;
  return typeof entry === "object" ? entry[String(value)] : undefined;
}
