/*
 * Shows a telephone call as a bubble: an arrow for its direction, a title with the number, the
 * time and state, then the recording and the comments where there are any. Everything comes from
 * the message's otherDetails, and the wording and the direction test are left to callTexts.
 * Playing is left to RecordingPlayer, which gets the message's id as the key for its playback
 * state.
 */
import { StyleSheet, View } from "react-native";
import { attachmentURL } from "@/foundation/media";
import type { CallInfo } from "@/foundation/records/message";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { Bubble, BubbleDivider } from "../Bubble";
import { StateLabel } from "../StateLabel";
import { toneOfSide } from "../tones";
import { callTitle, isIncoming } from "./callTexts";
import { RecordingPlayer } from "./RecordingPlayer";

/** A telephone call, with its recording and what was noted about it. */
export function Aircall({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  const tone = toneOfSide(item);
  // With the empty default a message without call details still renders: its title reads as an
  // outgoing call with no number.
  const call = item.otherDetails?.callInfo ?? {};
  // Only the first attachment is taken as the recording. The typeof test rules out an absent one
  // or one of another shape, and narrows the type for attachmentURL.
  const recording = item.otherDetails?.attachments?.[0];
  const hasRecording = typeof recording === "string";
  return (
    <Bubble item={item} tone={tone} isWide={hasRecording}>
      <View style={styles.header}>
        <Direction call={call} />
        <View style={styles.titles}>
          <Text size={13} weight={500} color={tone.text}>
            {callTitle(call)}
          </Text>
          <Text size={12} color={tone.muted}>
            Aircall
          </Text>
        </View>
        <View style={styles.time}>
          <StateLabel item={item} color={tone.muted} />
        </View>
      </View>
      {hasRecording && (
        <RecordingPlayer
          recording={{ id: item._id, url: attachmentURL(recording) }}
          duration={call.duration ?? 0}
          tone={tone}
          onLongPress={onLongPressMessage}
        />
      )}
      {!!call.comments?.length && (
        <>
          <BubbleDivider tone={tone} />
          <Text size={15} color={tone.text}>
            {call.comments.join("\n")}
          </Text>
        </>
      )}
    </Bubble>
  );
}

/** On a dark disc, because the green is lost on the customer's grey. */
function Direction({ call }: { call: CallInfo }) {
  // The turn of 45 degrees makes the incoming arrow point down to the left and the outgoing one up
  // to the right; the disc is round, so its own turn does not show. The colour depends on
  // missedCallReason alone, so an outgoing call that has one is red too, though its title does not
  // say missed.
  return (
    <View style={styles.direction}>
      <AppIcon
        name={isIncoming(call) ? "arrow-down" : "arrow-up"}
        size={18}
        color={call.missedCallReason ? "#ff5c39" : "#4AE302"}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: "row", alignItems: "flex-start", gap: spacing.sm },
  titles: { flexGrow: 1, flexShrink: 1 },
  time: { marginTop: spacing.xxs },
  direction: {
    marginTop: 3,
    padding: 5,
    borderRadius: radii.pill,
    backgroundColor: colors.heading,
    transform: [{ rotate: "45deg" }],
  },
});
