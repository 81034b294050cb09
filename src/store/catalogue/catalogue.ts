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

/** As the service keeps them: what their attributes are stands in the configuration. */
const fetchServedForms = async () => listIn((await Forms.getAllForms()).data.data);

const hasFields = ({ attributes }: ConversationForm) => Boolean(attributes?.length);

const requireDefinitions = requireConfig("get/attributes/conversation");

const define =
  (forms: ConversationForm[]): Thunk<ConversationForm[]> =>
  (_, getState) => {
    const definitions = getAllConversationAttributes(getState().auth.config);
    return forms.map((form) => mergeForm(form, definitions));
  };

export const fetchAllForms = loadAction("forms/fetchAllForms", async ({ dispatch }) => {
  const forms = await fetchServedForms();
  if (forms.some(hasFields)) await dispatch(requireDefinitions);
  return dispatch(define(forms));
});

type Tagged = Pick<ConversationRecord, "tags">;

/** The form of a tag is also that of the tags below it, which only their tree knows. */
const lacksTagTree = (
  { forms, conversationTags }: RootState,
  { tags }: Tagged,
  { length } = forms.allForms,
) => Boolean(tags?.length && length && !conversationTags.rawList.length);

/** How the forms of a conversation are coming; nothing once it is known which they are. */
export function formsLoad(state: RootState, conversation: Tagged): LoadState | undefined {
  if (!state.forms.isLoaded) return state.forms.fetchAllForms;
  return lacksTagTree(state, conversation) ? state.conversationTags.getconversationTags : undefined;
}

/**
 * Before a close: forms that are not there are not the same as none. Fails where they cannot be had. Until
 * the start has loaded them, they come as the service keeps them.
 */
export const requireForms =
  (conversation: Tagged): Thunk<Promise<ConversationForm[]>> =>
  async (dispatch, getState) => {
    const { isLoaded, allForms } = getState().forms;
    const forms = isLoaded ? allForms : await fetchServedForms();
    if (lacksTagTree(getState(), conversation, forms))
      await dispatch(getConversationTags()).unwrap();
    return forms;
  };

/**
 * The same forms with their attributes as the workspace defines them. To some agents the definitions are
 * refused every time: then nobody knows what a form asks for, and it must not keep a conversation open.
 */
export const defineForms =
  (forms: ConversationForm[]): Thunk<Promise<ConversationForm[]>> =>
  async (dispatch) => {
    await dispatch(requireDefinitions).catch(() => {});
    return dispatch(define(forms));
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
