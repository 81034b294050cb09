/*
 * Runs the catalogue's loads against the real store, with made-up answers in place of the service,
 * and compares the state they leave behind. The tests share one store, so what one has loaded is
 * still there when the next begins. Those that depend on the configuration therefore set their own
 * first, and then dispatch a load and read its slice.
 */
import { expect, test, vi } from "vitest";
import type { PropertyDefinition, WorkspaceConfig } from "@/foundation/records/workspace";
import { fakeBackend } from "@/testing/fakeBackend";
import { getConfig } from "../session/workspaceData";
import { store } from "../store";
import {
  changeCookieOnlineStatus,
  fetchAllForms,
  fetchAllTopics,
  fetchInitialOnlineCookies,
} from "./catalogue";

vi.mock("@/platform/storage", () => ({ storage: { get: async () => "", set: async () => {} } }));

/**
 * Puts a configuration in place by dispatching the fulfilled action itself, so no request is made.
 */
const configure = (config: WorkspaceConfig) =>
  store.dispatch(getConfig.fulfilled(config, "", undefined));

const mapper = (field: string) => ({ elasticPropertyMapper: field });

test("a form's attributes follow their definitions, but it says itself what is required", async () => {
  const size: PropertyDefinition = {
    propertyName: "size",
    displayName: "Size",
    type: "text",
    required: false,
    elasticPropertyMapper: "defined",
    config: { isToken: true, ...mapper("defined") },
  };
  // Its attribute in the form has no config, so the merged one takes this config as it is.
  const colour = { propertyName: "colour", config: { isToken: false } };
  configure({
    "get/attributes/conversation": { globalAttributes: [size], customAttributes: [colour] },
  });
  const forms = [
    {
      formId: "returns",
      attributes: [
        { propertyName: "colour", required: true },
        { propertyName: "gone" },
        {
          propertyName: "size",
          displayName: "Old name",
          required: true,
          elasticPropertyMapper: "own",
          config: { isToken: false, ...mapper("own") },
        },
      ],
    },
    { formId: "empty", attributes: [{ propertyName: "gone" }] },
  ];
  fakeBackend([{ data: forms }]);
  await store.dispatch(fetchAllForms());
  // For size, the name and isToken come from the definition, while required and the mapper "own"
  // come from the form. The attribute "gone" has no definition and is dropped, yet a form that
  // loses its only attribute stays in the list.
  expect(store.getState().forms.allForms).toEqual([
    {
      formId: "returns",
      attributes: [
        { ...colour, required: true },
        {
          ...size,
          required: true,
          elasticPropertyMapper: "own",
          config: { isToken: true, ...mapper("own") },
        },
      ],
    },
    { formId: "empty", attributes: [] },
  ]);
  // The definitions are shared by all forms, so merging must build new objects and leave these as
  // they were.
  const defined = store.getState().auth.config?.["get/attributes/conversation"];
  expect(defined?.globalAttributes).toEqual([size]);
});

test("a form is not taken for one without attributes while their definitions are refused", async () => {
  const attributes = [{ propertyName: "size", required: true }];
  // Changed further down: the backend hands out this same object, so a later request sees the new
  // entry.
  const entries: Record<string, unknown> = {
    "get/brand/single": {},
    "get/attributes/conversation": { status: false, data: { message: "Busy" } },
  };
  fakeBackend(({ path }) =>
    path.endsWith("/config") ? { data: entries } : { data: [{ formId: "returns", attributes }] },
  );
  configure({});
  await store.dispatch(getConfig());
  // Merging without definitions would drop every attribute, and the form would seem to ask for
  // nothing.
  expect((await store.dispatch(fetchAllForms())).type).toBe("forms/fetchAllForms/rejected");

  entries["get/attributes/conversation"] = { globalAttributes: [{ propertyName: "size" }] };
  // No getConfig is dispatched in between, so this load has to get the definitions itself.
  await store.dispatch(fetchAllForms());
  expect(store.getState().forms.allForms).toMatchObject([{ attributes }]);
});

// Without an active language the brand's own stands in for it, as in the first row. Without a
// brand language no query is expected, even though "fr" is active.
test.each([
  [{ language: "en" }, undefined, "/b1?defaultLang=en&nativeLang=en"],
  [{ language: "en" }, "fr", "/b1?defaultLang=en&nativeLang=fr"],
  [{}, "fr", "/b1"],
  [undefined, "fr", "/"],
])("the topics of brand %j with the language %s are asked for at %s", async (brand, lang, path) => {
  const requests = fakeBackend([{ data: { ALL: { ORDER: [] } } }]);
  configure({
    "get/brand/single": brand && { brandId: "b1", ...brand },
    "tenantbrands/activeLang": lang,
  });
  await store.dispatch(fetchAllTopics());
  expect(requests.map((request) => request.path)).toEqual([`/helpdesk-agent/scenarios/all${path}`]);
  expect(store.getState().topics.allTopics).toEqual({ ALL: { ORDER: [] } });
});

test("an error in an answer fails the load, and what was there stays", async () => {
  configure({});
  // The second answer carries data as well, which must not replace the topics of the first.
  fakeBackend([{ data: { ALL: {} } }, { errors: [{ message: "No brand" }], data: {} }]);
  await store.dispatch(fetchAllTopics());
  await store.dispatch(fetchAllTopics());
  // Without the new name, this constant would shadow the imported thunk in the whole block, and
  // the dispatches above would throw.
  const { allTopics, fetchAllTopics: progress } = store.getState().topics;
  expect(allTopics).toEqual({ ALL: {} });
  expect(progress).toMatchObject({ loading: false, error: { message: "No brand" } });
});

test("visitors come and go after the first list", async () => {
  fakeBackend([{ data: { getCookiesStatuses: ["ada", "bo"] } }]);
  await store.dispatch(fetchInitialOnlineCookies());
  store.dispatch(changeCookieOnlineStatus({ cookieId: "bo", status: false }));
  store.dispatch(changeCookieOnlineStatus({ cookieId: "cy", status: true }));
  // One who has left stays listed as false, and one who was not in the first list is added.
  expect(store.getState().cookieOnlineStatus.onlineStatus).toEqual({
    ada: true,
    bo: false,
    cy: true,
  });
});
