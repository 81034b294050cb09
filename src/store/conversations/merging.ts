import { createAction } from "@reduxjs/toolkit";

/**
 * A conversation has become part of another one. Whoever keeps something that the agent has written
 * there, under way, failed or not yet sent, keeps it for the other one from now on.
 */
export const conversationMoved = createAction<{ owner: string; from: string; to: string }>(
  "conversations/conversationMoved",
);

export interface Successors {
  /** What conversations have become part of, by their ids, since the app was started. */
  successors: Record<string, string>;
}

/** The conversation in which that of an id goes on: mostly itself. */
export const idNow = ({ successors }: Successors, id: string): string => successors[id] ?? id;
