import { expect, test, vi } from "vitest";
import { formattingToolbarIcons, formattingToolbarOptions } from "./composerToolbar";
import { basicOptions, formatType, fullOptions, type ToolbarOption } from "./formats";
import { icons } from "./icons";
import { getToolbarData } from "./toolbarData";

const toolsOf = (...group: ToolbarOption[]) => getToolbarData(group, {}, "Inter").flat();
const entriesOf = (option: ToolbarOption) =>
  toolsOf(option)[0]?.values?.map(({ name, valueOn }) => `${name}=${valueOn}`);

test("the built-in lists give a set for each group, and every toggle has an icon", () => {
  const sets = getToolbarData(fullOptions);
  expect(sets.map((set) => set.length)).toEqual([4, 2, 1, 2, 2, 2, 2, 1, 1, 2, 1, 1, 2]);
  expect(sets.flat().filter(({ type, source }) => type !== formatType.select && !source)).toEqual(
    [],
  );
  expect(getToolbarData(basicOptions).map((set) => set.length)).toEqual([4, 2, 2, 1]);
});

test("the composer's list is one set of eight toggles with icons of its own", () => {
  const [tools = [], ...others] = getToolbarData(formattingToolbarOptions, formattingToolbarIcons);
  expect(others).toEqual([]);
  expect(tools.map(({ name, valueOn }) => (valueOn === true ? name : valueOn)).join(" ")).toBe(
    "close bold italic underline strike link ordered bullet",
  );
  expect(tools.every(({ type }) => type === formatType.toggle)).toBe(true);
  const own = Object.values(formattingToolbarIcons).flatMap((icon) =>
    typeof icon === "string" ? icon : Object.values(icon),
  );
  expect(new Set(tools.map(({ source }) => source))).toEqual(new Set(own));
});

test.each<[ToolbarOption, string[]]>([
  [{ size: ["huge", "small", "tiny"] }, ["small=small", "huge=huge"]],
  [{ header: [2, false] }, ["Normal=false", "H2=2"]],
  [{ color: ["#123456", ""] }, ["#123456=#123456", "no color=false"]],
  [{ font: ["Open Sans", false] }, ["Open Sans=open-sans", "Inter=false"]],
  [{ font: [] }, ["Sans Serif=false", "Serif=serif", "Monospace=monospace"]],
  [{ mood: ["calm", 2] }, ["calm=calm", "2=2"]],
])("the entries of %j", (option, entries) => {
  expect(entriesOf(option)).toEqual(entries);
});

test("entries have icons by their text value only, and a colour list has the whole palette", () => {
  const [align, header, color] = toolsOf({ align: [], header: [1], color: [] });
  expect(align?.values?.[0]).toMatchObject({ type: formatType.icon, source: icons.align[""] });
  expect(header?.values?.[0]).toMatchObject({ type: formatType.toggle, source: undefined });
  expect(color).toMatchObject({ type: formatType.color, source: icons.color });
  expect(color?.values).toHaveLength(36);
});

test("what cannot be a tool is left out", () => {
  const tools = toolsOf("bold", "header", "clean", { image: [] }, { mood: [] }, { italic: true });
  expect(tools.map(({ name }) => name)).toEqual(["bold", "clean", "image"]);

  const warn = vi.spyOn(console, "warn").mockImplementation(() => {});
  expect(getToolbarData([["bold"], "italic", ["strike"]])).toHaveLength(2);
  expect(warn).toHaveBeenCalledWith("italic", "is not an array, you should pass it as an array");
});

test("a host's group of icons replaces the built-in one whole", () => {
  const tools = getToolbarData([{ header: 1 }, { header: 2 }], { header: { 1: "<svg/>" } }).flat();
  expect(tools.map(({ source }) => source)).toEqual(["<svg/>", undefined]);
});
