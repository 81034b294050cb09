/*
 * Checks what the customer model sends and what it makes of the replies. A fake backend is given
 * its replies in advance and returns the list of requests it received, so each test can compare
 * that list once the call has settled.
 */
import { expect, test } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { SourcePerson } from "./sourcePerson";

// The made-up kind "anything" stands for an unknown one, which must fall back to the plain search
// of persons.
test.each([
  ["persons", "searchPersonsByName"],
  ["anything", "searchPersonsByName"],
  ["cookiesAndPersons", "searchPersonsAndCookiesByName"],
])("a search for %s asks for %s", async (kind, field) => {
  const requests = fakeBackend([{ data: { [field]: [{ id: "p1" }] } }]);
  expect(await SourcePerson.searchByName("ann", kind)).toEqual([{ id: "p1" }]);
  expect(requests).toMatchObject([
    { path: "/ucp", body: { variables: { query: "ann", isPhone: false } } },
  ]);
});

test.each<[() => Promise<unknown>, string]>([
  [() => SourcePerson.getOne(""), "ID not defined"],
  [() => SourcePerson.getCountMetrics(""), "ID not found"],
  [() => SourcePerson.getConnectorDetails(""), "ID not found"],
])("an empty id is not sent", async (run, message) => {
  const requests = fakeBackend([]);
  await expect(run()).rejects.toThrow(message);
  expect(requests).toEqual([]);
});

test("of a customer whom the service does not know, only the shop records are simply absent", async () => {
  fakeBackend(() => ({ data: { person: null } }));
  expect(await SourcePerson.sourcepersons("p1")).toBeUndefined();
  await expect(SourcePerson.trafficSource("p1")).rejects.toThrow();
  await expect(SourcePerson.cookies("p1")).rejects.toThrow();
});

test("a property is written alone, under its own name", async () => {
  // The slash in `p/1` has to arrive as `%2F`; left as it is, it would split the id into two path
  // segments.
  const requests = fakeBackend([{}]);
  const property = { name: "city", value: "Oslo" };
  await SourcePerson.updateProperty({ id: "p/1", property, appClientId: "a" });
  expect(requests).toMatchObject([
    {
      path: "/ucp/update_customer_props_helpdesk/p%2F1",
      body: { properties: { city: "Oslo" }, appClientId: "a" },
    },
  ]);
});

test("the exported customers arrive as a file, whatever its text looks like", async () => {
  // The text `12` is valid JSON too: parsed, it would be a number without a `text()` method.
  const requests = fakeBackend([new Response("12")]);
  const { data } = await SourcePerson.downloadPersonsAsCSV({ filters: [] });
  expect(await data.text()).toBe("12");
  expect(requests).toMatchObject([{ path: "/ucp", body: { variables: { filters: [] } } }]);
});
