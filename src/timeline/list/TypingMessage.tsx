/*
 * Shows a customer's unsent text in a bubble, with the name above and moving dots below. The text
 * comes from useCustomerTyping, which waits for a pause in the typing and later clears the text by
 * itself. The bubble only mirrors that hook and goes when the text is empty.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { ErrorBoundary } from "@/foundation/ui/ErrorBoundary";
import { LoaderDots } from "@/foundation/ui/loaders/LoaderDots";
import { Text } from "@/foundation/ui/Text";
import { BUBBLE_RADIUS } from "../bubbles/Bubble";
import { tones } from "../bubbles/tones";
import { appear } from "./appear";
import { useCustomerTyping } from "./useCustomerTyping";

interface TypingMessageProps {
  /** The customer's name. */
  nameValue?: string;
  conversationId: string;
}

/** What the customer is about to send. */
export function TypingMessage({ nameValue = "", conversationId }: TypingMessageProps) {
  // A text appears 1000 ms after the last typing event and goes 25,000 ms later, or at once when a
  // message from this customer arrives.
  const { isTyping, text } = useCustomerTyping(conversationId);
  // The hook goes on listening while nothing is drawn, so this component must stay mounted for a
  // bubble to appear.
  if (!isTyping) return null;
  return (
    <ErrorBoundary>
      <Animated.View style={[styles.bubble, appear]}>
        <View style={styles.header}>
          <Text weight={600} numberOfLines={1} style={styles.name}>
            {nameValue}
          </Text>
          <Text size="xs" color={colors.textMuted}>
            Typing...
          </Text>
        </View>
        <Text size={15} italic color={colors.textMuted}>
          {text}
        </Text>
        <View style={styles.dots}>
          <LoaderDots width={64} />
        </View>
      </Animated.View>
    </ErrorBoundary>
  );
}

/**
 * In the header only the name may shrink: a long one is cut, and "Typing..." stays whole.
 */
const styles = StyleSheet.create({
  bubble: {
    alignSelf: "flex-start",
    maxWidth: "75%",
    gap: spacing.xxs,
    marginHorizontal: spacing.md,
    marginBottom: 10,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderRadius: BUBBLE_RADIUS,
    borderTopLeftRadius: radii.sm,
    backgroundColor: tones.customer.fill,
  },
  header: { flexDirection: "row", alignItems: "baseline", gap: spacing.sm },
  /** They stand in the middle of their canvas. */
  dots: { marginLeft: -20 },
  name: { flexShrink: 1 },
});
