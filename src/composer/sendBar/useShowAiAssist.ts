import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { toggleAiAssist } from "@/store/screens/aiAssistSlice";

/** Whether the workspace has the reply assistant, and whether its panel shows. */
export function useShowAiAssist() {
  const dispatch = useAppDispatch();
  const isAiAssistEnabled = useAppSelector(({ auth }) =>
    Boolean(auth.currentTenant.isAiAssistEnabled),
  );
  const aiAssistVisible = useAppSelector(({ aiAssist }) => aiAssist.visible);
  const toggleAiAssistHandler = () => {
    dispatch(toggleAiAssist(!aiAssistVisible));
  };
  return { isAiAssistEnabled, aiAssistVisible, toggleAiAssistHandler };
}
