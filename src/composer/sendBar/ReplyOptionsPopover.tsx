/*
 * Shows the reply's current channel on a button and opens a popover above it to choose another.
 * Only the open state lives here: a choice calls back to the owner, and the new caption and tick
 * return as props. The private note is a row of its own, offered only in existing conversations.
 * In a new conversation the list ends with the state of the SMS load, since that decides which
 * channels can be offered.
 */
import { useRef, useState } from "react";
import { StyleSheet, View, type ViewInstance } from "react-native";
import { recolor } from "@/foundation/icons/recolor";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { getActiveChannel } from "@/foundation/replyChannel";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { GetConversationIcon } from "@/foundation/ui/marks/GetConversationIcon";
import { Popover } from "@/foundation/ui/overlays/Popover";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { smsLoad } from "@/store/workspace/integrations";
import { CustomSvgIcon } from "./barButtons";
import { privateNoteIconXml } from "./barIcons";
import type { ChannelOption } from "./channelOption";
import { OptionRow, optionTint } from "./OptionRow";

export interface ReplyOptionsProps {
  isNewConversation?: boolean;
  conversationDetails: ConversationRecord;
  /**
   * May return `undefined`, which the popover treats as an empty list. It is called on every
   * render, open or not, so it should stay cheap and free of side effects.
   */
  getPlusIconOptions: (conversation: ConversationRecord) => ChannelOption[] | undefined;
  currentChannel: string;
  isPrivate: boolean;
  setPrivateNote: () => void;
}

/** Names the channel of the reply, and lets the agent choose another. */
export function ReplyOptionsPopover({
  popoverOffset,
  isNewConversation,
  conversationDetails,
  getPlusIconOptions,
  currentChannel,
  isPrivate,
  setPrivateNote,
}: ReplyOptionsProps & { popoverOffset: number }) {
  // Points at the visible face and not at the `Tappable` around it, whose minimum height is that
  // of a touch target, so the popover is placed against what the agent sees. `collapsable={false}`
  // on that view keeps Android from flattening it away, which would leave nothing to measure.
  const trigger = useRef<ViewInstance>(null);
  const [isOpen, setIsOpen] = useState(false);
  // Takes the private note into account as well as the channel, and serves both as the visible
  // text and in the accessibility label.
  const caption = getActiveChannel(currentChannel, isPrivate);
  const options = getPlusIconOptions(conversationDetails) ?? [];
  // Wraps a choice in a press handler and does not run it at once. The popover closes first, then
  // the choice runs; the private note and the channels all go through here, so each of them closes
  // it.
  const choose = (choice: () => void) => () => {
    setIsOpen(false);
    choice();
  };
  return (
    <>
      <Tappable
        accessibilityLabel={`Reply via ${caption}`}
        aria-expanded={isOpen}
        onPress={() => setIsOpen(!isOpen)}
        style={styles.target}
      >
        <View ref={trigger} collapsable={false} style={[styles.trigger, isOpen && styles.open]}>
          <Text size={13} weight={500} color={colors.icon} numberOfLines={1} style={styles.caption}>
            {caption}
          </Text>
          <AppIcon name="chevron-down" size={14} />
        </View>
      </Tappable>
      <Popover
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        anchor={trigger}
        label="Select Channel"
        width={250}
        side="above"
        align="end"
        offset={popoverOffset}
      >
        <Text size="xs" weight={600} color={colors.textMuted} role="heading" style={styles.title}>
          Reply Via
        </Text>
        {!isNewConversation && (
          <OptionRow
            label="Private Note"
            icon={
              <CustomSvgIcon xml={recolor(privateNoteIconXml, "black", optionTint(isPrivate))} />
            }
            isSelected={isPrivate}
            onPress={choose(setPrivateNote)}
          />
        )}
        {options.map(({ key, label, onClick }) => {
          // A private note outranks the channel. With `currentChannel` "email" and `isPrivate`
          // true, the email row stays unticked and the Private Note row has the tick; once
          // `isPrivate` is false, the email row gets it. Rows are keyed by `key + label`, so
          // options may share a key as long as their labels differ, and such rows are ticked
          // together.
          const isSelected = !isPrivate && key === currentChannel;
          return (
            <OptionRow
              key={key + label}
              label={label}
              icon={
                <GetConversationIcon
                  conversationType={key}
                  size={16}
                  color={optionTint(isSelected)}
                />
              }
              isSelected={isSelected}
              onPress={choose(onClick)}
            />
          );
        })}
        {isNewConversation && <MissingSms />}
      </Popover>
    </>
  );
}

/** Stands in for the choice of text messages while nobody knows whether the workspace has a number. */
function MissingSms() {
  // Loading is tested first, so the spinner shows whenever a load is running, even if an earlier
  // one failed. A load that ended well shows nothing here, because the channel list above then
  // tells by itself whether SMS is on offer.
  const { isLoading, hasFailed } = useStartupLoad(smsLoad);
  if (isLoading) return <Spinner style={styles.missing} />;
  if (!hasFailed) return null;
  return (
    <View style={styles.missing}>
      <LoadFailure what="SMS" />
    </View>
  );
}

/**
 * `target` and `caption` may both shrink, so in a narrow bar a long channel name is cut to its one
 * line and does not push the send button out.
 */
const styles = StyleSheet.create({
  target: { flexShrink: 1, minHeight: touchTarget, justifyContent: "center" },
  trigger: {
    minHeight: 32,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    borderRadius: radii.md,
  },
  open: { backgroundColor: colors.sheet },
  caption: { flexShrink: 1 },
  missing: { minHeight: touchTarget, paddingHorizontal: spacing.lg },
  title: { paddingHorizontal: spacing.lg, paddingTop: spacing.md, paddingBottom: spacing.xs },
});
