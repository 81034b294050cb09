/*
 * Gives a recording its play button, slider and length, and a notice when it cannot be played. The
 * component owns no playback state: it reads its entry from the shared playbacks by id and changes
 * it through the functions of playback, which keep at most one player loaded. A drag runs in three
 * steps: touching pauses, moving only shifts the shown position, and letting go seeks and plays.
 */
import Slider from "@react-native-community/slider";
import { useRef } from "react";
import { Platform, StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { Text } from "@/foundation/ui/Text";
import { useAllowSwipes } from "../../rows/SwipeToReply";
import { type Tone, tones } from "../tones";
import { callLength } from "./callTexts";
import {
  moveTo,
  pauseRecording,
  play,
  playbackOf,
  playbacks,
  type Recording,
  seek,
} from "./playback";

interface RecordingPlayerProps {
  recording: Recording;
  /** Of the call, in seconds. */
  duration: number;
  tone: Tone;
  onLongPress: () => void;
}

export function RecordingPlayer({ recording, duration, tone, onLongPress }: RecordingPlayerProps) {
  const { id } = recording;
  // An id without an entry yields the shared UNTOUCHED object, and a change to another recording
  // leaves this entry the same object.
  const playback = useObservable(playbacks, (all) => playbackOf(id, all));
  // Until the player reports the file's length, the call's duration sets the slider's range. With
  // neither, Math.max still leaves a range of 0 to 1.
  const { isPlaying, position, length = duration, hasFailed } = playback;
  const allowSwipes = useAllowSwipes();
  // A screen reader moves the slider without ever touching it or letting go.
  const isHeld = useRef(false);
  const color = tone === tones.agent ? tone.text : colors.brand;
  return (
    <>
      <View style={styles.controls}>
        <Tappable
          accessibilityLabel={isPlaying ? "Pause" : "Play"}
          onPress={() => (isPlaying ? pauseRecording() : play(recording))}
          onLongPress={onLongPress}
          style={styles.button}
        >
          <AppIcon name={isPlaying ? "pause" : "play"} color={color} />
        </Tappable>
        <Slider
          accessibilityLabel="Aircall Voice Note"
          value={position}
          maximumValue={Math.max(length, 1)}
          tapToSeek
          onSlidingStart={() => {
            // Has to be set before the first change of value arrives, since onValueChange chooses
            // by it.
            isHeld.current = true;
            allowSwipes(false);
            // Progress is written only while isPlaying is true, so pausing keeps late reports from
            // moving the thumb during the drag.
            pauseRecording();
          }}
          onValueChange={(value) => (isHeld.current ? moveTo : seek)(id, value)}
          onSlidingComplete={(value) => {
            isHeld.current = false;
            allowSwipes(true);
            // Comes before play. If this recording has no player yet, a release at 30 seconds is
            // merely stored, and play then loads the file and starts it from that 30. Playing
            // begins even if it was paused before the touch.
            seek(id, value);
            play(recording);
          }}
          minimumTrackTintColor={color}
          maximumTrackTintColor={tone.line}
          thumbTintColor={color}
          style={[styles.slider, keepsTouch]}
        />
        <Text size={12} color={tone.muted} style={styles.length}>
          {callLength(duration)}
        </Text>
      </View>
      {hasFailed && (
        <View role="alert" style={styles.failure}>
          <AppIcon name="alert-circle-outline" size={15} color={tone.text} />
          <Text size={12} color={tone.text}>
            This recording cannot be played.
          </Text>
        </View>
      )}
    </>
  );
}

/** A browser would begin to scroll under the finger, and never say that it was lifted. */
const keepsTouch = Platform.select<object>({ web: { touchAction: "none" } });

const styles = StyleSheet.create({
  controls: { flexDirection: "row", alignItems: "center" },
  button: {
    width: touchTarget,
    height: touchTarget,
    marginLeft: -spacing.sm,
    alignItems: "center",
    justifyContent: "center",
  },
  slider: { flex: 1, height: touchTarget },
  length: { marginLeft: spacing.md, fontVariant: ["tabular-nums"] },
  failure: { flexDirection: "row", alignItems: "center", gap: spacing.xs },
});
