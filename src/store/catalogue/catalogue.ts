import { createAction } from "@reduxjs/toolkit";
import { getAllConversationAttributes } from "@/foundation/attributes/attributeLists";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ConversationForm } from "@/foundation/records/conversationForm";
import type { MacroRecord } from "@/foundation/records/macro";
import type { ScenarioCatalogue } from "@/foundation/records/topic";
import type { AttributeLists, PropertyDefinition } from "@/foundation/records/workspace";
import { Cookie } from "@/services/models/cookie";
import { Forms } from "@/services/models/forms";
import { Macro, type MacroList } from "@/services/models/macro";
import { PropertyConfig } from "@/services/models/propertyConfig";
import { Tenant } from "@/services/models/tenant";
import { Widgets } from "@/services/models/widgets";
import { idle, type LoadState, loadAction, trackLoad, trackLoads } from "../asyncAction";
import { keepUnchanged } from "../keepUnchanged";
import { requireConfig } from "../session/authSlice";
import type { RootState, Thunk } from "../store";
import { getConversationTags } from "../tags/tagsSlice";
import { errorText, listIn } from "../workspace/failures";
import { workspaceReducer } from "../workspace/workspaceReducer";
import { mergeForm } from "./mergeForm";

type Topics = NonNullable<ScenarioCatalogue["data"]>;

/** The knowledge base, in the language that the brand works in. */
export const fetchAllTopics = loadAction<Topics>("topics/fetchAllTopics", async ({ getState }) => {
  const { config } = getState().auth;
  if (!config) throw new Error("The brand is not loaded");
  const brand = config["get/brand/single"];
  const defaultLang = textOf(brand?.language);
  const nativeLang = textOf(config["tenantbrands/activeLang"]) || defaultLang;
  const answer = await Widgets.getAllScenarios(brand?.brandId ?? "", { defaultLang, nativeLang });
  return answer.data ?? {};
});

const textOf = (value: unknown) => (typeof value === "string" ? value : "");

export const fetchAllForms = loadAction("forms/fetchAllForms", async ({ dispatch, getState }) => {
  const { data: forms } = (await Forms.getAllForms()).data;
  if (!Array.isArray(forms)) throw new Error("The service sent no forms");
  await dispatch(requireConfig("get/attributes/conversation"));
  const definitions = getAllConversationAttributes(getState().auth.config);
  return forms.map((form) => mergeForm(form, definitions));
});

type Tagged = Pick<ConversationRecord, "tags">;

/** The form of a tag is also that of the tags below it, which only their tree knows. */
const lacksTagTree = ({ forms, conversationTags }: RootState, { tags }: Tagged) =>
  Boolean(tags?.length && forms.allForms.length && !conversationTags.rawList.length);

/** How the forms of a conversation are coming; nothing once it is known which they are. */
export function formsLoad(state: RootState, conversation: Tagged): LoadState | undefined {
  if (!state.forms.isLoaded) return state.forms.fetchAllForms;
  return lacksTagTree(state, conversation) ? state.conversationTags.getconversationTags : undefined;
}

/** Before a close: forms that are not there are not the same as none. Fails where they cannot be had. */
export const requireForms =
  (conversation: Tagged): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!getState().forms.isLoaded) await dispatch(fetchAllForms()).unwrap();
    if (lacksTagTree(getState(), conversation)) await dispatch(getConversationTags()).unwrap();
  };

/** These fail with a text: one of their own, or that of the failure. */
const textLoad = <Result>(type: string, request: () => Promise<Result>, failureText?: string) =>
  loadAction(type, () =>
    request().catch((failure) => {
      throw failureText ?? errorText(failure);
    }),
  );

export const getOrderProperties = textLoad(
  "orderProperties/getOrderProperties",
  async () => listIn(await PropertyConfig.get()),
  "The order properties could not be loaded",
);
export const getPersonsProperties = textLoad(
  "personProperties/getPersonsProperties",
  async () => (await Tenant.getAllPersonsListing()).data,
  "The customer properties could not be loaded",
);
export const fetchMacros = textLoad(
  "macros/fetchMacros",
  async () => listIn((await Macro.fetchAll<MacroList>()).data.macros),
  "The macros could not be loaded",
);
export const fetchInitialOnlineCookies = textLoad(
  "cookieOnlineStatus/fetchInitialOnlineCookies",
  async (): Promise<OnlineStatus> =>
    Object.fromEntries((await Cookie.getCookiesStatuses()).map((id) => [id, true])),
);

/** By visitor; one who is not listed is offline. */
type OnlineStatus = Record<string, boolean>;

/** A visitor came or left. */
export const changeCookieOnlineStatus = createAction<{ cookieId: string; status: boolean }>(
  "cookieOnlineStatus/changeCookieOnlineStatus",
);

/** Until they are loaded, two of the records are an empty list, in which no field is found either. */
const notLoaded: never[] = [];

export const topicsReducer = workspaceReducer(
  { allTopics: notLoaded as Topics, fetchAllTopics: idle },
  (builder) => trackLoads(builder, { allTopics: fetchAllTopics }),
);
export const formsReducer = workspaceReducer(
  { allForms: [] as ConversationForm[], fetchAllForms: idle, isLoaded: false },
  (builder) =>
    trackLoad(
      builder,
      fetchAllForms,
      (state) => state.fetchAllForms,
      (state, forms) => {
        state.allForms = keepUnchanged(state.allForms, forms);
        state.isLoaded = true;
      },
    ),
);
export const orderPropertiesReducer = workspaceReducer(
  { data: [] as PropertyDefinition[], ...idle },
  (builder) => trackLoads(builder, { data: getOrderProperties }),
);
export const personPropertiesReducer = workspaceReducer(
  { data: notLoaded as AttributeLists, ...idle },
  (builder) => trackLoads(builder, { data: getPersonsProperties }),
);
export const macrosReducer = workspaceReducer({ data: [] as MacroRecord[], ...idle }, (builder) =>
  trackLoads(builder, { data: fetchMacros }),
);
export const cookieOnlineStatusReducer = workspaceReducer(
  { onlineStatus: {} as OnlineStatus, ...idle },
  (builder) => {
    builder.addCase(changeCookieOnlineStatus, ({ onlineStatus }, { payload }) => {
      onlineStatus[payload.cookieId] = payload.status;
    });
    trackLoads(builder, { onlineStatus: fetchInitialOnlineCookies });
  },
);
