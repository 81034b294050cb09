import { useState } from "react";
import { createTurns } from "@/foundation/newestRequest";
import type { ScenarioGroups } from "@/foundation/records/topic";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import type { AssistSource } from "@/services/assistant/assistStreamEvent";
import { loadSources, type SourceRecords } from "./sources";

const NOTHING: SourceRecords = { conversationsList: [], faqsList: [] };

/** The sheet with what a reply was based on, loaded anew at each opening. */
export function useSources() {
  const sourcesModalData = useModalStates();
  const [records, setRecords] = useState(NOTHING);
  const [conversationsLoading, setLoading] = useState(false);
  const [takeTurn] = useState(createTurns);

  const openSources = async (sources: AssistSource[], topics?: ScenarioGroups) => {
    const isNewest = takeTurn();
    sourcesModalData.openModal();
    setRecords(NOTHING);
    setLoading(true);
    const found = await loadSources(sources, topics).catch(() => NOTHING);
    if (!isNewest()) return;
    setRecords(found);
    setLoading(false);
  };
  return { sourcesModalData, conversationsLoading, ...records, openSources };
}
