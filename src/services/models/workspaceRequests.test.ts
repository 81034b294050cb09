import { expect, test } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { Channels } from "./channels";
import { ConversationTags } from "./conversationTags";
import { BrandCustomerPortalSettings } from "./customerPortal";
import { Forms } from "./forms";
import { HttpTarget } from "./httpTarget";
import { Macro } from "./macro";
import { Sms } from "./sms";
import { Tenant } from "./tenant";
import { UCPWidgets } from "./ucpWidgets";
import { ViewsModel } from "./viewsModel";
import { Widgets } from "./widgets";

const permission = { agentIds: ["ann"] };
const page = { tenantId: "t", channelId: "c" };
const comment = { channelId: "c", commentId: "p_1" };
const layout = { visibleWidgets: ["Orders"], hiddenWidgets: [] };
const order = [{ tagId: "a" }];

type Case = [request: string, run: () => Promise<unknown>, body?: unknown];

test.each<Case>([
  ["GET /tenant/conversation-tag/order", () => ConversationTags.getTagsOrder()],
  [
    "POST /tenant/conversation-tag/order",
    () => ConversationTags.updateTagsOrder(order),
    { tagsOrder: order },
  ],
  ["PUT /tenant/form/f1", () => Forms.updateForm("f1", { name: "Returns" }), { name: "Returns" }],
  ["DELETE /tenant/form/f1", () => Forms.delete("f1")],
  ["GET /tenant/macros", () => Macro.fetchAll()],
  ["DELETE /tenant/views/v1?assignConversationsTo=", () => ViewsModel.delete("v1")],
  [
    "POST /helpdesk-agent/views/counts/byStatus",
    () => ViewsModel.getCountByStatus([], "live", permission),
    { filters: [], status: "live", permissionFilters: permission },
  ],
  [
    "POST /tenant/views/set-all-orders/ann",
    () => ViewsModel.setAllViewsOrder("ann", { viewOrder: ["v1"] }),
    { orders: { viewOrder: ["v1"] } },
  ],

  [
    "POST /tenant/tenant-detail/toggle-demo",
    () => Tenant.setTenantDemoStatus(),
    { isDemoEnabled: false },
  ],
  [
    "POST /tenant/attributes/people/insert",
    () => Tenant.createPersonsListing({ name: "size" }),
    { data: { name: "size" } },
  ],
  [
    "PUT /tenant/ucp-widgets/widgets/ann",
    () => UCPWidgets.setWidgetsOrder("ann", layout),
    { widgets: layout },
  ],
  [
    "POST /shopify/customer-tags/update-customer-tags",
    () => UCPWidgets.updateCustomerTags("store", "p1", undefined, ["vip"]),
    {
      ...{ customerId: "", personId: "p1", tags: ["vip"], shopifyUpdate: "" },
      ...{ shopName: "store", velmarionUpdate: true },
    },
  ],
  [
    "GET /shopify/customer-tags/get-customer-tags/second/first",
    () => UCPWidgets.getShopifyCustomerTags("first", "second"),
  ],
  [
    "GET /helpdesk-agent/customerportal/settings/b1",
    () => BrandCustomerPortalSettings.getInfo("b1"),
  ],
  ["GET /helpdesk-agent/scenarios/all/", () => Widgets.getAllScenarios("")],
  [
    "GET /helpdesk-agent/scenarios/all/b1",
    () => Widgets.getAllScenarios("b1", { defaultLang: "en" }),
  ],
  [
    "GET /helpdesk-agent/scenarios/all/b1?defaultLang=en&nativeLang=fr",
    () => Widgets.getAllScenarios("b1", { defaultLang: "en", nativeLang: "fr" }),
  ],

  [
    "DELETE /channel/facebook/user?tenant=t1&id=u1",
    () => Channels.disconnectFacebookUser({ tenantId: "t1", userId: "u1" }),
  ],
  [
    "GET /channel/facebook/page/?tenantId=t&channelId=c",
    () => Channels.fetchFacebookPageByChannelId(page),
  ],
  [
    "PUT /channel/facebook/page",
    () => Channels.updateFacebookPageData({ ...page, payload: { on: true } }),
    { tenantId: "t", id: "c", payload: { on: true } },
  ],
  [
    "POST /channel/facebook/toggleHideComment/c/p_1",
    () => Channels.facebookToggleHideComment({ ...comment, isHidden: true }),
    { isHidden: true },
  ],
  [
    "GET /channel/general/short-url-details?domain=go.test&path=a%2Fb%3Fc%3Dd%26e",
    () => Channels.getshortURLDetails({ domain: "go.test", path: "a/b?c=d&e" }),
  ],
  [
    "PATCH /channel/twilio-sms/%2B15550100020",
    () => Sms.updateSmsIntegration({ id: "+15550100020" }),
    { id: "+15550100020" },
  ],
  ["GET /tenant/http-targets/..%2Fusers", () => HttpTarget.fetchSingleTarget("../users")],
])("%s", async (request, run, body) => {
  const requests = fakeBackend([{}]);
  await run();
  expect(requests.map(({ method, path }) => `${method} ${path}`)).toEqual([request]);
  expect(requests[0]?.body).toEqual(body);
});

test.each<[string, () => Promise<unknown>, unknown]>([
  ["an empty order of tags", () => ConversationTags.updateTagsOrder([]), "Invalid tagsOrder"],
  ["a macro without a name", () => Macro.create({ name: "", actions: [] }), "name is not defined"],
  ["a view without an emoji", () => ViewsModel.create({ name: "VIP" }), "emoji is not defined"],
])("%s is not sent", async (_, run, message) => {
  const requests = fakeBackend([]);
  await expect(run()).rejects.toThrow(message as string);
  expect(requests).toEqual([]);
});

test("customer tags are not asked for without both names", async () => {
  const requests = fakeBackend([]);
  expect(await UCPWidgets.checkCustomer("first", "")).toEqual([]);
  expect(await UCPWidgets.getShopifyCustomerTags("", "second")).toEqual({});
  expect(requests).toEqual([]);
});

test("a brand's settings go out as the variables that the service knows", async () => {
  const requests = fakeBackend([{ data: { syncWidgetStatusConfiguration: true } }]);
  expect(await Widgets.syncWidgetStatusConfiguration("b1", "faq", false)).toBe(true);
  expect(requests).toMatchObject([
    { body: { variables: { brandId: "b1", widgetName: "faq", status: false } } },
  ]);
});
