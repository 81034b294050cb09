/*
 * Draws one chip for each reaction, with its emoji and the number of people who gave it. Whether
 * the agent is among them decides both the look of the chip and what a press asks for. The
 * component keeps no state: a press goes to `updateReaction`, and the new count arrives with the
 * next `reactions`.
 */
import { StyleSheet, View } from "react-native";
import { ifEmojiSelected } from "@/foundation/messages";
import type { MessageReaction } from "@/foundation/records/message";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { useAppSelector } from "@/store/hooks";
import { emojiOf } from "./reactionChanges";

interface ReactionsProps {
  reactions: Required<MessageReaction>[];
  /**
   * `isAdding` is the state that is wanted, not a toggle, so asking twice for the same one does no
   * harm.
   */
  updateReaction: (name: string, isAdding: boolean) => void;
  /** Shows who has reacted. */
  onLongPress: () => void;
}

/** The chips under a bubble. */
export function Reactions({ reactions, updateReaction, onLongPress }: ReactionsProps) {
  const operatorId = useAppSelector(({ auth }) => (auth.token ? auth.token.operatorId : ""));
  return (
    <View style={styles.row}>
      {reactions.map((reaction) => {
        const isOwn = ifEmojiSelected(reaction, { operatorId });
        // A chip is at least 26 high, and the slop of 9 above and below makes that 44 for the
        // finger.
        return (
          <Tappable
            key={reaction.name}
            aria-selected={isOwn}
            hitSlop={{ top: 9, bottom: 9 }}
            onPress={() => updateReaction(reaction.name, !isOwn)}
            onLongPress={onLongPress}
            style={[styles.chip, isOwn && styles.own]}
          >
            <Text size={13} weight={500} color={isOwn ? colors.brand : colors.textMuted}>
              {emojiOf(reaction.name)} {reaction.users.length}
            </Text>
          </Tappable>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    alignSelf: "flex-end",
    flexDirection: "row",
    flexWrap: "wrap",
    justifyContent: "flex-end",
    gap: spacing.xs,
    paddingVertical: spacing.xs,
  },
  chip: {
    minHeight: 26,
    justifyContent: "center",
    paddingHorizontal: spacing.sm,
    borderWidth: 1,
    borderColor: colors.divider,
    borderRadius: radii.pill,
    backgroundColor: colors.surface,
  },
  own: { borderColor: colors.accent, backgroundColor: colors.selected },
});
