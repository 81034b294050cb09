import { useState } from "react";
import { ScrollView, StyleSheet, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { Text } from "@/foundation/ui/Text";
import { SnoozeTimeRow } from "./SnoozeTimeRow";
import {
  type Snooze,
  type SnoozeOption,
  snoozeFor,
  snoozeOptions,
  TILL_CUSTOMER_REPLIES,
} from "./snoozeTimes";

interface SnoozeChoicesProps {
  /** Of a conversation that is snoozed. */
  snoozedTill?: string;
  onSnooze: (snooze: Snooze) => Promise<void>;
  onClear: () => Promise<void>;
}

interface SnoozeSheetProps extends SnoozeChoicesProps {
  isOpen: boolean;
  onClose: () => void;
}

export function SnoozeSheet({ isOpen, onClose, ...choices }: SnoozeSheetProps) {
  return (
    <BottomSheet
      isOpen={isOpen}
      onClose={onClose}
      label="Snooze Conversation"
      backgroundColor={colors.background}
    >
      <SnoozeChoices {...choices} />
    </BottomSheet>
  );
}

const optionNames = Object.keys(snoozeOptions) as SnoozeOption[];

function currentOption(snoozedTill?: string): SnoozeOption | undefined {
  if (!snoozedTill) return undefined;
  return snoozedTill === TILL_CUSTOMER_REPLIES ? "till_customer_replies" : "custom";
}

function SnoozeChoices({ snoozedTill, onSnooze, onClear }: SnoozeChoicesProps) {
  const [option, setOption] = useState(currentOption(snoozedTill));
  const [picked, setPicked] = useState(
    option === "custom" && snoozedTill ? new Date(snoozedTill) : new Date(),
  );
  const [busy, setBusy] = useState<SnoozeOption | "clear">();

  const run = async (what: SnoozeOption | "clear", act: () => Promise<void>) => {
    setBusy(what);
    await act();
    setBusy(undefined);
  };
  const save = (chosen: SnoozeOption) =>
    run(chosen, () => onSnooze(snoozeFor(chosen, new Date(), picked)));
  const choose = (chosen: SnoozeOption) => {
    setOption(chosen);
    // The others say all that is needed.
    if (chosen !== "custom") save(chosen);
  };

  return (
    <ScrollView bounces={false} style={styles.scroller}>
      <Text size="md" weight={600} accessibilityRole="header" style={styles.title}>
        Snooze Conversation
      </Text>
      {optionNames.map((name) => (
        <OptionRow
          key={name}
          name={name}
          isChosen={name === option}
          isBusy={name === busy && name !== "custom"}
          onPress={() => choose(name)}
        />
      ))}
      {option === "custom" && <SnoozeTimeRow value={picked} onChange={setPicked} />}
      <View style={styles.buttons}>
        {snoozedTill && (
          <DialogButton
            title="Clear Snooze"
            isLoading={busy === "clear"}
            onPress={() => run("clear", onClear)}
          />
        )}
        {option === "custom" && (
          <DialogButton
            primary
            title="Save"
            isLoading={busy === "custom"}
            onPress={() => save("custom")}
          />
        )}
      </View>
    </ScrollView>
  );
}

interface OptionRowProps {
  name: SnoozeOption;
  isChosen: boolean;
  isBusy: boolean;
  onPress: () => void;
}

/** Only these two stay chosen; the others mean another time tomorrow. */
const chosenGlyphs: Partial<Record<SnoozeOption, GlyphName>> = {
  till_customer_replies: "check",
  custom: "chevron-down",
};

function OptionRow({ name, isChosen, isBusy, onPress }: OptionRowProps) {
  const chosenGlyph = isChosen ? chosenGlyphs[name] : undefined;
  const color = chosenGlyph ? colors.accent : colors.text;
  return (
    <Tappable aria-selected={isChosen} onPress={onPress} style={styles.option}>
      <Text size="md" color={color}>
        {snoozeOptions[name].label}
      </Text>
      {isBusy ? (
        <Spinner size="small" />
      ) : (
        <AppIcon name={chosenGlyph ?? "chevron-forward"} size={20} color={color} />
      )}
    </Tappable>
  );
}

const styles = StyleSheet.create({
  scroller: { flexGrow: 0, flexShrink: 1 },
  title: {
    paddingHorizontal: spacing.lg,
    paddingBottom: spacing.md,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
  option: {
    minHeight: touchTarget + spacing.xs,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingHorizontal: spacing.lg,
  },
  buttons: {
    flexDirection: "row",
    justifyContent: "flex-end",
    gap: spacing.sm,
    padding: spacing.lg,
  },
});
