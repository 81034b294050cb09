/*
 * Offers the ways to snooze a conversation and to clear a snooze. A quick option is saved as soon
 * as it is pressed, while the custom one opens a time picker and waits for Save. Saving and
 * clearing go through one runner, which lets a single action run at a time and drives the spinners
 * and the loader. Nothing here closes the sheet after an action: whether it is open is the
 * caller's to say.
 */
import { useRef, useState } from "react";
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { VMLoader } from "@/foundation/ui/loaders/VMLoader";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { SheetTitle } from "@/foundation/ui/overlays/SheetTitle";
import { SnoozeOptionRow } from "./SnoozeOptionRow";
import { SnoozeTimeRow } from "./SnoozeTimeRow";
import {
  currentChoice,
  type Snooze,
  type SnoozeOption,
  type SnoozeState,
  snoozeFor,
  snoozeOptions,
} from "./snoozeTimes";

interface SnoozeChoicesProps {
  conversation: SnoozeState;
  /** The form of the open conversation: with icons and times, and a loader over the screen. */
  isInTray?: boolean;
  /** Both tell a failure themselves. */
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
      <DoubleTapGuard style={styles.choices}>
        <SnoozeChoices {...choices} />
      </DoubleTapGuard>
    </BottomSheet>
  );
}

/**
 * The rows stand in the key order of snoozeOptions, so moving a key there moves its row.
 */
const optionNames = Object.keys(snoozeOptions) as SnoozeOption[];

function SnoozeChoices({ conversation, isInTray = false, onSnooze, onClear }: SnoozeChoicesProps) {
  // Read once on mounting, so a change to the conversation during a save neither moves the choice
  // nor takes Clear Snooze away.
  const [current] = useState(() => currentChoice(conversation, new Date()));
  const [option, setOption] = useState(current.option);
  const [picked, setPicked] = useState(current.picked);
  // Undefined while idle. It names the action and not just that there is one, so that the spinner
  // appears on the row or button that was pressed.
  const [busy, setBusy] = useState<SnoozeOption | "clear">();
  const [isLoaderShown, setLoaderShown] = useState(false);
  const scroller = useRef<ScrollViewInstance>(null);

  // The callbacks tell a failure themselves, so a rejection is dropped here. Without the catch the
  // lines after it would not run, and the sheet would stay busy and refuse every further press.
  const run = async (what: SnoozeOption | "clear", act: () => Promise<void>) => {
    if (busy) return;
    setBusy(what);
    setLoaderShown(isInTray);
    await act().catch(() => {});
    setBusy(undefined);
    setLoaderShown(false);
  };
  // Takes the option as an argument because the state set in the same press still has its old
  // value here. The present time is read at the press, so a sheet left open for ten minutes does
  // not save an end that is ten minutes early.
  const save = (chosen: SnoozeOption) =>
    run(chosen, () => onSnooze(snoozeFor(chosen, new Date(), picked)));
  const choose = (chosen: SnoozeOption) => {
    // The check in run comes too late for this: the pressed row would be marked as chosen although
    // nothing was saved for it.
    if (busy) return;
    setOption(chosen);
    // The others say all that is needed.
    if (chosen !== "custom") save(chosen);
  };

  return (
    <>
      <SheetTitle text="Snooze Conversation" />
      <ScrollView
        ref={scroller}
        bounces={false}
        // On a small phone the picker comes to stand below the edge.
        onContentSizeChange={() => option === "custom" && scroller.current?.scrollToEnd()}
        style={styles.scroller}
      >
        {optionNames.map((name) => (
          <SnoozeOptionRow
            key={name}
            name={name}
            isInTray={isInTray}
            isChosen={name === option}
            isBusy={name === busy && name !== "custom"}
            onPress={() => choose(name)}
          />
        ))}
        {option === "custom" && <SnoozeTimeRow value={picked} onChange={setPicked} />}
      </ScrollView>
      <View style={styles.buttons}>
        {current.isSnoozed && (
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
      <VMLoader isLoading={isLoaderShown} setisLoading={setLoaderShown} />
    </>
  );
}

/**
 * The choices and the list may shrink, so that on a low screen the list scrolls and the buttons
 * keep their place below it.
 */
const styles = StyleSheet.create({
  choices: { flexShrink: 1 },
  scroller: { flexGrow: 0, flexShrink: 1 },
  buttons: {
    flexDirection: "row",
    justifyContent: "flex-end",
    gap: spacing.sm,
    padding: spacing.lg,
  },
});
