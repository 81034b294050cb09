import { type ActionReducerMapBuilder, createReducer } from "@reduxjs/toolkit";
import { beginsSession } from "../screens/newSession";

/** A slice of one workspace's data: no other session ever finds it, also when its own load fails. */
export function workspaceReducer<State extends object>(
  initialState: State,
  build: (builder: ActionReducerMapBuilder<State>) => void,
) {
  return createReducer<State>(initialState, (builder) => {
    build(builder);
    builder.addMatcher(beginsSession, () => initialState);
  });
}
