/*
 * Lets the agent pick a brand, walk through its folders and tick topics in them. `useTopics` loads
 * the tree of the brand and holds the path of open folders, whose last entry supplies the rows.
 * The chosen ids belong to the caller, while the records behind the pills are kept here. Choosing
 * a brand clears the ids, and a changed brand id starts a new load that replaces the path.
 */
import { useEffect, useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { HOME_SCENARIO } from "@/foundation/constants";
import type { ScenarioRecord } from "@/foundation/records/topic";
import type { BrandRecord } from "@/foundation/records/workspace";
import { spacing } from "@/foundation/theme/tokens";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { ChosenPill } from "@/foundation/ui/inputs/ChosenPill";
import { PressableInput } from "@/foundation/ui/inputs/PressableInput";
import { ModalList } from "@/foundation/ui/lists/ModalList";
import { useAttempts } from "@/foundation/ui/lists/useAttempts";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { Widgets } from "@/services/models/widgets";
import { useAppSelector } from "@/store/hooks";
import { TopicItem } from "./TopicItem";

interface TopicsFilterProps {
  /** The ids of the chosen topics. */
  topicsFilters?: string[];
  setTopicsFilters: (ids: string[]) => void;
}

/** Chooses topics out of the folders of a brand's knowledge base. */
export function TopicsFilter({ topicsFilters = [], setTopicsFilters }: TopicsFilterProps) {
  const [brand, setBrand] = useState<BrandRecord>();
  const { isLoading, hasFailed, path, setPath } = useTopics(brand?.brandId ?? "");
  /** Only these are known by name: what was chosen before is an id. */
  const [picked, setPicked] = useState<ScenarioRecord[]>([]);
  // Empty until the first answer has come, since the path has no folder before that.
  const shown = path.at(-1)?.children ?? [];

  // Only the id goes. The record may stay in `picked`, because the pills are filtered by the
  // chosen ids.
  const remove = (id: string) => setTopicsFilters(topicsFilters.filter((one) => one !== id));
  // A folder is opened and never chosen; a topic is added, or removed if its id is already there.
  const press = (topic: ScenarioRecord) => {
    const { scenarioId, children } = topic;
    if (children?.length) return setPath([...path, topic]);
    if (topicsFilters.includes(scenarioId)) return remove(scenarioId);
    // The record may still be here from an earlier pick. Without the filter, a topic that is
    // ticked, removed and ticked again would have two pills with the same key.
    setPicked([...picked.filter((one) => one.scenarioId !== scenarioId), topic]);
    setTopicsFilters([...topicsFilters, scenarioId]);
  };
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.pane}>
      <BrandSelect
        brand={brand}
        onChoose={(chosen) => {
          // Ids of the former brand would otherwise stay chosen with no row to untick them.
          // Choosing the same brand again clears them too, but loads nothing, as its id has not
          // changed.
          setTopicsFilters([]);
          setBrand(chosen);
        }}
      />
      <View style={styles.pills}>
        {picked
          .filter(({ scenarioId }) => topicsFilters.includes(scenarioId))
          .map(({ scenarioId, scenarioName = "" }) => (
            <ChosenPill key={scenarioId} label={scenarioName} onRemove={() => remove(scenarioId)} />
          ))}
      </View>
      {isLoading ? (
        <Spinner size="large" />
      ) : (
        <>
          {hasFailed && <LoadFailure />}
          {path.length > 1 && (
            <IconButton
              icon="arrow-back"
              label="Back to the folder above"
              size={20}
              onPress={() => setPath(path.slice(0, -1))}
              style={styles.back}
            />
          )}
          {shown.map((topic) => (
            <TopicItem
              key={topic.scenarioId}
              item={topic}
              alreadySelected={topicsFilters.includes(topic.scenarioId)}
              onPress={press}
            />
          ))}
        </>
      )}
    </ScrollView>
  );
}

/** A brand's topics and the folders from their root to the one that is open. */
function useTopics(brandId: string) {
  /** What was asked for last, and whether it has come. */
  const [answer, setAnswer] = useState({ question: "", hasFailed: false });
  const { attempt, tellFailure } = useAttempts();
  // Names one load: attempt 2 for brand "b7" is "2 b7". A new attempt or another brand makes a new
  // question, which runs the effect again.
  const question = `${attempt} ${brandId}`;
  const [path, setPath] = useState<ScenarioRecord[]>([]);
  useEffect(() => {
    // Each run has its own flag. The cleanup lowers it, so a late answer for a former brand
    // changes neither the path nor `answer`.
    let isWanted = true;
    const load = async () => {
      const { data } = await Widgets.getAllScenarios(brandId);
      // Ends in the rejection handler below, just as a failed request does.
      if (!data) throw new Error("The service sent no topics");
      const { HELPANDSUPPORT, ORDER } = data.LIVE ?? {};
      if (!isWanted || !HELPANDSUPPORT || !ORDER) return;
      // Either list may be empty. They are joined under a made-up root folder, so a path of length
      // 1 means the top, and the back button appears only from length 2.
      const children = [...HELPANDSUPPORT, ...ORDER];
      setPath([{ scenarioId: HOME_SCENARIO, scenarioName: "Home", children }]);
    };
    // Without an answer the topics from before stay.
    const end = (hasFailed: boolean) => {
      if (!isWanted) return;
      setAnswer({ question, hasFailed });
      if (hasFailed) tellFailure();
    };
    load().then(
      () => end(false),
      () => end(true),
    );
    return () => {
      isWanted = false;
    };
  }, [brandId, question, tellFailure]);
  // Loading is derived and not stored: a new brand counts as loading in the very render that
  // brings it, before the effect has run. `hasFailed` may still be that of the former question
  // then, which is why the caller looks at `isLoading` first.
  return { isLoading: answer.question !== question, hasFailed: answer.hasFailed, path, setPath };
}

interface BrandSelectProps {
  brand?: BrandRecord;
  onChoose: (brand: BrandRecord) => void;
}

function BrandSelect({ brand, onChoose }: BrandSelectProps) {
  const brands = useAppSelector(({ auth }) => auth.config?.["get/brands"]) ?? [];
  const [isOpen, setIsOpen] = useState(false);
  // Each entry carries its whole record, so a press can hand the brand on without looking it up by
  // id.
  const list = brands.map((one) => ({
    id: one.brandId,
    heading: one.brandName,
    isSelected: one.brandId === brand?.brandId,
    brand: one,
  }));
  return (
    <>
      <PressableInput
        placeholder="Pick a brand"
        value={brand?.brandName ?? ""}
        onPress={() => setIsOpen(true)}
      />
      <ModalList
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        heading="Pick a brand"
        listData={{ list, onPressItem: (item) => onChoose(item.brand) }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  pane: { gap: spacing.sm, padding: spacing.md },
  pills: { flexDirection: "row", flexWrap: "wrap", gap: spacing.xs },
  back: { alignSelf: "flex-start" },
});
