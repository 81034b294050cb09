/*
 * Supplies the small visual parts of a topic browser: headings, rows, the trail with its way back,
 * buttons and the internal note. Texts and callbacks come in as props, and nothing is loaded here.
 * BreadCrumb joins the back button with the name of the current topic, while most other parts
 * stand alone. Only InsertButton keeps state, a count of presses that renews its guard.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { recolor } from "@/foundation/icons/recolor";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { runQuietly } from "@/foundation/ui/buttons/runQuietly";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import type { TrailEntry } from "../knowledgeState";
import { insertIconXml, internalNoteIconXml } from "./icons";

/** Above a group of rows. */
export function ScenarioHeading({ value }: { value: string }) {
  // The header role lets a screen reader announce the text as a heading, which its small muted
  // type would not convey.
  return (
    <Text size="1xs" color={colors.textMuted} accessibilityRole="header">
      {value}
    </Text>
  );
}

export function NoMatchingTopics() {
  return (
    <Text size="xs" color={colors.textMuted} align="center" style={styles.nothing}>
      No matching topics
    </Text>
  );
}

interface ScenarioItemProps {
  scenarioText: string;
  /**
   * Without this, iconName has no effect: the row draws no icon at all.
   */
  showIcon?: boolean;
  /** In place of the chevron. */
  iconName?: GlyphName;
  /**
   * Tints the words and the icon alike, so the two cannot drift apart.
   */
  color?: string;
  onPress?: () => void;
}

export function ScenarioItem({
  scenarioText,
  showIcon = false,
  iconName = "ios-chevron-forward-sharp",
  color = colors.text,
  onPress,
}: ScenarioItemProps) {
  // onPress is handed over even when it is absent, so runQuietly has to accept undefined.
  return (
    <Tappable onPress={() => runQuietly(onPress)} style={styles.item}>
      <Text size="xs" color={color} style={styles.fill}>
        {scenarioText}
      </Text>
      {showIcon && <AppIcon name={iconName} size={16} color={color} />}
    </Tappable>
  );
}

/**
 * The label is needed because the button shows an arrow and no words. The pressable square
 * measures touchTarget, while the tinted one inside is only as large as the icon and its padding.
 */
export function ScenarioBackButton({ onPress }: { onPress?: () => void }) {
  return (
    <Tappable accessibilityLabel="Back" onPress={onPress} style={styles.back}>
      <View style={styles.arrow}>
        <AppIcon name="arrow-back" size={16} />
      </View>
    </Tappable>
  );
}

interface BreadCrumbProps {
  breadCrumb?: TrailEntry[];
  onPressBackButton: () => void;
}

/** Where the topic browser is, and the way back. */
export function BreadCrumb({ breadCrumb = [], onPressBackButton }: BreadCrumbProps) {
  // The last entry is the topic on show: a trail of A and then B displays B. An empty trail
  // renders nothing, so there is no back button at the top level either.
  const current = breadCrumb.at(-1);
  if (!current) return null;
  return (
    <View style={styles.trail}>
      <ScenarioBackButton onPress={onPressBackButton} />
      <BreadCrumbScenarioText value={current.scenarioName ?? ""} />
    </View>
  );
}

function BreadCrumbScenarioText({ value }: { value: string }) {
  return (
    <Text weight={600} numberOfLines={1} accessibilityRole="header" style={styles.fill}>
      {value}
    </Text>
  );
}

interface ScenarioActionButtonProps {
  buttonText: string;
  onPress?: () => void;
  isLoading?: boolean;
}

export function ScenarioActionButton({
  buttonText,
  onPress,
  isLoading = false,
}: ScenarioActionButtonProps) {
  return (
    <GenericVmButton
      title={buttonText}
      buttonStyle="outlined"
      loading={isLoading}
      onPress={onPress}
    />
  );
}

/**
 * Worked out once as the module loads, so renders of the button reuse the result.
 */
const insertIcon = recolor(insertIconXml, "#004E96", colors.text);

export function InsertButton({ onPress }: { onPress: () => void }) {
  // A guard of its own for each press: the text goes into the reply once.
  const [presses, setPresses] = useState(0);
  // The new count changes the key below, so React drops the used guard and mounts a fresh one,
  // ready for a deliberate second insert. Two taps handled before that render still meet the same
  // guard. Counting comes before onPress, so the guard is renewed even if the callback throws.
  const insert = () => {
    setPresses(presses + 1);
    onPress();
  };
  return (
    <DoubleTapGuard key={presses} style={styles.insert}>
      <GenericVmButton
        title="Insert"
        buttonStyle="outlined"
        iconLeft={insertIcon}
        onPress={insert}
      />
    </DoubleTapGuard>
  );
}

/** What the workspace tells its agents, and no customer. */
export function InternalNote({ note }: { note: string }) {
  // The explicit space after the label is needed, since JSX drops the line break between it and
  // the note.
  return (
    <View style={styles.note}>
      <SvgIcon xml={internalNoteIconXml} size={22} />
      <Text size="xs" style={styles.fill}>
        <Text size="xs" weight={600}>
          Internal Note:
        </Text>{" "}
        {note}
      </Text>
    </View>
  );
}

/**
 * In fill, a minWidth of 0 lets long words shrink beside an icon instead of pushing it out of the
 * row. In item, minHeight keeps a one-line row tall enough to press, and longer texts can still
 * make it grow.
 */
const styles = StyleSheet.create({
  nothing: { padding: spacing.lg },
  fill: { flex: 1, minWidth: 0 },
  item: {
    minHeight: touchTarget,
    flexDirection: "row",
    // Where the end of a list cuts a row, its words show that there is more.
    alignItems: "flex-start",
    gap: spacing.sm,
    paddingVertical: spacing.xs + spacing.xxs,
  },
  insert: { alignSelf: "flex-start" },
  back: {
    width: touchTarget,
    height: touchTarget,
    // The square stands at the edge, whatever the finger may hit around it.
    marginLeft: -spacing.sm,
    alignItems: "center",
    justifyContent: "center",
  },
  arrow: {
    padding: spacing.xs + spacing.xxs,
    borderRadius: radii.sm,
    backgroundColor: colors.faint,
  },
  trail: { flexDirection: "row", alignItems: "center", gap: spacing.xs },
  note: {
    flexDirection: "row",
    gap: spacing.sm,
    padding: spacing.sm,
    borderWidth: 1,
    borderColor: "#F1DFA8",
    borderRadius: radii.sm,
    backgroundColor: "#FFF8E6",
  },
});
