/*
 * Draws a row of buttons that depends on the mode and the page: on the left "Clear filters" or
 * "Back" or nothing, on the right Cancel and the main action. It holds no state, so what a press
 * does is up to the caller.
 */
import { StyleSheet, View } from "react-native";
import type { FiltersModalParams } from "@/foundation/navigation/routes";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Button } from "@/foundation/ui/buttons/Button";
import { Spinner } from "@/foundation/ui/loaders/Spinner";

interface ActionButtonsProps {
  mode: FiltersModalParams["mode"];
  /** An existing view is changed. */
  editMode?: boolean;
  /**
   * Counts from 0, and the default is the last step. It has no effect when the mode is "filters".
   */
  currentPage?: number;
  /**
   * Disables the main button and puts a spinner in it, so that a second press cannot start another
   * save. Cancel stays usable.
   */
  isCreatingView?: boolean;
  goBack: () => void;
  onPressBackButton?: () => void;
  onPressClearFilters?: () => void;
  onPressCreateOrApply: () => void;
}

/** The bar below the filters and the form of a view. */
export function ActionButtons({
  mode,
  editMode = false,
  currentPage = 1,
  isCreatingView = false,
  goBack,
  onPressBackButton,
  onPressClearFilters,
  onPressCreateOrApply,
}: ActionButtonsProps) {
  const lastStep = editMode ? "Save" : "Create";
  // The mode is tested first, then the page: "filters" gives "Apply" on whatever page, page 0 of
  // the form gives "Next", and page 1 gives "Save" for an existing view or "Create" for a new one.
  const caption = mode === "filters" ? "Apply" : currentPage === 0 ? " Next " : lastStep;
  return (
    <View style={styles.bar}>
      {mode === "filters" && (
        <Button
          shape="compact"
          title="Clear filters"
          titleProps={{ color: colors.danger }}
          outline={colors.danger}
          onPress={onPressClearFilters}
        />
      )}
      {mode !== "filters" && currentPage === 1 && (
        <Button
          shape="compact"
          title="Back"
          before={<AppIcon name="chevron-back" size={16} />}
          onPress={onPressBackButton}
        />
      )}
      <View style={styles.right}>
        <Button shape="compact" title="Cancel" onPress={goBack} />
        <Button
          shape="compact"
          title={caption}
          titleProps={{ color: colors.textOnBrand }}
          fill={colors.brand}
          before={isCreatingView && <Spinner size="small" color={colors.textOnBrand} />}
          isBusy={isCreatingView}
          disabled={isCreatingView}
          onPress={onPressCreateOrApply}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: "row",
    alignItems: "center",
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderTopWidth: 1,
    borderColor: colors.divider,
  },
  right: { flex: 1, flexDirection: "row", justifyContent: "flex-end", gap: spacing.xs },
});
