/*
 * Puts the kinds of filters in a column of tabs beside the choices of the open one. Only the name
 * of the open tab is kept here: the selections belong to the parent, give each tab its count, and
 * are altered through changeSelections. The status tab appears only with two or more statuses.
 */
import { useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import type { ConversationStatus } from "@/foundation/constants";
import {
  FILTERS_LIST,
  type FilterSelections,
  getAppliedFiltersCounts,
  STATUS_FILTERS,
} from "./filterKinds";
import { type ChangeSelections, ReturnFilters } from "./ReturnFilters";
import { TabsComponent } from "./TabsComponent";

interface FilterColumnsProps {
  selections: FilterSelections;
  changeSelections: ChangeSelections;
  /** Those that can be shown: a tab offers them where there are several. */
  statuses?: readonly ConversationStatus[];
}

/** The kinds of filters, and the choices of the one that is open. */
export function FilterColumns({ selections, changeSelections, statuses = [] }: FilterColumnsProps) {
  // Holds a filter's name, not a position: it is matched against each tab and tells ReturnFilters
  // what to show.
  const [collectionIdx, setCollectionIdx] = useState(FILTERS_LIST[0]?.name ?? "");
  return (
    <View style={styles.columns}>
      <ScrollView role="tablist" showsVerticalScrollIndicator={false} style={styles.tabs}>
        {getAppliedFiltersCounts(selections)
          .filter(({ name }) => name !== STATUS_FILTERS || statuses.length > 1)
          .map((tab) => (
            <TabsComponent
              key={tab.name}
              {...tab}
              isOpen={tab.name === collectionIdx}
              setSelectedCollectionIdx={setCollectionIdx}
            />
          ))}
      </ScrollView>
      <View style={styles.pane}>
        <ReturnFilters
          collectionIdx={collectionIdx}
          selections={selections}
          changeSelections={changeSelections}
          statuses={statuses}
        />
      </View>
    </View>
  );
}

/**
 * With a basis of 0 the widths follow the grow factors alone: of 360 points the tabs get 120 and
 * the pane 240.
 */
const styles = StyleSheet.create({
  columns: { flex: 1, flexDirection: "row" },
  tabs: { flexGrow: 1, flexBasis: 0, backgroundColor: "#f6f6f7" },
  pane: { flexGrow: 2, flexBasis: 0 },
});
