/*
 * Turns the name of a widget into its component and draws it inside a common block. The table maps
 * names to components, and RenderWidget looks up the row, hands on the customer's details and
 * draws nothing for a name it does not find. Since all widgets receive the same props, a new one
 * needs only a row here.
 */
import type { ComponentType } from "react";
import { OrderWidget } from "@/commerce/card/OrderWidget";
import { DraftOrderWidget } from "@/commerce/drafts/DraftOrderWidget";
import { SmileIO } from "@/commerce/loyalty/SmileIO";
import { RechargeWidget } from "@/commerce/subscriptions/RechargeWidget";
import { RetextionWidget } from "@/commerce/subscriptions/RetextionWidget";
import { SummaryWidget } from "@/commerce/summary/SummaryWidget";
import {
  CONVERSATIONS_WIDGET,
  CUSTOMER_PROFILE_WIDGET,
  DRAFT_ORDERS_WIDGET,
  KNOWLEDGE_BASE_WIDGET,
  NOTES_WIDGET,
  ORDERS_WIDGET,
  RECHARGE_WIDGET,
  RETEXTION_WIDGET,
  SMILE_WIDGET,
  SUMMARY_WIDGET,
  type WidgetName,
} from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { UserInfo } from "../attributes/UserInfo";
import type { KnowledgeBaseState } from "../knowledge/knowledgeState";
import { KnowledgeBase } from "../knowledge/panel/KnowledgeBase";
import { ConversationsWidget } from "./conversations/ConversationsWidget";
import { NotesWidget } from "./notes/NotesWidget";
import { WidgetBlock } from "./WidgetBlock";

/** What the profile knows of the customer. A widget without a `creatorId` asks for nothing. */
export interface WidgetProps {
  conversationDetails: Partial<ConversationRecord>;
  creator: Partial<CreatorRecord>;
  /** The customer's, or the visitor's. */
  creatorId?: string;
  email?: string;
  appClientId?: string;
  /**
   * Optional, so a widget that reads topics has to allow for their absence.
   */
  topicsData?: KnowledgeBaseState;
}

/** The widget of each name. A name without a row draws nothing. */
const widgets: { [name in WidgetName]?: () => ComponentType<WidgetProps> } = {
  // Each row is a function, so the imported component is read when a widget is drawn and not while
  // the modules are still loading. A row must return the same component each time: one created
  // inside the function would be new to React on every render, and the widget would lose its
  // state.
  [CUSTOMER_PROFILE_WIDGET]: () => UserInfo,
  [CONVERSATIONS_WIDGET]: () => ConversationsWidget,
  [ORDERS_WIDGET]: () => OrderWidget,
  [KNOWLEDGE_BASE_WIDGET]: () => KnowledgeBase,
  [RECHARGE_WIDGET]: () => RechargeWidget,
  [RETEXTION_WIDGET]: () => RetextionWidget,
  [SMILE_WIDGET]: () => SmileIO,
  [DRAFT_ORDERS_WIDGET]: () => DraftOrderWidget,
  [SUMMARY_WIDGET]: () => SummaryWidget,
  [NOTES_WIDGET]: () => NotesWidget,
};

/**
 * The name is used for the lookup only, and the remaining props go to the widget as they are.
 */
export function RenderWidget({ name, ...props }: WidgetProps & { name: WidgetName }) {
  const Widget = widgets[name]?.();
  // The block is inside the check, so a name without a component leaves no empty frame in the
  // column.
  return Widget ? (
    <WidgetBlock>
      <Widget {...props} />
    </WidgetBlock>
  ) : null;
}
