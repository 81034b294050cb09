/*
 * Chooses the component that draws a message by looking up its kind in a table, and hands it the
 * props unchanged. The table holds functions that return components, so a component is not touched
 * until a message asks for it. One part of the table is checked against the known kinds of
 * message, and the full one adds the headers and posts and may be asked for any string.
 */
import type { ComponentType } from "react";
import {
  CONVERSATION_MESSAGE_TYPE_BCA,
  CONVERSATION_MESSAGE_TYPE_CALL,
  CONVERSATION_MESSAGE_TYPE_DRAFT,
  CONVERSATION_MESSAGE_TYPE_FORWARD,
  CONVERSATION_MESSAGE_TYPE_NOTE,
  CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER,
  CONVERSATION_TYPE_FACEBOOK_POST,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER,
  CONVERSATION_TYPE_INSTAGRAM_POST,
  CONVERSATION_TYPE_LOG_A_CALL,
  MEDIA_TYPE_CAMPAIGN,
  MEDIA_TYPE_FB_COMMENT,
  MEDIA_TYPE_FILE,
  MEDIA_TYPE_FORM,
  MEDIA_TYPE_JOURNEY,
  MEDIA_TYPE_ORDER,
  MEDIA_TYPE_RATING,
  MEDIA_TYPE_TEXT,
  MEDIA_TYPE_YOTPO_AGENT_REPLY,
  MEDIA_TYPE_YOTPO_ANSWER,
  MEDIA_TYPE_YOTPO_QUESTION,
  MEDIA_TYPE_YOTPO_REVIEW,
} from "@/foundation/constants";
import type { BubbleProps } from "../bubbleProps";
import { AttachmentMessage } from "../bubbles/AttachmentMessage";
import { BCAMessage } from "../bubbles/bot/BCAMessage";
import { OrderMessage } from "../bubbles/bot/OrderMessage";
import { Aircall } from "../bubbles/calls/Aircall";
import { LogACall } from "../bubbles/calls/LogACall";
import { DraftMessage } from "../bubbles/DraftMessage";
import { ForwardConversation } from "../bubbles/ForwardConversation";
import { FormMessage } from "../bubbles/forms/FormMessage";
import { RatingMessage } from "../bubbles/forms/RatingMessage";
import { ScenarioMessage } from "../bubbles/forms/ScenarioMessage";
import { PrivateNote } from "../bubbles/PrivateNote";
import { CampaignBubble } from "../bubbles/reviews/CampaignBubble";
import { YotpoAgentMessage } from "../bubbles/reviews/YotpoAgentMessage";
import { YotpoCustomerMessage } from "../bubbles/reviews/YotpoCustomerMessage";
import { ChatBubbleTopHeader } from "../bubbles/social/ChatBubbleTopHeader";
import { FBComment } from "../bubbles/social/FBComment";
import { SocialPost } from "../bubbles/social/SocialPost";
import { TextMessage } from "../bubbles/TextMessage";
import { kindOf } from "../items";
import type { MessageKind } from "../messageFormatter";

/** A function, so that a bubble is loaded with the first message of its kind. */
type Bubble = () => ComponentType<BubbleProps>;

/**
 * The Record type demands an entry for every MessageKind, so a new kind without a bubble fails the
 * type check instead of leaving an empty row.
 */
const OF_MESSAGES: Record<MessageKind, Bubble> = {
  [MEDIA_TYPE_TEXT]: () => TextMessage,
  // Three kinds share one component. It gets the whole message, so it can still tell them apart.
  [MEDIA_TYPE_YOTPO_QUESTION]: () => YotpoCustomerMessage,
  [MEDIA_TYPE_YOTPO_ANSWER]: () => YotpoCustomerMessage,
  [MEDIA_TYPE_YOTPO_REVIEW]: () => YotpoCustomerMessage,
  [MEDIA_TYPE_YOTPO_AGENT_REPLY]: () => YotpoAgentMessage,
  [MEDIA_TYPE_ORDER]: () => OrderMessage,
  [MEDIA_TYPE_FB_COMMENT]: () => FBComment,
  [MEDIA_TYPE_CAMPAIGN]: () => CampaignBubble,
  [MEDIA_TYPE_JOURNEY]: () => ScenarioMessage,
  [MEDIA_TYPE_FILE]: () => AttachmentMessage,
  [MEDIA_TYPE_FORM]: () => FormMessage,
  [MEDIA_TYPE_RATING]: () => RatingMessage,
  // Conversation constants and media constants are keys of the same object, so their values must
  // differ: of two equal keys the later would win.
  [CONVERSATION_MESSAGE_TYPE_BCA]: () => BCAMessage,
  [CONVERSATION_MESSAGE_TYPE_NOTE]: () => PrivateNote,
  [CONVERSATION_MESSAGE_TYPE_CALL]: () => Aircall,
  [CONVERSATION_MESSAGE_TYPE_DRAFT]: () => DraftMessage,
  [CONVERSATION_TYPE_LOG_A_CALL]: () => LogACall,
  [CONVERSATION_MESSAGE_TYPE_FORWARD]: () => ForwardConversation,
};

/** Also of what stands above the messages. */
const BUBBLES: Partial<Record<string, Bubble>> = {
  ...OF_MESSAGES,
  // These follow the spread, so an entry here would replace a message's entry of the same key.
  [CONVERSATION_TYPE_FACEBOOK_MESSAGE_HEADER]: () => ChatBubbleTopHeader,
  [CONVERSATION_TYPE_INSTAGRAM_MESSAGE_HEADER]: () => ChatBubbleTopHeader,
  [CONVERSATION_TYPE_FACEBOOK_POST]: () => SocialPost,
  [CONVERSATION_TYPE_INSTAGRAM_POST]: () => SocialPost,
};

export function WhichBubbleToRender(props: BubbleProps) {
  // The call returns the component and does not render it. The entry gives the same component each
  // time, so React keeps a bubble's state between renders; a component created here would be
  // mounted anew with each one. In a reused row, a message of another component replaces the old
  // bubble, while one of the same component inherits its state.
  const Bubble = BUBBLES[kindOf(props.currentMessage)]?.();
  // An unknown kind draws nothing here instead of throwing, and the quote and reactions around it
  // can still appear.
  return Bubble ? <Bubble {...props} /> : null;
}
