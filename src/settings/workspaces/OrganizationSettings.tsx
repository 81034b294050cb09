/*
 * Lists the workspaces that the agent can enter, with a search field, and switches to the one that
 * is tapped. `useWorkspaceSearch` owns the text and the entries; the screen adds the progress of
 * the first load, the mark on the current workspace and the way out. Cancel and the rows both go
 * through `leave`, and a row dispatches the switch only if that call closed the screen.
 */
import { useNavigation } from "@react-navigation/native";
import { StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { ContainerHeader } from "@/foundation/ui/ContainerHeader";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { PickerList } from "@/foundation/ui/lists/PickerList";
import { Text } from "@/foundation/ui/Text";
import type { WorkspaceEntry } from "@/services/session/session";
import { idle } from "@/store/asyncAction";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { switchWorkspace } from "@/store/startup/switchWorkspace";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { useWorkspaceSearch } from "./useWorkspaceSearch";

/** The way to the agent's other workspaces. */
export function OrganizationSettings() {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const currentId = useAppSelector(({ auth }) => auth.currentTenant.id);
  // Once the store has workspaces the list counts as idle, so the progress or failure of
  // `getTenants` shows only while there are none.
  const load = useStartupLoad(({ auth }) => (auth.tenants.length ? idle : auth.getTenants));
  // A failed search replaces `load` in the list below, so that its failure shows even though the
  // agent's own workspaces have loaded.
  const { text, setText, workspaces, hasFailed } = useWorkspaceSearch();

  /** The screen is still there while it slides out: a second tap must not close another, or switch again. */
  const leave = () => {
    // After `goBack` the screen no longer has the focus, so later taps stop here. The result tells
    // `enter` whether its own tap was the one that closed the screen.
    if (!navigation.isFocused()) return false;
    navigation.goBack();
    return true;
  };
  const enter = ({ id }: WorkspaceEntry) => {
    // Of two quick taps on rows, the first gets true and dispatches its id; the second gets false
    // and does nothing.
    if (leave()) dispatch(switchWorkspace(id));
  };
  return (
    <SafeAreaView edges={["top", "bottom"]} style={styles.page}>
      <ContainerHeader leftButtonText="Cancel" leftButtonOnPress={leave} headerText="Workspace" />
      <View style={styles.search}>
        <SearchBar searchQuery={text} setSearchQuery={setText} placeholder="Search" />
      </View>
      <View style={styles.ground}>
        <DoubleTapGuard style={styles.card}>
          <PickerList
            items={workspaces}
            keyOf={({ id }) => id}
            query={text}
            load={hasFailed ? { isLoading: false, hasFailed } : load}
            renderRow={(entry) => (
              <Row entry={entry} isCurrent={entry.id === currentId} onPress={() => enter(entry)} />
            )}
          />
        </DoubleTapGuard>
      </View>
    </SafeAreaView>
  );
}

interface RowProps {
  entry: WorkspaceEntry;
  isCurrent: boolean;
  onPress: () => void;
}

/**
 * The current workspace is told by weight, colour and check mark, and by `aria-selected` for
 * screen readers. An entry without a `brandName` still gets a row that can be tapped, with an
 * empty label.
 */
function Row({ entry, isCurrent, onPress }: RowProps) {
  return (
    <Tappable aria-selected={isCurrent} onPress={onPress} style={styles.row}>
      <Text
        size={16}
        weight={isCurrent ? 500 : 400}
        color={isCurrent ? colors.brand : colors.text}
        style={styles.name}
      >
        {entry.brandName ?? ""}
      </Text>
      {isCurrent && <AppIcon name="checkmark" size={20} color={colors.brand} />}
    </Tappable>
  );
}

/**
 * `card` has `flexShrink` but no `flex`: a few rows make a short card, and a long list is held to
 * the space that `ground` leaves. Its `overflow` cuts the rows off at the rounded corners.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  search: { paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
  ground: { flex: 1, padding: spacing.lg, backgroundColor: "#f3f3f3" },
  card: {
    flexShrink: 1,
    overflow: "hidden",
    borderRadius: radii.md,
    backgroundColor: colors.background,
  },
  row: {
    minHeight: touchTarget + spacing.xs,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  name: { flex: 1 },
});
