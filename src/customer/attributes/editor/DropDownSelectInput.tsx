/*
 * Presents the options of a select attribute as a sheet in which one tap is the whole edit, with
 * no separate save button. A tap marks the option as the new value, saves it and then closes the
 * sheet. The tick follows the latest known value, while the tap is compared with the value from
 * the opening.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { ActionButtonsContainer } from "@/foundation/ui/buttons/ActionButtonsContainer";
import { ConversationActionButton } from "@/foundation/ui/buttons/ConversationActionButton";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import type { AttributeEdit } from "./useNewValue";

/** A sheet of options; a tap saves one and closes the sheet. */
export function DropDownSelectInput({
  modalVisible,
  closeModal,
  selectedProperty,
  newValue,
  setNewValue,
  latest,
  isOldPerhaps,
  save,
  loading,
}: AttributeEdit) {
  const { displayName, originalValue } = selectedProperty;
  // A definition without options gives an empty sheet. The option text is also the row's key, so
  // options need to differ from each other.
  const options = selectedProperty.dropdownListOption ?? [];
  const choose = async (option: string) => {
    // While a save is under way, further taps do nothing, so two choices cannot race each other.
    if (loading) return;
    // It was ticked when the sheet opened: a tap on it is to leave things as they are.
    if (option !== originalValue) {
      // Marks which row shows the loading state. Save gets the option directly as well, because
      // newValue in this closure still holds the value from before the tap.
      setNewValue(option);
      await save(option);
    }
    // Reached once the save has resolved, or at once for the unchanged option. If the sheet opened
    // on A and the latest value is now B, the tick is on B, and a tap on A closes without saving.
    closeModal();
  };
  return (
    <BottomSheet isOpen={modalVisible} onClose={closeModal} label={displayName} hideHandle>
      <ActionsParentContainer heading="Select from below" onClose={closeModal}>
        {isOldPerhaps && (
          <View style={styles.failure}>
            <LoadFailure what="The latest value" />
          </View>
        )}
        <ScrollView bounces={false} style={styles.options}>
          <DoubleTapGuard>
            <ActionButtonsContainer>
              {options.map((option, place) => (
                <ConversationActionButton
                  key={option}
                  buttonText={option}
                  onPress={() => choose(option)}
                  isLoading={loading && option === newValue}
                  iconComponent={
                    option === latest && <AppIcon name="check" size={20} color={colors.accent} />
                  }
                  showBorder={place < options.length - 1}
                />
              ))}
            </ActionButtonsContainer>
          </DoubleTapGuard>
        </ScrollView>
      </ActionsParentContainer>
    </BottomSheet>
  );
}

/**
 * The list is as tall as its options, and shrinks and scrolls when the sheet has less room.
 */
const styles = StyleSheet.create({
  failure: { paddingHorizontal: spacing.lg },
  options: { flexGrow: 0, flexShrink: 1 },
});
