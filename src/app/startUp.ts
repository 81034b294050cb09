import { useEffect } from "react";
import { useAppDispatch } from "@/store/hooks";
import { setSystemParams } from "@/store/session/systemSlice";
import { init } from "@/store/startup/startup";

/** Loads the workspace. */
export function useInitStartup(): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(init());
  }, [dispatch]);
}

/** Notifications do not open the app yet, so the tabs need not wait for one. */
export function useNotificationFromOpenAndQuitState(): void {
  const dispatch = useAppDispatch();
  useEffect(() => {
    dispatch(setSystemParams({ loading: false }));
  }, [dispatch]);
}
