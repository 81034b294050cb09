import { useEffect } from "react";
import type { LoadProgress } from "@/foundation/ui/lists/NothingFound";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import type { LoadState } from "../asyncAction";
import { useAppDispatch, useAppSelector } from "../hooks";
import type { RootState } from "../store";
import { repeatFailedLoads } from "./startup";

/** For whoever shows what the start loads: where that has failed, it is loaded again at once. */
export function useStartupLoad(progressOf: (state: RootState) => LoadState): LoadProgress {
  const dispatch = useAppDispatch();
  const isLoading = useAppSelector((state) => progressOf(state).loading);
  const hasFailed = useAppSelector((state) => Boolean(progressOf(state).error));
  useEffect(() => void dispatch(repeatFailedLoads()), [dispatch]);
  useRetry(hasFailed, () => void dispatch(repeatFailedLoads()));
  return { isLoading, hasFailed };
}
