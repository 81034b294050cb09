/*
 * Takes in a verification code through a single, almost transparent text input that lies over a
 * row of drawn cells. The parent owns the code: typed, pasted or autofilled text is reduced to
 * digits and passed up, and the cells are drawn from the value that comes back. Focus follows
 * completeness, so the keyboard leaves with the last digit and returns when the code is cleared.
 */
import { useEffect, useRef, useState } from "react";
import {
  Platform,
  Pressable,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  View,
} from "react-native";
import { MFA_CODE_LENGTH } from "@/foundation/constants";
import { colors, touchTarget } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { Text } from "@/foundation/ui/Text";

const CELL_SIZE = 35;
const CELL_BORDER_RADIUS = 8;
const DEFAULT_CELL_BG_COLOR = colors.background;
const ACTIVE_CELL_BG_COLOR = "#f7fafe";
const NOT_EMPTY_CELL_BG_COLOR = colors.brand;

/**
 * These positions index into `value`, so they run from 0 to one less than the code length.
 */
const POSITIONS = Array.from({ length: MFA_CODE_LENGTH }, (_, position) => position);

/** Android raises no keyboard for a field whose window is only just opening. */
const FOCUS_DELAY = Platform.OS === "android" ? 200 : 0;

interface CustomCodeFieldProps {
  value: string;
  setValue: (value: string) => void;
}

/** Six cells over one unseen input, so that paste and the phone's autofill bring the whole code. */
export function CustomCodeField({ value, setValue }: CustomCodeFieldProps) {
  const input = useRef<TextInputInstance>(null);
  const [isFocused, setFocused] = useState(false);

  const isComplete = value.length === MFA_CODE_LENGTH;
  // Runs on mount and when completeness flips, not on each digit. A refused code that the parent
  // empties therefore gets the focus back by itself.
  useEffect(() => {
    if (isComplete) return input.current?.blur();
    const timer = setTimeout(() => input.current?.focus(), FOCUS_DELAY);
    // Drops a pending focus if the field goes away or the code is completed before the delay is
    // over.
    return () => clearTimeout(timer);
  }, [isComplete]);

  const onChangeText = (text: string) => {
    // Not `maxLength`: it would cut a pasted "123 456" short.
    const digits = text.replace(/\D/g, "").slice(0, MFA_CODE_LENGTH);
    // Typing a letter or a seventh digit leaves the digits as they were, so the parent is not told
    // of the same code twice.
    if (digits !== value) setValue(digits);
  };

  // Tapping the third cell of "1234" means position 2 and leaves "12": that digit and all after it
  // go.
  const clearFrom = (position: number) => {
    setValue(value.slice(0, position));
    // Needed for a partly filled code, where completeness does not change and the effect above
    // stays idle.
    input.current?.focus();
  };

  return (
    <View style={styles.field}>
      <TextInput
        ref={input}
        accessibilityLabel="Verification code"
        value={value}
        onChangeText={onChangeText}
        onFocus={() => setFocused(true)}
        onBlur={() => setFocused(false)}
        autoComplete={Platform.OS === "android" ? "sms-otp" : "one-time-code"}
        textContentType="oneTimeCode"
        keyboardType="number-pad"
        caretHidden
        style={styles.input}
      />
      {POSITIONS.map((position) => (
        // An empty cell lets the touch through to the input, where a long press offers to paste.
        <View key={position} aria-hidden pointerEvents={value[position] ? "auto" : "none"}>
          <Pressable
            testID="code-cell"
            tabIndex={-1}
            onPress={() => clearFrom(position)}
            style={styles.place}
          >
            <Cell digit={value[position]} isActive={isFocused && position === value.length} />
          </Pressable>
        </View>
      ))}
    </View>
  );
}

/** A filled cell shrinks to a dot. */
function Cell({ digit, isActive }: { digit?: string; isActive: boolean }) {
  // A digit outranks the active look. It is a string, so "0" counts as filled too.
  const look = digit ? styles.filled : isActive ? styles.active : undefined;
  return (
    <Animated.View style={[styles.cell, look, changing]}>
      {digit ? (
        <Text
          size={30}
          color={NOT_EMPTY_CELL_BG_COLOR}
          allowFontScaling={false}
          style={styles.digit}
        >
          {digit}
        </Text>
      ) : (
        isActive && <Animated.View style={[styles.cursor, blinking]} />
      )}
    </Animated.View>
  );
}

/**
 * Animates the step from empty to filled, above all the scale and the corner radius.
 */
const changing = {
  transitionProperty: "all",
  transitionDuration: 250,
  transitionTimingFunction: "ease-out",
} as const;

/**
 * Alternating makes one full blink last a second: 500 ms out and 500 ms back.
 */
const blinking = {
  animationName: { from: { opacity: 1 }, to: { opacity: 0 } },
  animationDuration: 500,
  animationDirection: "alternate",
  animationIterationCount: "infinite",
} as const;

/**
 * A filled cell is 35 wide and scaled by 0.2, which leaves a dot of 7. Its digit has the colour of
 * the fill, so it fades into the dot as the background changes.
 */
const styles = StyleSheet.create({
  field: { flexDirection: "row", alignSelf: "center" },
  input: {
    ...StyleSheet.absoluteFill,
    // iOS gives no touches to a view that is wholly transparent.
    opacity: 0.02,
    color: "transparent",
    fontSize: 16,
    outlineStyle: "solid",
    outlineWidth: 0,
  },
  place: {
    width: touchTarget,
    height: touchTarget,
    alignItems: "center",
    justifyContent: "center",
  },
  cell: {
    width: CELL_SIZE,
    height: CELL_SIZE,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: CELL_BORDER_RADIUS,
    borderWidth: 1,
    borderColor: colors.border,
    backgroundColor: DEFAULT_CELL_BG_COLOR,
    boxShadow: "0 1px 3px rgba(16, 24, 40, 0.12)",
    transform: [{ scale: 1 }],
  },
  active: { borderColor: colors.accent, backgroundColor: ACTIVE_CELL_BG_COLOR },
  filled: {
    borderRadius: CELL_SIZE / 2,
    borderColor: NOT_EMPTY_CELL_BG_COLOR,
    backgroundColor: NOT_EMPTY_CELL_BG_COLOR,
    transform: [{ scale: 0.2 }],
  },
  digit: { lineHeight: CELL_SIZE - 2 },
  cursor: { width: 2, height: 20, backgroundColor: colors.brand },
});
