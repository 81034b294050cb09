import { useEffect } from "react";
import { savedDrafts } from "@/store/editor/drafts";
import { sendDraft } from "@/store/editor/sendDraft";
import { useAppDispatch } from "@/store/hooks";
import type { AppDispatch, RootState } from "@/store/store";

/** As the screen closes, what was written and not sent becomes drafts that colleagues see too. */
export function useCreateDrafts(): void {
  const dispatch = useAppDispatch();
  useEffect(() => () => void dispatch(createDrafts), [dispatch]);
}

async function createDrafts(dispatch: AppDispatch, getState: () => RootState): Promise<void> {
  const { token } = getState().auth;
  if (!token) return;
  const { operatorId, operatorName } = token;
  for (const [key, value] of Object.entries(savedDrafts(getState()))) {
    await dispatch(sendDraft({ key, value, operatorId, operatorName }));
  }
}
