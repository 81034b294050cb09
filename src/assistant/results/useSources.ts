/*
 * Holds the state of the sheet that shows a reply's sources. Opening it empties the records, loads
 * them again and ends in either records or a remembered failure.
 */
import { useState } from "react";
import { createTurns } from "@/foundation/newestRequest";
import type { ScenarioGroups } from "@/foundation/records/topic";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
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

  /** What could not be loaded, to be asked for again. */
  const [missed, setMissed] = useState<Parameters<typeof loadSources>>();
  // The arguments of the failed call are kept whole, so a retry asks for the same sources and
  // topics.
  useRetry(missed !== undefined, () => missed && openSources(...missed));

  const openSources = async (sources: AssistSource[], topics?: ScenarioGroups) => {
    const isNewest = takeTurn();
    sourcesModalData.openModal();
    setRecords(NOTHING);
    setLoading(true);
    setMissed(undefined);
    const found = await loadSources(sources, topics).catch(() => undefined);
    // An overtaken call leaves all state alone, the loading flag too: the newer call still needs
    // it and will clear it.
    if (!isNewest()) return;
    if (found) setRecords(found);
    else setMissed([sources, topics]);
    // Records and failure exclude each other here, as both were reset before the load.
    setLoading(false);
  };
  return {
    sourcesModalData,
    conversationsLoading,
    haveSourcesFailed: missed !== undefined,
    ...records,
    openSources,
  };
}
