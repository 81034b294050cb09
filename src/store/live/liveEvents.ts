import { createSlice, type PayloadAction, prepareAutoBatched } from "@reduxjs/toolkit";
import { useEffectEvent, useLayoutEffect } from "react";
import type { Thunk } from "../store";
import type { LiveEventData } from "./liveEventData";

type EventType = keyof LiveEventData;

export type LiveEvent<Type extends EventType = EventType> = {
  [Each in Type]: { eventType: Each; eventData: LiveEventData[Each] };
}[Type];

/** One plain function for each kind of event that a screen reacts to. */
export type LiveEventHandlers = { [Type in EventType]?: (data: LiveEventData[Type]) => void };

const webhookEvent = createSlice({
  name: "webhookEvent",
  initialState: {} as Partial<LiveEvent>,
  reducers: {
    // Hundreds may come at once: who draws the state is told once a frame.
    triggerWebhookEvent: {
      reducer: (_, { payload }: PayloadAction<LiveEvent>) => payload,
      prepare: prepareAutoBatched<LiveEvent>(),
    },
  },
});

export const { triggerWebhookEvent } = webhookEvent.actions;
/** The last event. Whoever must not miss one listens to them instead. */
export const webhookEventReducer = webhookEvent.reducer;

type Listener = (event: LiveEvent) => void;

const listeners = new Set<Listener>();

/** Every event, once and in order. Gives what ends it. */
export function hearEvents(listener: Listener): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Gives an event to the store and then to every screen that is open, each in its turn. */
export const relayEvent =
  (event: LiveEvent): Thunk =>
  (dispatch) => {
    dispatch(triggerWebhookEvent(event));
    for (const handle of [...listeners]) {
      try {
        handle(event);
      } catch (failure) {
        // The other screens still want it.
        console.error(failure);
      }
    }
  };

/**
 * Hands a screen every event while it is open, once and in order. Several may come before the screen
 * is drawn again: handlers read the state as it is then, not what the last drawing saw.
 */
export function useLiveEvents(handlers: LiveEventHandlers): void {
  const handle = useEffectEvent((event: LiveEvent) => runHandler(handlers, event));
  useLayoutEffect(() => hearEvents((event) => handle(event)), []);
}

function runHandler<Type extends EventType>(
  handlers: LiveEventHandlers,
  { eventType, eventData }: LiveEvent<Type>,
): void {
  handlers[eventType]?.(eventData);
}
