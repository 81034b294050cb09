/*
 * Positions the choices that it is given relative to the composer. The conversation's state tells
 * whether the composer is full and holds a reply, the store where the editor's top bound is, and
 * popoverPlace turns these and the window's height into a top and a direction.
 */
import type { ReactNode } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useAppSelector } from "@/store/hooks";
import { type OpenConversation, useConversationState } from "../openConversation";
import { popoverPlace } from "./composerLayout";

interface InsertPopoverFrameProps {
  conversation: OpenConversation;
  /** The choices for the active special key. */
  children?: ReactNode;
}

/** Stands above the composer, or at the caret while the composer fills the screen. */
export function InsertPopoverFrame({ conversation, children }: InsertPopoverFrameProps) {
  const isFull = useConversationState(conversation, (state) => state.isFull);
  const isReply = useConversationState(conversation, (state) => state.replyObj !== undefined);
  const editorTopBound = useAppSelector(({ editorStates }) => editorStates.editorTopBound);
  const windowHeight = useWindowDimensions().height;
  const { top, opensUpwards } = popoverPlace({ isFull, editorTopBound, isReply, windowHeight });
  // The shift by its own height puts the frame's lower edge on `top`: 120 points high with a top
  // of 350, it covers 230 to 350.
  return <View style={[styles.frame, { top }, opensUpwards && styles.upwards]}>{children}</View>;
}

const styles = StyleSheet.create({
  frame: { position: "absolute", left: 15, right: 15 },
  upwards: { transform: [{ translateY: "-100%" }] },
});
