import {
  type ActionReducerMapBuilder,
  type AsyncThunk,
  createAsyncThunk,
  type Draft,
} from "@reduxjs/toolkit";
import type { AppDispatch, RootState } from "./store";

export interface ActionApi {
  dispatch: AppDispatch;
  getState: () => RootState;
}

interface ThunkTypes {
  state: RootState;
  dispatch: AppDispatch;
  rejectValue: unknown;
}

/**
 * An action that takes time. What its body throws becomes the payload of the rejected phase as it
 * is, and awaiting the dispatched action never fails.
 */
export function asyncAction<Result, Argument = void>(
  type: string,
  body: (api: ActionApi, argument: Argument) => Promise<Result>,
) {
  return createAsyncThunk<Result, Argument, ThunkTypes>(
    type,
    async (argument, { dispatch, getState, rejectWithValue }) => {
      try {
        return await body({ dispatch, getState }, argument);
      } catch (thrown) {
        return rejectWithValue(thrown);
      }
    },
  );
}

const OTHER_SESSION = Symbol("began in another session");

/** Tells sessions apart: another agent, another workspace, or a new sign-in. */
export function sessionId({ auth: { token } }: RootState): string {
  return token ? [token.tenantId, token.operatorId, token.refresh].join() : "";
}

/** A load of the workspace's data. What arrives after the session has ended is dropped. */
export function loadAction<Result, Argument = void>(
  type: string,
  request: (api: ActionApi, argument: Argument) => Promise<Result>,
) {
  return asyncAction<Result, Argument>(type, async (api, argument) => {
    const began = sessionId(api.getState());
    const isCurrent = () => sessionId(api.getState()) === began;
    try {
      const result = await request(api, argument);
      if (isCurrent()) return result;
    } catch (failure) {
      if (isCurrent()) throw failure;
    }
    throw OTHER_SESSION;
  });
}

export interface LoadState {
  loading: boolean;
  error: unknown;
}

export const idle: LoadState = { loading: false, error: null };

/** The three phases of an action: its progress in `progress`, its result where `store` puts it. */
export function trackLoad<State, Result, Argument>(
  builder: ActionReducerMapBuilder<State>,
  action: AsyncThunk<Result, Argument, ThunkTypes>,
  progress: (state: Draft<State>) => LoadState,
  store?: (state: Draft<State>, result: Result) => void,
): void {
  builder
    .addCase(action.pending, (state) => {
      Object.assign(progress(state), { loading: true, error: null });
    })
    .addCase(action.fulfilled, (state, { payload }) => {
      Object.assign(progress(state), { loading: false, error: null });
      store?.(state, payload);
    })
    .addCase(action.rejected, (state, { payload }) => {
      const load = progress(state);
      load.loading = false;
      if (payload !== OTHER_SESSION) load.error = payload;
    });
}
