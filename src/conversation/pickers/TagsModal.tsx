import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { colors, spacing } from "@/foundation/theme/tokens";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import type { TagNode } from "@/store/tags/tagTree";
import { TagPicker } from "./TagPicker";
import { type ChangeConversation, useConversationTags } from "./useConversationTags";

interface ForOneConversation {
  fromBulkAction?: false;
  conversationDetails: ConversationRecord;
  /** Takes each change of the tags that the service has accepted. */
  setconversationDetails: ChangeConversation;
  isActionsTrayOpen?: boolean;
  setisActionsTrayOpen: (isOpen: boolean) => void;
}

interface ForSelectedConversations {
  fromBulkAction: true;
  /** Gets the ids of the chosen tags: none at first, then all of them after each tap. */
  setSelectedTags: (tagIds: string[]) => void;
  /** "Save": applies the chosen tags and closes the picker. */
  onEditTagsBulk: () => void;
  closeActionModals: () => void;
}

export type TagsModalProps = ForOneConversation | ForSelectedConversations;

/** Changes the tags of one conversation at once, or chooses tags for all that are selected. */
export function TagsModal(props: TagsModalProps) {
  return props.fromBulkAction ? <ChooseTags {...props} /> : <EditTags {...props} />;
}

function EditTags({
  conversationDetails,
  setconversationDetails,
  isActionsTrayOpen,
  setisActionsTrayOpen,
}: ForOneConversation) {
  const { tagIds, toggleTag } = useConversationTags(conversationDetails, setconversationDetails);
  return (
    <TagPicker
      chosenIds={tagIds}
      onToggle={toggleTag}
      isOpen={isActionsTrayOpen}
      onClose={() => setisActionsTrayOpen(false)}
    />
  );
}

function ChooseTags({
  setSelectedTags,
  onEditTagsBulk,
  closeActionModals,
}: ForSelectedConversations) {
  const [chosenIds, setChosenIds] = useState<string[]>([]);
  useEffect(() => setSelectedTags(chosenIds), [chosenIds, setSelectedTags]);
  const toggle = ({ tagId }: TagNode) =>
    setChosenIds(
      chosenIds.includes(tagId) ? chosenIds.filter((id) => id !== tagId) : [...chosenIds, tagId],
    );
  return (
    <TagPicker chosenIds={chosenIds} onToggle={toggle} onClose={closeActionModals}>
      <View style={styles.bar}>
        <DialogButton
          primary
          title="Save"
          disabled={chosenIds.length === 0}
          onPress={onEditTagsBulk}
        />
      </View>
    </TagPicker>
  );
}

const styles = StyleSheet.create({
  bar: {
    padding: spacing.sm,
    paddingHorizontal: spacing.lg,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
});
