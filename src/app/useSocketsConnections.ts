import { useEffect } from "react";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { connectLiveEvents } from "@/store/live/connection";

/** Keeps the live events coming: every new session token gets a new connection. */
export function useSocketsConnections(): void {
  const dispatch = useAppDispatch();
  const token = useAppSelector(({ auth }) => auth.token);
  useEffect(() => (token ? connectLiveEvents(token, dispatch) : undefined), [token, dispatch]);
}
