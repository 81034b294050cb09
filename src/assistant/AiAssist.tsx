import { AssistPanel } from "./panel/AssistPanel";
import { type AiAssistInputs, useAiAssist } from "./useAiAssist";

/** The reply assistant of an open conversation. */
export function AiAssist(inputs: AiAssistInputs) {
  return <AssistPanel assistant={useAiAssist(inputs)} />;
}
