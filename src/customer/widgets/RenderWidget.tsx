import type { ComponentType } from "react";
import { CONVERSATIONS_WIDGET, NOTES_WIDGET, type WidgetName } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { ConversationsWidget } from "./conversations/ConversationsWidget";
import { NotesWidget } from "./notes/NotesWidget";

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
  [CONVERSATIONS_WIDGET]: () => ConversationsWidget,
  [NOTES_WIDGET]: () => NotesWidget,
};

export function RenderWidget({ name, ...props }: WidgetProps & { name: WidgetName }) {
  const Widget = widgets[name]?.();
  return Widget ? (
    <ErrorBoundary>
      <Widget {...props} />
    </ErrorBoundary>
  ) : null;
}
