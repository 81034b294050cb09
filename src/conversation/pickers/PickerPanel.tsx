import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { SearchBar } from "@/foundation/ui/inputs/SearchBar";
import { Text } from "@/foundation/ui/Text";

interface PickerFrameProps {
  title: string;
  onClose: () => void;
  children: ReactNode;
}

/** A title and a way out, above the content. */
export function PickerFrame({ title, onClose, children }: PickerFrameProps) {
  return (
    <View style={styles.panel}>
      <View style={styles.header}>
        <Text size="md" weight={600} accessibilityRole="header" style={styles.title}>
          {title}
        </Text>
        <Tappable onPress={onClose} style={styles.close}>
          <Text weight={500} color={colors.brand}>
            Close
          </Text>
        </Tappable>
      </View>
      {children}
    </View>
  );
}

interface PickerPanelProps extends PickerFrameProps {
  /** The search field takes the focus each time that this turns true. */
  isOpen?: boolean;
  query: string;
  setQuery: (query: string) => void;
  /** The return key of the search field. */
  onSubmit?: () => void;
}

/** What all pickers have: a frame, and a search field above their content. */
export function PickerPanel({
  title,
  onClose,
  isOpen = true,
  query,
  setQuery,
  onSubmit,
  children,
}: PickerPanelProps) {
  return (
    <PickerFrame title={title} onClose={onClose}>
      <View style={styles.search}>
        {/* A new key makes a new field, and only a new field takes the focus. */}
        <SearchBar
          key={String(isOpen)}
          autoFocus={isOpen}
          searchQuery={query}
          setSearchQuery={setQuery}
          onSubmit={onSubmit}
          placeholder="Search"
        />
      </View>
      {children}
    </PickerFrame>
  );
}

const styles = StyleSheet.create({
  panel: { flex: 1, backgroundColor: colors.background },
  header: { flexDirection: "row", alignItems: "center", paddingLeft: spacing.lg },
  title: { flex: 1 },
  close: { minHeight: touchTarget + 4, justifyContent: "center", paddingHorizontal: spacing.lg },
  search: { paddingHorizontal: spacing.lg, paddingBottom: spacing.sm },
});
