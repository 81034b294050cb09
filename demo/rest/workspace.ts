/*
 * Answers requests for a workspace's settings, tags, forms, views and topics, for the most part
 * straight from the state. Some rows wrap the data with done, others return it bare or under a key
 * of their own, so adding or removing done changes the shape that the app receives. One row
 * writes: it replaces the tag order as a whole.
 */
import type { TagOrderNode } from "../../src/foundation/records/tag";
import { done } from "../answers.ts";
import { SYSTEM_ADMIN } from "../data/agents.ts";
import { flatTopics } from "../data/topics.ts";
import { configOf } from "../data/workspace.ts";
import type { Row } from "../rows.ts";

/** The workspace's configuration and the workspaces that an agent can switch to. */
export const workspaceRows: Row[] = [
  {
    method: "GET",
    path: "tenant/config",
    answer: ({ workspace }) => done(configOf(workspace)),
  },
  {
    method: "GET",
    path: "tenant/brand",
    query: ["searchQuery?"],
    answer({ state, session, agent, query: { searchQuery = "" } }) {
      const text = searchQuery.toLowerCase();
      // A system administrator's search spans every workspace, but with an empty text even they
      // get just their own.
      const searchesAll = text !== "" && agent.role === SYSTEM_ADMIN;
      const offered = searchesAll ? state.workspaces : state.workspacesOf(session.userId);
      // The first brand names the workspace; without brands the name is undefined.
      const entries = offered.map(({ id, brands: [brand] }) => ({
        id,
        brandName: brand?.brandName,
      }));
      // An empty text is part of every name and keeps all entries. A missing brand name counts as
      // "", so that entry drops out once something is searched.
      return done(entries.filter(({ brandName = "" }) => brandName.toLowerCase().includes(text)));
    },
  },
  {
    method: "GET",
    path: "tenant/attributes/people",
    answer: ({ workspace }) => workspace.peopleProperties,
  },
  {
    method: "GET",
    path: "tenant/conversation-tag",
    answer: ({ workspace }) => done(workspace.tags),
  },
  {
    method: "GET",
    path: "tenant/conversation-tag/order",
    answer: ({ workspace }) => done(workspace.tagsOrder),
  },
  {
    method: "POST",
    path: "tenant/conversation-tag/order",
    body: ["tagsOrder"],
    answer({ workspace, body }) {
      workspace.tagsOrder = body.tagsOrder as TagOrderNode[];
      return done();
    },
  },
  { method: "GET", path: "tenant/form", answer: ({ workspace }) => done(workspace.forms) },
  {
    method: "GET",
    path: "tenant/macros",
    answer: ({ workspace }) => ({ macros: workspace.macros }),
  },
  { method: "GET", path: "tenant/views", answer: ({ workspace }) => workspace.views },
  {
    method: "GET",
    path: "tenant/http-targets",
    answer: ({ workspace }) => done(workspace.httpTargets),
  },
  {
    method: "GET",
    path: "helpdesk-agent/customerportal/status/all",
    // The first brand alone gets a true status: three brands give true, false, false.
    answer: ({ workspace }) =>
      workspace.brands.map(({ brandId }, index) => ({ brandId, helpcenterStatus: index === 0 })),
  },
  {
    method: "GET",
    path: "helpdesk-agent/customerportal/settings/:brandId?",
    answer: () => ({ agentFavourites: ["topic-tracking", "topic-returns"] }),
  },
  {
    method: "GET",
    path: "helpdesk-agent/scenarios/all/:brandId?",
    query: ["defaultLang?", "nativeLang?"],
    answer({ workspace: { topics, brandTopics }, params: { brandId = "" } }) {
      // Without a brandId, or for a brand without topics of its own, the workspace's shared topics
      // are used.
      const own = brandTopics[brandId] ?? topics;
      return done({ LIVE: own, ALL: own });
    },
  },
  {
    method: "GET",
    path: "helpdesk-agent/scenarios/:id",
    answer({ workspace: { topics, brandTopics }, params }) {
      // The shared topics come first, so they win if a brand's topic has the same scenarioId.
      const groups = [topics, ...Object.values(brandTopics)];
      const all = flatTopics(groups.flatMap((one) => [...one.ORDER, ...one.HELPANDSUPPORT]));
      // An unknown id is no error here: response is then undefined.
      return { response: all.find(({ scenarioId }) => scenarioId === params.id) };
    },
  },
];
