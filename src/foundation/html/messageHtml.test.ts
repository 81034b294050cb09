import { expect, test } from "vitest";
import { cleanTableTagFromHtml, formatHtmlSource } from "./messageHtml";

test.each([
  [
    "<br><TABLE><tr><td class='a'><br></td><td>x<BR/>y</td></tr></TABLE><br>",
    "<br><TABLE><tr><td>x y</td></tr></TABLE><br>",
  ],
  [
    "<table><tr><td><table><tr><td><br><br></td></tr></table></td><td> </td></tr></table><br>",
    "<table><tr><td><table><tr></tr></table></td><td> </td></tr></table><br>",
  ],
  ["</table><table><td><br></td></table><b>a", "</table><table></table><b>a"],
])("tidies the tables of %s", (html, cleaned) => {
  expect(cleanTableTagFromHtml(html)).toBe(cleaned);
});

test("wraps only an agent's chat message", () => {
  const text = 'see <a href="x">x</a>';
  expect(formatHtmlSource(true, undefined, text)).toBe(
    '<div class="operatorText">see <a class="operatorTextLink" href="x">x</a></div>',
  );
  expect(formatHtmlSource(true, "<p>see</p>", text)).toBe(text);
  expect(formatHtmlSource(false, undefined, text)).toBe(text);
});

test.each([
  ["one\n<b>two</b>\n", "one<br><b>two</b><br>"],
  ['<a\nhref="x"\n>a</a>', '<a href="x" >a</a>'],
  ["<html><head></head><body>a</body></html>", "a"],
  ['<p style="margin: 0px;"><br></p><p>a</p>', '<p style="margin-bottom: 14px;"></p><p>a</p>'],
  ["<table>\n<tr>\n<td>\n</td><td>a</td></tr></table>", "<table><tr><td>a</td></tr></table>"],
  [undefined, ""],
])("prepares %j", (text, html) => {
  expect(formatHtmlSource(false, null, text)).toBe(html);
});
