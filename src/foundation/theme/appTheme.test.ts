/*
 * Checks the base theme and a named one, down to the styles worked out from their variables.
 */
import { expect, test, vi } from "vitest";
import { buildAppTheme } from "./appTheme";

// Two colours are enough to compare the merged ones whole: primary is overwritten and card must
// survive.
vi.mock("@react-navigation/native", () => ({
  DefaultTheme: { dark: false, colors: { primary: "blue", card: "white" } },
}));

// Plain objects inherit "constructor", so this name shows that only the table's own keys count as
// themes.
test.each([undefined, "no such theme", "constructor"])("the base theme for %s", (name) => {
  const theme = buildAppTheme(name);
  expect(theme.Colors.primary).toBe("#004e96");
  expect(theme.NavigationTheme.colors).toEqual({ primary: "#004e96", card: "white" });
  expect(theme.Gutters.smallHPadding).toEqual({ paddingHorizontal: 10 });
  expect(theme.Gutters.tinyBMargin).toEqual({ marginBottom: 5 });
  // 4 sizes by 6 sides by margin and padding: 4 * 6 * 2 = 48.
  expect(Object.keys(theme.Gutters)).toHaveLength(48);
  expect(theme.Common.button.outlineRounded).toMatchObject({ height: 40, borderRadius: 20 });
});

test("a named theme changes the variables and what is built from them", () => {
  const theme = buildAppTheme("default_dark");
  expect(theme.Colors).toMatchObject({ primary: "lightblue", text: "white", error: "#dc3545" });
  expect(theme.Fonts.textSmall).toEqual({ fontSize: 16, color: "white" });
  expect(theme.Common.button.base.backgroundColor).toBe("lightblue");
  expect(theme.NavigationTheme).toMatchObject({ dark: false, colors: { primary: "lightblue" } });
  expect(theme.darkMode).toBe(false);
});
