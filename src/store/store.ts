import { combineReducers, configureStore } from "@reduxjs/toolkit";
import { setStore } from "@/foundation/storeAccess";
import { storage } from "@/platform/storage";
import { refreshSessionWith } from "@/services/http/sessionClient";
import { filtersReducer } from "./filters/filtersSlice";
import { createPersistor, restorable } from "./persistence";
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

const reducer = combineReducers({
  startup: startupReducer,
  user: userReducer,
  theme: themeReducer,
  auth: authReducer,
  filters: filtersReducer,
  search: searchReducer,
  inbox: inboxReducer,
  deepLink: deepLinkReducer,
  aiAssist: aiAssistReducer,
  editorStates: editorStatesReducer,
  system: systemReducer,
  conversationList: conversationListReducer,
});

export type RootState = ReturnType<typeof reducer>;
export type AppDispatch = typeof store.dispatch;

export const store = configureStore({
  reducer: restorable(reducer),
  // The state may hold failures as they came, and nothing else looks at it on the way.
  middleware: (standard) =>
    standard({ serializableCheck: false, immutableCheck: false, actionCreatorCheck: false }),
  devTools: false,
});

export const persistor = createPersistor(store, storage);

setStore(store);
refreshSessionWith(() => store.dispatch(refreshSession()));
