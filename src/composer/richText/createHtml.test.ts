import { expect, test, vi } from "vitest";
import { createHtml, type PageOptions } from "./createHtml";

vi.mock("@/foundation/settings", () => ({ setting: () => "https://engine.test/" }));

const OPTIONS: PageOptions = {
  label: "Editor",
  initialHtml: "",
  placeholder: "",
  theme: "snow",
  libraries: "local",
  toolbar: "false",
  editorId: "editor",
  containerId: "container",
};

test("each custom style stands in one style element", () => {
  const html = createHtml({ ...OPTIONS, customStyles: [" <STYLE>a {}</STYLE>", "b {}</style>"] });
  expect(html).toContain("\n <STYLE>a {}</STYLE>\n<style>b {}<\\/style></style>\n");
});

test("an engine from elsewhere must be the one that was built in", () => {
  const html = createHtml({ ...OPTIONS, libraries: "cdn", theme: "bubble" });
  expect(html).toMatch(/<script src="https:\/\/engine.test\/quill.js" integrity="sha384-/);
  expect(html).toMatch(/href="https:\/\/engine.test\/quill.bubble.css" integrity="sha384-/);
  expect(createHtml(OPTIONS)).not.toContain("engine.test");
});
