/*
 * Checks how links are told apart and what is read from them, with tables of links and expected
 * results.
 */
import { expect, test, vi } from "vitest";

// These must be set before the module loads. A static import would be hoisted above them, hence
// the dynamic one below.
vi.stubEnv("EXPO_PUBLIC_APP_ORIGIN", "https://app.example");
vi.stubEnv("EXPO_PUBLIC_BETA_APP_ORIGIN", "https://beta.example:8443/");
vi.stubEnv("EXPO_PUBLIC_SHORT_URL", "https://go.example");
const { kindOfLink, readLongLink, readWebAppLink } = await import("./conversationLink");

// Host and scheme decide, after URL has normalised them: capitals and the default port 443 make no
// difference, but the port 8443 and https do. What stands before an "@" is not the host.
test.each([
  ["https://app.example/inbox?id=1", "web app"],
  ["https://APP.example:443", "web app"],
  ["https://beta.example:8443/x", "web app"],
  ["https://go.example/abc", "short"],
  ["https://app.example/?next=https://go.example/abc", "web app"],
  ["https://beta.example/x", undefined],
  ["http://app.example/x", undefined],
  ["https://app.example.evil.test/", undefined],
  ["https://go.example.evil.test/abc", undefined],
  ["https://app.example@evil.test/", undefined],
  ["https://evil.test/?https://app.example", undefined],
  ["app.example", undefined],
  ["", undefined],
])("%s is a link of the kind %s", (link, kind) => {
  expect(kindOfLink(link)).toBe(kind);
});

/**
 * The reverse of the decoding: JSON, then base64, then escaped for the query.
 */
const code = (content: unknown) => encodeURIComponent(btoa(JSON.stringify(content)));

// A code that names a conversation also settles the tenant: with tenantId=t outside and none
// inside, the result is "". One without a conversation is ignored, and so is one that cannot be
// decoded. The base64 of "a>>>" contains a bare "+", which the query turns into a blank and the
// reader has to restore.
test.each([
  ["conversationNo=7", ["", "7", ""]],
  ["id=a&conversationId=b&tenantId=t", ["a", "", "t"]],
  ["id=&conversationId=b", ["b", "", ""]],
  [`id=a&tenantId=t&code=${code({ conversationId: "c", tenantId: "u" })}`, ["c", "", "u"]],
  [`tenantId=t&code=${code({ conversationId: "c" })}`, ["c", "", ""]],
  [`conversationNo=7&code=${code({ conversationId: "c", conversationNo: 8 })}`, ["c", "7", ""]],
  [`code=${encodeURIComponent(code({ conversationNo: 8, tenantId: "u" }))}`, ["", "8", "u"]],
  [`code=${btoa('{"conversationId":"a>>>"}')}`, ["a>>>", "", ""]],
  [`id=a&tenantId=t&code=${code({ tenantId: "u" })}`, ["a", "", "t"]],
  [`id=a&code=${code(null)}`, ["a", "", ""]],
  ["id=a&tenantId=t&code=%25broken", ["a", "", "t"]],
])("the web app's query %s names %j", (query, [conversationId, conversationNo, tenantId]) => {
  expect(readWebAppLink(`https://app.example/inbox?${query}`)).toEqual({
    conversationId,
    conversationNo,
    tenantId,
  });
});

// The code here is valid and names "c", yet only conversationNo is taken over, since readLongLink
// looks at neither "id" nor "code".
test("behind a short link neither an id nor a code counts", () => {
  const link = `https://app.example/?id=a&conversationNo=7&code=${code({ conversationId: "c" })}`;
  expect(readLongLink(link)).toEqual({ conversationId: "", conversationNo: "7", tenantId: "" });
});
