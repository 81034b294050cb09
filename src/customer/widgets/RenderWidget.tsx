import type { ComponentType } from "react";
import { CUSTOMER_PROFILE_WIDGET, type WidgetName } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { UserInfo } from "../attributes/UserInfo";

/** What the profile knows of the customer. A widget without a `creatorId` asks for nothing. */
export interface WidgetProps {
  conversationDetails: Partial<ConversationRecord>;
  creator: Partial<CreatorRecord>;
  /** The customer's, or the visitor's. */
  creatorId?: string;
  email?: string;
  appClientId?: string;
}

/** The widget of each name. A name without a row draws nothing. */
const widgets: { [name in WidgetName]?: () => ComponentType<WidgetProps> } = {
  [CUSTOMER_PROFILE_WIDGET]: () => UserInfo,
};

export function RenderWidget({ name, ...props }: WidgetProps & { name: WidgetName }) {
  const Widget = widgets[name]?.();
  return Widget ? (
    <ErrorBoundary>
      <Widget {...props} />
    </ErrorBoundary>
  ) : null;
}
