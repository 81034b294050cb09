import { type Ref, useImperativeHandle, useRef } from "react";
import { Pressable, StyleSheet, TextInput, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { FormScroller } from "@/foundation/ui/overlays/FormScroller";
import { isAddressedChannel, isForwardChannel } from "../channels";
import type { Composer } from "../composer";
import type { ComposerHost } from "../composerHost";
import type { ComposerAreas } from "../layout/composerAreas";
import type { Sender } from "../sending/sender";
import {
  EmailTags,
  EmailToField,
  type EmailToFieldHandle,
  FromField,
  HeaderRow,
  headerInputStyle,
  NewConvoAutoComplete,
  type TagsHandle,
  YotpoHeading,
} from ".";

export interface EditorHeadHandle {
  /** Takes the addresses that are still being typed. False where one is none. */
  commit(): boolean;
}

interface EditorHeadProps {
  ref: Ref<EditorHeadHandle>;
  host: ComposerHost;
  areas: ComposerAreas;
  composer: Composer;
  sender: Sender;
}

/**
 * What stands above the text, and scrolls where it would take too much of a small screen. The lines of a
 * mail's head live on while they are hidden.
 */
export function EditorHead({ ref, host, areas, composer, sender }: EditorHeadProps) {
  const { currentChannel, isFull } = host;
  const state = useObservable(composer);
  const { set } = composer;
  const resize = isFull ? host.minimize : host.expand;

  const to = useRef<EmailToFieldHandle>(null);
  const cc = useRef<TagsHandle>(null);
  const bcc = useRef<TagsHandle>(null);
  useOnChange(state.copiesKey, () => {
    cc.current?.replace(state.cc);
    bcc.current?.replace(state.bcc);
  });
  useImperativeHandle(composer.copyFields, () => ({
    commit: () => [cc, bcc].every((field) => field.current?.commit() !== null),
  }));
  useImperativeHandle(ref, () => ({
    commit() {
      if (!isAddressedChannel(currentChannel)) return true;
      const address = to.current?.commit();
      if (address === null) return false;
      if (address === "") {
        to.current?.focus();
        return false;
      }
      // Also while they are hidden: a field that goes with the full screen may hear of no blur.
      const areCopiesValid = composer.copyFields.current?.commit() !== false;
      if (!areCopiesValid) host.expand();
      return areCopiesValid;
    },
  }));

  return (
    <FormScroller>
      {areas.publishQuestion && (
        <YotpoHeading
          publishReview={state.publishReview}
          setPublishReview={(publishReview) => set({ publishReview })}
        />
      )}
      {host.isNewConversation ? (
        <NewConvoAutoComplete
          currentChannel={currentChannel}
          selectedItem={host.selectedItem}
          setSelectedItem={(recipient) => host.setSelectedItem?.(recipient)}
          handlePresentModalPress={host.handlePresentModalPress}
        />
      ) : (
        <View style={!areas.to && styles.hidden}>
          <EmailToField
            ref={to}
            emailTo={isForwardChannel(currentChannel) ? state.forwardToEmail : state.emailTo}
            onChange={sender.commitTo}
            isFull={isFull}
            onPressMinMaxButton={resize}
          />
        </View>
      )}
      <View style={!areas.copies && styles.hidden}>
        <HeaderRow label="Cc:">
          <EmailTags
            ref={cc}
            label="Cc"
            initialTags={state.cc}
            onChangeTags={(cc) => set({ cc })}
          />
        </HeaderRow>
        <HeaderRow label="Bcc:">
          <EmailTags
            ref={bcc}
            label="Bcc"
            initialTags={state.bcc}
            onChangeTags={(bcc) => set({ bcc })}
          />
        </HeaderRow>
      </View>
      <FromField
        isHidden={!areas.senderAndSubject}
        currentChannel={currentChannel}
        conversation={host.conversationDetails}
        chosen={state.chosenSenders}
        onChoose={(chosenSenders) => set({ chosenSenders })}
        setemailFrom={(emailFrom) => set({ emailFrom })}
        setSmsFrom={(smsFrom) => set({ smsFrom })}
        setbrandFrom={(brandFrom) => set({ brandFrom })}
        focusEditor={composer.page.focus}
      />
      <View style={!areas.senderAndSubject && styles.hidden}>
        <HeaderRow>
          <TextInput
            accessibilityLabel="Subject"
            placeholder="Subject:"
            placeholderTextColor={colors.textMuted}
            value={state.subject}
            onChangeText={(subject) => set({ subject })}
            onBlur={sender.commitSubject}
            style={headerInputStyle}
          />
        </HeaderRow>
      </View>
    </FormScroller>
  );
}

interface GrabBarProps {
  isFull: boolean;
  onPress: () => void;
}

/** Makes the composer fill the screen, or gives the timeline its room back. */
export const GrabBar = ({ isFull, onPress }: GrabBarProps) => (
  <Pressable
    {...keepsFocus}
    accessibilityRole="button"
    accessibilityLabel="Full screen"
    aria-expanded={isFull}
    hitSlop={spacing.md}
    onPress={() => onPress()}
    style={styles.grip}
  >
    <View style={styles.grabBar} />
  </Pressable>
);

const styles = StyleSheet.create({
  hidden: { display: "none" },
  grip: { alignSelf: "center", paddingVertical: spacing.sm, paddingHorizontal: spacing.xl },
  grabBar: { width: 64, height: 4, borderRadius: 2, backgroundColor: colors.border },
});
