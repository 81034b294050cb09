import { useEffect } from "react";
import { AiAssist } from "@/assistant/AiAssist";
import { Editor } from "@/composer/Editor";
import { EditorHead } from "@/composer/header/EditorHead";
import RichTextEditor from "@/composer/richText";
import { EditorBar } from "@/composer/sendBar/EditorBar";
import { ConversationScreen } from "@/conversation/ConversationScreen";
import { ConversationComposer } from "@/conversation/reply/ConversationComposer";
import { ActionsTray } from "@/conversation/screen/ActionsTray";
import { ChatTab } from "@/conversation/screen/ChatTab";
import { ConversationHeader } from "@/conversation/screen/ConversationHeader";
import { ConversationTabs } from "@/conversation/screen/ConversationTabs";
import { useAppSelector } from "@/store/hooks";
import { Bubble } from "@/timeline/bubbles/Bubble";
import { TextMessage } from "@/timeline/bubbles/TextMessage";
import { MessageHtml } from "@/timeline/html/MessageHtml";
import { prepareHtml } from "@/timeline/html/prepareHtml";
import { MessageList } from "@/timeline/MessageList";
import { MessageRow } from "@/timeline/rows/MessageRow";
import { WhichBubbleToRender } from "@/timeline/rows/WhichBubbleToRender";

/** A module runs when something of it is first used; these are what a tap on a conversation uses. */
const OF_A_CONVERSATION: (() => unknown)[] = [
  () => ConversationScreen,
  () => [ConversationHeader, ConversationTabs, ActionsTray],
  () => [ChatTab, MessageList, MessageRow, WhichBubbleToRender],
  () => [Bubble, TextMessage, MessageHtml],
  () => prepareHtml("<p>Hello</p>"),
  () => [ConversationComposer, Editor, EditorHead, EditorBar],
  () => RichTextEditor,
  () => AiAssist,
];

/** The rows come first, and a frame may be drawn between two steps. */
const START_MS = 1000;
const STEP_MS = 50;

/** While the agent reads the first rows, the phone does what would else hold up the first tap. */
export function useWarmUp(): void {
  const hasRows = useAppSelector(({ inbox }) => inbox.OPEN.length > 0);
  useEffect(() => {
    if (!hasRows) return;
    const timers = OF_A_CONVERSATION.map((use, place) =>
      setTimeout(use, START_MS + place * STEP_MS),
    );
    return () => timers.forEach(clearTimeout);
  }, [hasRows]);
}
