/*
 * Holds the pressable pieces of the assistant's panel: tabs, pickers, hints, a link sentence and
 * the actions on a reply. They receive what they show and what a press does through props, and
 * never reach for the assistant themselves. MessageActionButtons alone keeps state, to show that a
 * send is under way. Several put a small visible box inside a Tappable at least touchTarget high,
 * which is why a box and its target have separate styles.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { recolor } from "@/foundation/icons/recolor";
import { capitalize } from "@/foundation/people";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import type { AssistOption } from "../../flows/options";
import { discardIconXml, editIconXml, insertIconXml, retryIconXml, sendIconXml } from "../../icons";
import type { AssistTab } from "../../tabs";
import { CHIP, LINE } from "../colors";

interface AssistButtonProps {
  data: Pick<AssistTab, "id" | "title">;
  /**
   * The id of the open tab. A value that matches no tab leaves each button unselected.
   */
  selectedTab: string;
  onPress: (id: AssistTab["id"]) => void;
  blurEditor: () => void;
}

/** Opens a tab of the panel. */
export function AssistButton({ data, selectedTab, onPress, blurEditor }: AssistButtonProps) {
  const isSelected = selectedTab === data.id;
  return (
    <Tappable
      accessibilityRole="tab"
      aria-selected={isSelected}
      onPress={() => {
        // Comes before the tab changes, so the editor has already been told to give up its focus
        // when the panel reacts.
        blurEditor();
        // Also runs for the tab that is open already; whether that closes it or does nothing is
        // for the handler to decide.
        onPress(data.id);
      }}
      style={styles.target}
    >
      <View style={[styles.box, isSelected && styles.selected]}>
        {/* The three just fit on a small phone; larger ones would be cut. */}
        <Text
          size={13}
          weight={500}
          color={colors.heading}
          numberOfLines={1}
          allowFontScaling={false}
        >
          {data.title}
        </Text>
      </View>
    </Tappable>
  );
}

interface OptionsButtonProps {
  /** What it chooses, for screen readers. */
  label: string;
  icon?: string;
  /**
   * While it is absent the button shows no words of its own, only the icons.
   */
  selectedValue?: AssistOption;
  onPress: () => void;
  /**
   * Sets both aria-expanded and the darker ground, so that screen readers and the eye learn of the
   * open picker alike.
   */
  isModalVisible: boolean;
}

/** Shows a choice and opens its picker. */
export function OptionsButton(props: OptionsButtonProps) {
  const { label, icon, selectedValue, onPress, isModalVisible } = props;
  // An empty choice makes the accessible name fall back to the label: "Tone" alone, and not "Tone:
  // " with nothing behind it.
  const choice = capitalize(selectedValue?.label ?? "");
  return (
    <Tappable
      accessibilityLabel={choice ? `${label}: ${choice}` : label}
      aria-expanded={isModalVisible}
      onPress={onPress}
      style={styles.target}
    >
      <View style={[styles.option, isModalVisible && styles.open]}>
        {icon && <SvgIcon xml={icon} size={16} />}
        <Text size={13}>{choice}</Text>
        <AppIcon name="chevron-down" size={16} />
      </View>
    </Tappable>
  );
}

/** A hint that the assistant offers to write from. */
export function PromptOption({
  item,
  onPress,
}: {
  item?: string;
  /**
   * Receives the text of the hint itself, so the handler needs no lookup.
   */
  onPress: (hint: string) => void;
}) {
  // Covers an absent hint and an empty one, neither of which should leave an empty box. Past this
  // line the item is known to be a string, as onPress requires.
  if (!item) return null;
  return (
    <Tappable onPress={() => onPress(item)} style={styles.target}>
      <View style={[styles.box, styles.selected]}>
        <Text size="xs" weight={500} color={colors.heading} numberOfLines={1}>
          {item}
        </Text>
      </View>
    </Tappable>
  );
}

/** Looks like a field and opens the dialog that has one. */
export function HintInput({ onPress, onClose }: { onPress: () => void; onClose: () => void }) {
  // Nothing can be typed here: the bordered part is a button with placeholder words. The cross
  // beside it is a target of its own, announced as "Discard", and calls onClose without touching
  // onPress.
  return (
    <View style={styles.row}>
      <Tappable onPress={onPress} style={styles.field}>
        <Text size="xs" color={colors.placeholder}>
          Enter 1-2 line prompt for AI
        </Text>
      </Tappable>
      <IconButton
        icon="close"
        label="Discard"
        size={22}
        color={colors.textMuted}
        onPress={onClose}
      />
    </View>
  );
}

/** Two of these sentences may follow each other. */
const HIT_SLOP = { top: 13, bottom: 13, left: spacing.sm, right: spacing.sm };

interface SupportiveActionProps {
  /**
   * Should end in a blank, because the link follows directly and the row sets no gap between the
   * two.
   */
  textValue: string;
  buttonText: string;
  onPress: () => void;
}

/** A sentence that ends in a link. */
export function SupportiveAction({ textValue, buttonText, onPress }: SupportiveActionProps) {
  // hitSlop widens the press area of the link by 13 above and below without moving the layout. The
  // row may wrap, and the link then drops to the next line as a whole.
  return (
    <View style={styles.sentence}>
      <Text size="xs" color={colors.textMuted}>
        {textValue}
      </Text>
      <Tappable accessibilityRole="link" hitSlop={HIT_SLOP} onPress={onPress} style={styles.link}>
        <Text size="xs" color={colors.textMuted}>
          {buttonText}
        </Text>
      </Tappable>
    </View>
  );
}

/**
 * Serves both the error strip and the card shown where no reply came, so a change here reaches the
 * two.
 */
export function RetryButton({ onPress }: { onPress: () => void }) {
  return (
    <GenericVmButton
      title="Retry"
      buttonStyle="outlined"
      iconLeft={recolor(retryIconXml, "#004E96", colors.icon)}
      onPress={onPress}
    />
  );
}

interface MessageActionButtonsProps
  extends Record<"onInsert" | "onEdit" | "onDiscard", () => void> {
  /**
   * The promise has to settle when the sending is over, since Send shows its loading state until
   * then.
   */
  onSend: () => Promise<void>;
}

/** What can be done with a reply. */
export function MessageActionButtons(props: MessageActionButtonsProps) {
  const [isSending, setIsSending] = useState(false);
  const send = () => {
    // Set before onSend starts, so the loading state belongs to the whole of the sending.
    setIsSending(true);
    // finally clears the flag after success and failure alike; otherwise one failed send would
    // leave the button loading for good.
    void props.onSend().finally(() => setIsSending(false));
  };
  // The list and send are made in the same render, and so `onPress === send` finds the Send button
  // below. Wrapping send in another function here would keep its loading state from ever showing.
  // The other three get false during a send. Titles double as keys and must stay distinct.
  const actions = [
    { title: "Send", icon: recolor(sendIconXml, "white", colors.icon), onPress: send },
    { title: "Insert", icon: insertIconXml, onPress: props.onInsert },
    { title: "Edit", icon: editIconXml, onPress: props.onEdit },
    { title: "Discard", icon: discardIconXml, onPress: props.onDiscard },
  ];
  return (
    <View style={styles.actions}>
      {actions.map(({ title, icon, onPress }) => (
        <GenericVmButton
          key={title}
          title={title}
          buttonStyle="outlined"
          iconLeft={icon}
          iconSize={14}
          isTight
          loading={isSending && onPress === send}
          onPress={onPress}
        />
      ))}
    </View>
  );
}

/**
 * target sets the height that a finger needs, while box and option set only what is seen.
 * flexShrink lets several targets give way to each other in a narrow row.
 */
const styles = StyleSheet.create({
  target: { minHeight: touchTarget, flexShrink: 1, justifyContent: "center" },
  box: {
    minHeight: 30,
    justifyContent: "center",
    paddingHorizontal: 5,
    borderWidth: 1,
    borderColor: LINE,
    borderRadius: radii.sm,
  },
  selected: { backgroundColor: CHIP },
  option: {
    minHeight: 32,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    borderRadius: radii.md,
  },
  open: { backgroundColor: "rgba(118, 118, 128, 0.12)" },
  row: { flexDirection: "row", alignItems: "center" },
  field: {
    width: "90%",
    flexShrink: 1,
    minHeight: touchTarget,
    justifyContent: "center",
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderColor: "#004E96",
    borderRadius: 6,
    backgroundColor: colors.background,
  },
  sentence: { minHeight: 36, flexDirection: "row", flexWrap: "wrap", alignContent: "center" },
  link: { borderBottomWidth: 0.4, borderColor: colors.textMuted },
  actions: {
    flexDirection: "row",
    flexWrap: "wrap",
    gap: spacing.xs,
    paddingTop: spacing.sm,
    borderTopWidth: 1,
    borderColor: LINE,
  },
});
