/*
 * Checks what the text of a result becomes as HTML, and how a topic is looked up by its id. A
 * reply may keep simple markup but loses script and event handlers, while a summary is escaped
 * whole, quotes included.
 */
import { expect, test } from "vitest";
import { replyHtml, summaryHtml } from "./resultHtml";
import { findScenarioById } from "./sources";

test.each([
  ['Hello {Zoë},\n5 < 6 & "so" on', 'Hello {Zoë},<br />5 &lt; 6 &amp; "so" on'],
  ["see https://shop.test/?a=1&copy=2", "see https://shop.test/?a=1&amp;copy=2"],
  ["<help@shop.test>\n<your name>", "&lt;help@shop.test&gt;<br />&lt;your name&gt;"],
  ["One:\n  - a  vase", "One:<br />&nbsp; - a&nbsp; vase"],
  ["Hello <b>Zoë</b>,\n\nit left.", "Hello <b>Zoë</b>,<br /><br />it left."],
  ["<p>Hello\nZoë</p>\n\n<p>Bye<br>\nAnn</p>", "<p>Hello<br />Zoë</p><p>Bye<br>Ann</p>"],
  ["<ul>\n  <li>One</li>\n</ul>\nBye", "<ul><li>One</li></ul>Bye"],
  ["Hello<img src=x onerror=alert(1)><script>alert(1)</script>", 'Hello<img src="x">'],
])("the reply %j becomes %j", (reply, html) => {
  expect(replyHtml(reply)).toBe(html);
});

test("a summary stays text, whatever it quotes", () => {
  expect(summaryHtml('Sam wrote "<b>refund</b>"\nand left.')).toBe(
    "Sam wrote &quot;&lt;b&gt;refund&lt;/b&gt;&quot;<br />and left.",
  );
});

test("a topic is found in its tree, with the names above it", () => {
  const child = { scenarioId: "2", scenarioName: "Late parcel" };
  // Topic 0 has neither name nor children, so the search must pass over both gaps before it
  // reaches topic 2.
  const list = [
    { scenarioId: "0" },
    { scenarioId: "1", scenarioName: "Delivery", children: [child] },
  ];
  expect(findScenarioById(list, "2")).toEqual({
    ...child,
    scenarioJourneyName: "Delivery > Late parcel",
  });
  expect(findScenarioById(list, "1")?.scenarioJourneyName).toBe("Delivery");
  expect(findScenarioById(list, "3")).toBeNull();
});
