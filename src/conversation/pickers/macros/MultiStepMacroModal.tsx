/*
 * Shows the steps of a macro with the customer's details filled in, lets the agent set the delay
 * before each later step, and starts the enrolment. The filled texts serve for reading and for
 * finding missing properties; what is sent is built by prepareSequence from the macro itself. The
 * delays and the running operation belong to the host and arrive as props, while refs keep the
 * measurements needed for scrolling.
 */
import { useRef } from "react";
import { ScrollView, type ScrollViewInstance, StyleSheet, View } from "react-native";
import { shallowEqual } from "react-redux";
import { ShowError } from "@/composer/header";
import {
  areTokensUnseen,
  getPersonProperties,
  parseContent,
  type TokenSource,
  tokenSources,
} from "@/composer/inserts/tokens";
import { useTokenRetry } from "@/composer/inserts/useTokenRetry";
import { tellMissingProperties } from "@/composer/sending/refusals";
import { hasMissingProperty } from "@/composer/sending/replyHtml";
import { capitalize } from "@/foundation/people";
import type { MacroRecord } from "@/foundation/records/macro";
import { colors, radii, spacing, translucent } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { DialogButton } from "@/foundation/ui/buttons/DialogButton";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { Text } from "@/foundation/ui/Text";
import { useAppSelector } from "@/store/hooks";
import { StepCard, StepDelay } from "./MacroStep";
import { type Delays, delayAt, prepareSequence } from "./sequence";

/** What a host does for macros of several steps. Both operations tell of their outcome, and never fail. */
export interface Enrolment {
  /** True once the customer is enrolled. */
  startMultiStepMacro: (prepared: MacroRecord) => Promise<boolean>;
  /**
   * Yields no outcome to act on: the banner depends on the creator's enrolledSeqId and not on this
   * call.
   */
  unenroll: () => Promise<void>;
  /** It may have begun in a picker that has closed since. */
  running?: "enrol" | "unenrol";
}

interface MultiStepMacroModalProps extends Enrolment {
  macro: MacroRecord;
  source: TokenSource;
  /**
   * Holds changed steps only, under their place counted from 0; delayAt supplies the default for
   * the others.
   */
  delays: Delays;
  setDelays: (delays: Delays) => void;
  goBack: () => void;
}

/** The steps of a macro, and how long each waits for the customer. */
export function MultiStepMacroModal({
  macro,
  source,
  delays,
  setDelays,
  goBack,
  startMultiStepMacro,
  unenroll,
  running,
}: MultiStepMacroModalProps) {
  // The comparison is by field, so a new object with the same sources in it does not cause another
  // render.
  const sources = useAppSelector(tokenSources, shallowEqual);
  useTokenRetry(source);
  const tokens = getPersonProperties(sources, source);
  // The picker opens this view for macros with at least two replies; the empty list only satisfies
  // the optional type.
  const replies = macro.replies ?? [];
  // Where filling the tokens leaves nothing, the raw text is shown, so the card does not go blank
  // while the step has text.
  const previews = replies.map(({ value = "" }) => parseContent(value, tokens) || value);
  // One gap in any step holds back the whole sequence, since all steps go out in one call. "Send"
  // can still be pressed then, and tells the agent what is missing in place of enrolling.
  const isIncomplete = previews.some(hasMissingProperty);
  const list = useRef<ScrollViewInstance>(null);
  // Refs, because a new measurement or a change of focus needs no render; they are read when the
  // list is laid out.
  const stepTops = useRef<number[]>([]);
  const typedAt = useRef<number>(undefined);

  // The keyboard comes after the focus, and takes its room from the list.
  const showTypedStep = () => {
    // Compared with undefined, as the list is also laid out when no delay field has the focus, and
    // must then keep its scroll position.
    if (typedAt.current === undefined) return;
    list.current?.scrollTo({ y: (stepTops.current[typedAt.current] ?? 0) - spacing.sm });
  };
  // "Go Back" is off only during an enrolment, "Send" during either operation, so no enrolment can
  // start from here while the customer is being unenrolled.
  return (
    <DoubleTapGuard style={styles.page}>
      <ScrollView
        ref={list}
        onLayout={showTypedStep}
        keyboardShouldPersistTaps="handled"
        style={styles.list}
        contentContainerStyle={styles.steps}
      >
        {source.conversationDetails.creator?.enrolledSeqId ? (
          <EnrolledBanner unenroll={unenroll} running={running} />
        ) : null}
        <Text size="lg" weight={600} color={colors.heading} accessibilityRole="header">
          {capitalize(macro.name?.trim())}
        </Text>
        {replies.map(({ tab }, place) => (
          <View
            // biome-ignore lint/suspicious/noArrayIndexKey: steps never change places
            key={place}
            onLayout={({ nativeEvent }) => {
              // Measured from the top of the scrolled content, which is also where scrollTo counts
              // from, so the value can be used unchanged.
              stepTops.current[place] = nativeEvent.layout.y;
            }}
            style={styles.step}
          >
            {place === 0 ? (
              <Text weight={600}>1. Send Now</Text>
            ) : (
              <StepDelay
                step={place + 1}
                delay={delayAt(delays, place)}
                setDelay={(delay) => setDelays({ ...delays, [place]: delay })}
                setIsTyping={(isTyping) => {
                  // Cleared on blur, or a later change of the list's height would pull it back to
                  // a step the agent has left.
                  typedAt.current = isTyping ? place : undefined;
                }}
              />
            )}
            <StepCard html={previews[place] ?? ""} isNote={tab === "note"} />
          </View>
        ))}
      </ScrollView>
      {isIncomplete && <ShowError />}
      <View style={styles.footer}>
        <DialogButton title="Go Back" disabled={running === "enrol"} onPress={goBack} />
        <DialogButton
          primary
          title="Send"
          isLoading={running === "enrol"}
          disabled={running !== undefined}
          onPress={() =>
            isIncomplete
              ? tellMissingProperties(areTokensUnseen(previews.join(), sources, source))
              : startMultiStepMacro(prepareSequence(macro, delays))
          }
        />
      </View>
    </DoubleTapGuard>
  );
}

/**
 * The button shows progress for its own operation but is off during both, so an unenrolment cannot
 * be started in the middle of an enrolment.
 */
function EnrolledBanner({ unenroll, running }: Pick<Enrolment, "unenroll" | "running">) {
  return (
    <View style={styles.banner}>
      <AppIcon name="warning-outline" size={20} color={colors.danger} />
      <Text size={13} weight={500} color={colors.danger} style={styles.warning}>
        Customer already enrolled in a different macro.
      </Text>
      <View style={styles.onWhite}>
        <DialogButton
          outlined
          title="Unenroll"
          isLoading={running === "unenrol"}
          disabled={running !== undefined}
          onPress={unenroll}
        />
      </View>
    </View>
  );
}

/**
 * In the banner, the warning takes the width that the icon and the button leave, so a long text
 * wraps and does not push the button out.
 */
const styles = StyleSheet.create({
  page: { flex: 1 },
  list: { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.border },
  steps: { gap: spacing.lg, padding: spacing.lg },
  step: { gap: spacing.sm },
  banner: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: translucent(colors.danger, 0.25),
    borderRadius: radii.md,
    backgroundColor: colors.dangerSurface,
  },
  warning: { flex: 1 },
  onWhite: { borderRadius: radii.sm, backgroundColor: colors.background },
  footer: {
    flexDirection: "row",
    justifyContent: "flex-end",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.border,
  },
});
