/*
 * Lists the reactions of one message in a bottom sheet, a line for each emoji with the names of
 * those who gave it. `reactionsOf` supplies the order and leaves out reactions that nobody holds
 * any more, so no line is without names. The names are looked up at each render from the ids in
 * the message.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import { Assignees } from "@/foundation/assignees";
import type { ChatItem } from "@/foundation/records/message";
import { spacing } from "@/foundation/theme/tokens";
import { ActionButtonsContainer } from "@/foundation/ui/buttons/ActionButtonsContainer";
import { ActionsParentContainer } from "@/foundation/ui/overlays/ActionsParentContainer";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { Text } from "@/foundation/ui/Text";
import { emojiOf, reactionsOf } from "./reactionChanges";

interface ReactionsSheetProps {
  isOpen: boolean;
  onClose: () => void;
  currentMessage: ChatItem;
}

/** Who has given which reaction. */
export function ReactionsSheet({ isOpen, onClose, currentMessage }: ReactionsSheetProps) {
  // An id for which the directory has no name still gets an entry, so the line names as many
  // people as the chip counts.
  return (
    <BottomSheet isOpen={isOpen} onClose={onClose} label="Reactions" hideHandle>
      <ActionsParentContainer heading="Reactions" onClose={onClose}>
        <ScrollView>
          <ActionButtonsContainer>
            {reactionsOf(currentMessage).map(({ name, users }) => (
              <View key={name} style={styles.line}>
                <Text size="xl">{emojiOf(name)}</Text>
                <Text size="md" style={styles.names}>
                  {users
                    .map((id) => Assignees.getAssigneeName(id) ?? "A former teammate")
                    .join(", ")}
                </Text>
              </View>
            ))}
          </ActionButtonsContainer>
        </ScrollView>
      </ActionsParentContainer>
    </BottomSheet>
  );
}

/**
 * `flex: 1` gives the names the width beside the emoji, where a long list wraps.
 */
const styles = StyleSheet.create({
  line: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
  },
  names: { flex: 1 },
});
