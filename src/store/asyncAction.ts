import {
  type ActionReducerMapBuilder,
  type AsyncThunk,
  createAsyncThunk,
  type Draft,
} from "@reduxjs/toolkit";
import { keepUnchanged } from "./keepUnchanged";
import type { AppDispatch, RootState, StoreApi } from "./store";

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
  body: (api: StoreApi, argument: Argument) => Promise<Result>,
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

export interface LoadApi extends StoreApi {
  /** Ask it after a wait, before writing anything for the workspace that the load began in. */
  isCurrent: () => boolean;
}

/** A load of the workspace's data. What arrives after the session has ended is dropped. */
export function loadAction<Result, Argument = void>(
  type: string,
  request: (api: LoadApi, argument: Argument) => Promise<Result>,
) {
  return asyncAction<Result, Argument>(type, async (api, argument) => {
    const began = sessionId(api.getState());
    const isCurrent = () => sessionId(api.getState()) === began;
    try {
      const result = await request({ ...api, isCurrent }, argument);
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

/**
 * The three phases of an action: its progress in `progress`, its result where `store` puts it. Where
 * each record of a map has its own progress, the argument tells which.
 */
export function trackLoad<State, Result, Argument>(
  builder: ActionReducerMapBuilder<State>,
  action: AsyncThunk<Result, Argument, ThunkTypes>,
  progress: (state: Draft<State>, argument: Argument) => LoadState,
  store?: (state: Draft<State>, result: Result) => void,
  errorOf: (failure: unknown) => unknown = (failure) => failure,
): void {
  builder
    .addCase(action.pending, (state, { meta }) => {
      Object.assign(progress(state, meta.arg), { loading: true, error: null });
    })
    .addCase(action.fulfilled, (state, { payload, meta }) => {
      Object.assign(progress(state, meta.arg), { loading: false, error: null });
      store?.(state, payload);
    })
    .addCase(action.rejected, (state, { payload, meta }) => {
      const load = progress(state, meta.arg);
      load.loading = false;
      if (payload !== OTHER_SESSION) load.error = errorOf(payload);
    });
}

/**
 * A table of loads, each under the field that its result replaces. The progress stands in the field
 * named after the action's verb, or in the slice itself where there is no such field.
 */
export function trackLoads<State>(
  builder: ActionReducerMapBuilder<State>,
  loads: { [Field in keyof State]?: AsyncThunk<Required<State>[Field], void, ThunkTypes> },
): void {
  // The table's type has checked the fields; from here on they are only names.
  const byName = builder as unknown as ActionReducerMapBuilder<Fields>;
  for (const [field, load] of Object.entries(loads) as [string, Load][]) {
    const verb = load.typePrefix.replace(/^.*\//, "");
    trackLoad<Fields, unknown, void>(
      byName,
      load,
      (state) => (state[verb] ?? state) as LoadState,
      (state, result) => {
        state[field] = keepUnchanged(state[field], result);
      },
    );
  }
}

type Fields = Record<string, unknown>;
type Load = AsyncThunk<unknown, void, ThunkTypes>;
