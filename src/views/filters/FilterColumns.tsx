import { useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { FILTERS_LIST, type FilterSelections, getAppliedFiltersCounts } from "./filterKinds";
import { type ChangeSelections, ReturnFilters } from "./ReturnFilters";
import { TabsComponent } from "./TabsComponent";

interface FilterColumnsProps {
  selections: FilterSelections;
  changeSelections: ChangeSelections;
  /** The name of a tab that has no place here. */
  hidden?: string;
}

/** The kinds of filters, and the choices of the one that is open. */
export function FilterColumns({ selections, changeSelections, hidden }: FilterColumnsProps) {
  const [collectionIdx, setCollectionIdx] = useState(FILTERS_LIST[0]?.name ?? "");
  return (
    <View style={styles.columns}>
      <ScrollView role="tablist" showsVerticalScrollIndicator={false} style={styles.tabs}>
        {getAppliedFiltersCounts(selections)
          .filter(({ name }) => name !== hidden)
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
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  columns: { flex: 1, flexDirection: "row" },
  tabs: { flexGrow: 1, flexBasis: 0, backgroundColor: "#f6f6f7" },
  pane: { flexGrow: 2, flexBasis: 0 },
});
