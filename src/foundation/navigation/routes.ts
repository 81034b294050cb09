import type { NavigatorScreenParams } from "@react-navigation/native";
import type { RemotePackage } from "@/platform/updates";
import type { ConversationStatus } from "../constants";
import type { ConversationRecord } from "../records/conversation";
import type { ChatItem, MessagesPage, TimelineMessage } from "../records/message";
import type { OrderRecord } from "../records/order";
import type { PersonRecord } from "../records/person";
import type { RetextionSubscriptionRecord, SubscriptionRecord } from "../records/subscription";
import type { VersionCheckFile } from "../records/versions";
import type { ViewRecord } from "../records/view";

export interface VerifyCodeParams {
  phone: string;
  sessionId: string;
  username: string;
  shouldRemember: boolean;
}

/** Changes the opener's map of conversations in place, keyed by id. */
export type UpdateConversations = (
  change: (conversations: Record<string, ConversationRecord>) => void,
) => void;

export interface ConversationRouteParams {
  /** Without it the store's selected conversation is shown. */
  conversationData?: ConversationRecord;
  /** Asked for at the tap, so that it travels while the screen is drawn. */
  firstPage?: () => Promise<MessagesPage>;
  setconversationData?: UpdateConversations;
  setConversationAsRead?: (conversationId: string) => void;
}

export interface FiltersModalParams {
  /** Filters the inbox, or makes or edits a view. */
  mode: "filters" | "new-view";
  /** The status of the conversations that the inbox shows, and what changes it. */
  statusTypeState?: ConversationStatus;
  setStatusTypeState?: (status: ConversationStatus) => void;
  viewData?: ViewRecord;
}

/** What a new conversation starts from. */
export interface ComposeParams {
  /** "email", "twilio-sms", "messenger+email" or "messenger"; a mail without it. */
  currentChannel?: string;
  /** To whom it goes. */
  selectedItem?: Partial<PersonRecord>;
  emailTo?: string;
  /** Opens the inbox's sheet for a new customer. */
  handlePresentModalPress?: () => void;
}

export interface OrderModalParams {
  /** The record of the order as a message holds it, unchecked. */
  orderDetails: Record<string, unknown>;
  messageDetails?: TimelineMessage;
}

/** A record as its card in the customer's profile showed it. */
type Listed<Item extends { id: string }> = Item & { orderDbId: string };

export type AuthRoutes = {
  Login: undefined;
  VerifyCode: VerifyCodeParams;
  ForgotPassword: { email?: string } | undefined;
};

export type TabRoutes = {
  Views: undefined;
  Inbox: undefined;
  Search: NavigatorScreenParams<SearchRoutes> | undefined;
  More: undefined;
};

export type SearchRoutes = {
  ConversationSearch: undefined;
  CustomerSearch: { query: string };
};

export type HomeRoutes = {
  Home: NavigatorScreenParams<TabRoutes> | undefined;
  Conversation: ConversationRouteParams | undefined;
  CustomerProfile: undefined;
};

export type RootRoutes = {
  Auth: NavigatorScreenParams<AuthRoutes> | undefined;
  Main: NavigatorScreenParams<HomeRoutes> | undefined;
  UpdateScreen: { updateDetails: VersionCheckFile };
  CodePushUpdate: { remotePackage: RemotePackage };
  FiltersModal: FiltersModalParams | undefined;
  OrderModal: OrderModalParams;
  DraftOrderModal: { orderDetails: Listed<OrderRecord> };
  RechargeModal: { orderDetails: Listed<SubscriptionRecord> };
  RetextionModal: { orderDetails: Listed<RetextionSubscriptionRecord>; appClientId?: string };
  NotificationSettings: undefined;
  InboxSettings: undefined;
  OrganizationSettings: undefined;
  ProfileSettings: undefined;
  Compose: ComposeParams | undefined;
  HTMLModal: { currentMessage?: ChatItem } | undefined;
};

/** Every route is reached by its name from anywhere, whichever navigator holds it. */
export type AppRoutes = RootRoutes & AuthRoutes & HomeRoutes & TabRoutes & SearchRoutes;

declare global {
  namespace ReactNavigation {
    interface RootParamList extends AppRoutes {}
  }
}
