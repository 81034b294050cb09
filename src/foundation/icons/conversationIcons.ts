/*
 * Picks the SVG text of the icon for a conversation's type. The icons drawn here join those of the
 * channels in one map, built once when the module loads, and the lookup falls back to the chat
 * icon. Callers get plain SVG text, so recolouring can be done by replacing the one colour in it;
 * a second colour in a drawing would escape that.
 */
import {
  CONVERSATION_MESSAGE_TYPE_FORWARD,
  CONVERSATION_TYPE_AIRCALL,
  CONVERSATION_TYPE_ATTENTIVE,
  CONVERSATION_TYPE_CONTACT_FORM,
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_FACEBOOK,
  CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT,
  CONVERSATION_TYPE_FACEBOOK_FEED_POST,
  CONVERSATION_TYPE_FACEBOOK_MESSAGE,
  CONVERSATION_TYPE_INSTAGRAM,
  CONVERSATION_TYPE_INSTAGRAM_COMMENT,
  CONVERSATION_TYPE_INSTAGRAM_MENTION,
  CONVERSATION_TYPE_INSTAGRAM_MESSAGE,
  CONVERSATION_TYPE_LOG_A_CALL,
  CONVERSATION_TYPE_PHONE,
  CONVERSATION_TYPE_TWILIO_SMS,
  CONVERSATION_TYPE_WHATSAPP,
  YOTPO_PRIVATE_COMMENT,
  YOTPO_PUBLIC_COMMENT,
} from "../constants";
import {
  aircallIconXml,
  attentiveIconXml,
  emailIconXml,
  facebookIconXml,
  instagramIconXml,
  liveChatIconXml,
  smsIconXml,
  whatsappIconXml,
} from "./channelIcons";

// Like the icons of the channels, these are painted in "#5C5F62" alone.

const facebookMessageIconXml = `<svg width="20" height="20" viewBox="0 0 20 20" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M3.57 12.75A7.1 7.1 0 1 1 6.67 16.02L3.1 16.9Z" stroke="#5C5F62" stroke-width="1.5" stroke-linejoin="round"/>
<path d="M5.8 11.7 9 8.1l2.1 1.75L14.2 7.8 11 11.4 8.9 9.65Z" fill="#5C5F62"/>
</svg>`;

/**
 * A filled arrow with its tip on the left and its tail bending down to the right. The canvas is
 * not square, so a square frame leaves blank space around it.
 */
const forwardIconXml = `<svg width="16" height="13" viewBox="0 0 16 13" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M6 .6v2.9c5.4.2 8.7 3 9.5 9-2-3.5-4.9-5-9.5-5v2.9L.6 5.5Z" fill="#5C5F62"/>
</svg>`;

/**
 * Two speech bubbles. The outline of the rear one is left open where the front one lies, because
 * nothing is filled and its line would show through. Both take their stroke from the group.
 */
const privateCommentIconXml = `<svg width="17" height="17" viewBox="0 0 17 17" fill="none" xmlns="http://www.w3.org/2000/svg">
<g stroke="#5C5F62" stroke-width="1.2" stroke-linecap="round" stroke-linejoin="round">
<path d="M5 9.3H4.1L2.4 10.9V9.2A1.9 1.9 0 0 1 1 7.4V2.9A1.9 1.9 0 0 1 2.9 1H10a1.9 1.9 0 0 1 1.9 1.9v1.4"/>
<path d="M7.9 6.4h6.2A1.9 1.9 0 0 1 16 8.3v3.6a1.9 1.9 0 0 1-1.6 1.9V16l-2.7-2.1H7.9A1.9 1.9 0 0 1 6 12V8.3a1.9 1.9 0 0 1 1.9-1.9Z"/>
</g>
</svg>`;

/**
 * A globe: a circle of radius 6.5 around 8,8, an ellipse and two level lines. The lines run from 2
 * to 14 because at 2.3 above or below the centre the circle is about 6.1 wide to each side.
 */
const publicCommentIconXml = `<svg width="16" height="16" viewBox="0 0 16 16" fill="none" xmlns="http://www.w3.org/2000/svg">
<path d="M1.5 8a6.5 6.5 0 1 0 13 0a6.5 6.5 0 1 0-13 0ZM5.2 8c0 3.6 1.25 6.5 2.8 6.5s2.8-2.9 2.8-6.5S9.55 1.5 8 1.5 5.2 4.4 5.2 8ZM2 5.7h12M2 10.3h12" stroke="#5C5F62" stroke-width="1.2"/>
</svg>`;

/**
 * Several types may share an icon, but each key holds one: if two constants had the same value,
 * the later entry would win. A map also keeps names such as "constructor" from finding something
 * inherited, as they would on a plain object.
 */
const ICONS = new Map<string, string>([
  [CONVERSATION_TYPE_EMAIL, emailIconXml],
  [CONVERSATION_TYPE_CONTACT_FORM, emailIconXml],
  [CONVERSATION_TYPE_INSTAGRAM, instagramIconXml],
  [CONVERSATION_TYPE_INSTAGRAM_MESSAGE, instagramIconXml],
  [CONVERSATION_TYPE_INSTAGRAM_MENTION, instagramIconXml],
  [CONVERSATION_TYPE_INSTAGRAM_COMMENT, instagramIconXml],
  [CONVERSATION_TYPE_FACEBOOK, facebookIconXml],
  [CONVERSATION_TYPE_FACEBOOK_FEED_POST, facebookIconXml],
  [CONVERSATION_TYPE_FACEBOOK_FEED_COMMENT, facebookIconXml],
  [CONVERSATION_TYPE_FACEBOOK_MESSAGE, facebookMessageIconXml],
  [CONVERSATION_MESSAGE_TYPE_FORWARD, forwardIconXml],
  [CONVERSATION_TYPE_WHATSAPP, whatsappIconXml],
  [CONVERSATION_TYPE_AIRCALL, aircallIconXml],
  [CONVERSATION_TYPE_LOG_A_CALL, aircallIconXml],
  [CONVERSATION_TYPE_PHONE, aircallIconXml],
  [CONVERSATION_TYPE_TWILIO_SMS, smsIconXml],
  [CONVERSATION_TYPE_ATTENTIVE, attentiveIconXml],
  [YOTPO_PRIVATE_COMMENT, privateCommentIconXml],
  [YOTPO_PUBLIC_COMMENT, publicCommentIconXml],
]);

/** Chat stands for whatever has no icon of its own. */
export function conversationIconXml(conversationType = ""): string {
  // A missing type arrives here as an empty text.
  return ICONS.get(conversationType) ?? liveChatIconXml;
}
