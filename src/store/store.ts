/*
 * Builds the Redux store from the reducers of the slices and derives the types with which the rest
 * of the program reads state and dispatches. Importing it also has effects: it starts the
 * persistor, has unsent messages recovered once the state is restored, and hands the store to live
 * events, to the shared store access and to the HTTP client. The store has to exist before these
 * connections are made, so they stand at the end.
 */
import { combineReducers, configureStore } from "@reduxjs/toolkit";
import { setStore } from "@/foundation/storeAccess";
import { storage } from "@/platform/storage";
import { refreshSessionWith } from "@/services/http/sessionClient";
import {
  cookieOnlineStatusReducer,
  formsReducer,
  macrosReducer,
  orderPropertiesReducer,
  personPropertiesReducer,
  topicsReducer,
} from "./catalogue/catalogue";
import { conversationsReducer } from "./conversations/conversationsSlice";
import { hearOfMerges } from "./conversations/merging";
import { recoverUnsentMessages } from "./conversations/unsentMessages";
import { editorReducer } from "./editor/editorSlice";
import { filtersReducer } from "./filters/filtersSlice";
import { hearEvents, webhookEventReducer } from "./live/liveEvents";
import {
  customerTypingReducer,
  operatorTypingReducer,
  operatorViewingReducer,
} from "./live/presence";
import { createPersistor, restorable } from "./persistence";
import {
  conversationAttributesReducer,
  creatorPropertiesReducer,
  orderTokenAttributesReducer,
} from "./properties/propertyCaches";
import { aiAssistReducer } from "./screens/aiAssistSlice";
import { conversationListReducer } from "./screens/conversationListSlice";
import { deepLinkReducer } from "./screens/deepLinkSlice";
import { editorStatesReducer } from "./screens/editorStatesSlice";
import { inboxReducer } from "./screens/inboxSlice";
import { searchReducer } from "./screens/searchSlice";
import { authReducer } from "./session/authSlice";
import { userReducer } from "./session/pushToken";
import { refreshSession } from "./session/session";
import { systemReducer } from "./session/systemSlice";
import { themeReducer } from "./session/themeSlice";
import { startupReducer } from "./startup/startup";
import { conversationTagsReducer } from "./tags/tagsSlice";
import { channelsReducer } from "./workspace/channelsSlice";

/**
 * The keys are the names under which state is read elsewhere: startup.ts, for one, relies on auth,
 * inbox and startup. Renaming a key changes RootState and breaks its readers.
 */
const reducer = combineReducers({
  startup: startupReducer,
  user: userReducer,
  theme: themeReducer,
  auth: authReducer,
  filters: filtersReducer,
  conversationTags: conversationTagsReducer,
  conversations: conversationsReducer,
  search: searchReducer,
  editor: editorReducer,
  inbox: inboxReducer,
  deepLink: deepLinkReducer,
  aiAssist: aiAssistReducer,
  editorStates: editorStatesReducer,
  system: systemReducer,
  channels: channelsReducer,
  topics: topicsReducer,
  forms: formsReducer,
  cookieOnlineStatus: cookieOnlineStatusReducer,
  operatorViewing: operatorViewingReducer,
  operatorTyping: operatorTypingReducer,
  customerTyping: customerTypingReducer,
  orderProperties: orderPropertiesReducer,
  personProperties: personPropertiesReducer,
  webhookEvent: webhookEventReducer,
  macros: macrosReducer,
  conversationAttributes: conversationAttributesReducer,
  creatorProperties: creatorPropertiesReducer,
  conversationList: conversationListReducer,
  orderTokenAttributes: orderTokenAttributesReducer,
});

/**
 * Taken from the combined reducer and not from the store, whose own definition needs RootState;
 * the type would otherwise refer to itself.
 */
export type RootState = ReturnType<typeof reducer>;
export type AppStore = typeof store;
/**
 * Comes from the configured store, so it knows the thunk middleware: dispatching a
 * Thunk<Promise<boolean>> is typed as giving that promise.
 */
export type AppDispatch = AppStore["dispatch"];
/** For what reads the latest state and changes it, in actions or outside of them. */
export interface StoreApi {
  dispatch: AppDispatch;
  getState: () => RootState;
}
/** An action that needs the state, or dispatches others. Dispatching it gives the result. */
export type Thunk<Result = void> = (dispatch: AppDispatch, getState: () => RootState) => Result;

/**
 * The standard middleware stays in place because thunks depend on it; just its checks are switched
 * off. A mutation of the state outside a reducer is therefore not reported by the middleware.
 */
export const store = configureStore({
  reducer: restorable<RootState>(reducer),
  // The state may hold failures as they came, and nothing else looks at it on the way.
  middleware: (standard) =>
    standard({ serializableCheck: false, immutableCheck: false, actionCreatorCheck: false }),
  devTools: false,
});

export const persistor = createPersistor(store, storage);
// Recovery works on the restored state, so it has to follow the restoring. Nothing waits for it
// here: the store can be used, and may still hold its initial state, before this runs.
persistor.restoring.then(() => store.dispatch(recoverUnsentMessages()));

hearEvents((event) => hearOfMerges(store.dispatch, event));
setStore(store);
// The client gets a function to call when it needs a refresh, so it does not have to import the
// store, which imports the client. The result of the dispatch is passed back to it.
refreshSessionWith(() => store.dispatch(refreshSession()));
