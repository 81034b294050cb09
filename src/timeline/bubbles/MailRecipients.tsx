/*
 * Shows the recipients of a mail on a short line and, when that is tapped, a popover with its
 * header fields. The popover hangs from the chevron at the end of the line. Which mail it is open
 * for is kept here by id, so the state can outlive a change of mail without showing the wrong
 * header.
 */
import { useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View, type ViewInstance } from "react-native";
import type { TimelineMessage } from "@/foundation/records/message";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Popover } from "@/foundation/ui/overlays/Popover";
import { Text } from "@/foundation/ui/Text";
import { headerFieldsOf, toEmailsString } from "./mailHeader";

interface MailRecipientsProps {
  mail: TimelineMessage;
  /**
   * Colours the line and its chevron; the popover has colours of its own.
   */
  color: string;
  /** So many characters of the names are shown; without it, all. */
  cutAt?: number;
  onLongPress: () => void;
}

/** The line "To: …" of a mail, which opens its whole header. */
export function MailRecipients({ mail, color, cutAt, onLongPress }: MailRecipientsProps) {
  // The popover's anchor. Its view is marked as not collapsable, because Android may otherwise
  // drop a view that only wraps others, and nothing would be left to measure.
  const chevron = useRef<ViewInstance>(null);
  // The popover is 30 narrower than the window: 360 wide on a window of 390.
  const { width } = useWindowDimensions();
  // By id, because the list may hand this line another mail.
  const [openFor, setOpenFor] = useState<string>();
  // Opened for mail A and then handed mail B, the line hides the popover, as the ids differ. The
  // cut counts the characters after "To: ", and an undefined cutAt makes slice keep the whole
  // string. Labels serve as keys in the popover, so they must differ within one mail.
  return (
    <>
      <Tappable
        accessibilityLabel="Show email details"
        hitSlop={14}
        onPress={() => setOpenFor(mail.id)}
        onLongPress={onLongPress}
        style={styles.summary}
      >
        <Text size={12} color={color} style={styles.names}>
          To: {toEmailsString(mail.actualToEmails, mail.ccEmails, mail.bccEmails).slice(0, cutAt)}
        </Text>
        <View ref={chevron} collapsable={false}>
          <AppIcon name="chevron-down" size={14} color={color} />
        </View>
      </Tappable>
      {openFor === mail.id && (
        <Popover
          isOpen
          hasArrow
          onClose={() => setOpenFor(undefined)}
          anchor={chevron}
          label="Email details"
          width={width - 30}
        >
          <View style={styles.fields}>
            {headerFieldsOf(mail).map(({ label, value }) => (
              <View key={label} style={styles.field}>
                <Text size={13} color={colors.textMuted} style={styles.label}>
                  {label}
                </Text>
                <Text selectable size={13} style={styles.value}>
                  {value}
                </Text>
              </View>
            ))}
          </View>
        </Popover>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  summary: {
    alignSelf: "flex-start",
    maxWidth: "100%",
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
  },
  // A browser would keep these as wide as their longest address.
  names: { flexShrink: 1, minWidth: 0 },
  fields: { gap: 6, padding: spacing.md },
  field: { flexDirection: "row" },
  label: { minWidth: 48 },
  value: { flex: 1, minWidth: 0 },
});
