/*
 * Lays out the composer and joins its parts: the head with recipients and sender, the rich text
 * page, the extras, the send bar, the link dialog and the plus tray. The composer object from
 * useComposer holds the state that these share, and the host supplies size, mode and the ways to
 * expand or minimize. Text events go from the page to the composer and its insertions. A send,
 * from the bar, from the host or from beside the composer, first has to pass the commit of the
 * head.
 */
import { type Ref, useImperativeHandle, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { triggerHapticFeedback } from "@/foundation/constants";
import { colors, spacing } from "@/foundation/theme/tokens";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { useGetOwnerDetails, useRolesAndAbilites } from "@/services/abilities/useAbilities";
import type { ComposerHost } from "./composerHost";
import type { ComposerMessage } from "./composerMessage";
import { BlurredStateIcon } from "./header";
import { EditorHead, type EditorHeadHandle, GrabBar } from "./header/EditorHead";
import { LateTokens } from "./inserts/LateTokens";
import { composerAreas } from "./layout/composerAreas";
import { EditorExtras } from "./layout/EditorExtras";
import { SwipeArea } from "./layout/SwipeArea";
import { LinkDialog, type LinkDialogHandle } from "./links/LinkDialog";
import RichTextEditor from "./richText";
import {
  customScriptForEditor,
  customStylesRichTextEditor,
  editorClipboard,
  editorPageViewProps,
} from "./richText/composerConfiguration";
import { plusIconXml } from "./sendBar/barIcons";
import { EditorBar } from "./sendBar/EditorBar";
import { PlusTray } from "./sendBar/PlusTray";
import { useComposer } from "./useComposer";

/**
 * Kept outside the component, as are the page styles, so each render hands the page the same
 * objects.
 */
const EDITOR_OPTIONS = {
  placeholder: "Type a message",
  modules: { toolbar: false, clipboard: editorClipboard },
};

/**
 * The additions follow the shared styles, so they win where selectors weigh the same. In a page at
 * most 50px high the mask hides the first 11px, shows 14px to 37px in full and hides everything
 * from 40px on, with short fades between.
 */
const PAGE_STYLES = [
  ...customStylesRichTextEditor,
  ".ql-editor { scroll-padding: 12px; }",
  // Where there is room for one line, no halves of others show.
  `@media (max-height: 50px) {
    .ql-container { -webkit-mask-image: linear-gradient(#0000 11px, #000 14px 37px, #0000 40px); }
  }`,
];

/** So much of the text stays in sight, whatever the head holds. */
const THREE_LINES = 84;

export interface EditorHandle {
  /**
   * Sends what was written beside the composer as if it stood there: to the same people, and from the
   * same sender. False where it has not left; the agent has been told why.
   */
  sendBeside(message: ComposerMessage): Promise<boolean>;
}

/** Where an agent writes a reply, a note or the first message of a conversation. Its host colours it. */
export function Editor({ ref, ...host }: ComposerHost & { ref?: Ref<EditorHandle> }) {
  const { conversationDetails, isFull } = host;
  const { composer, insertions, sender } = useComposer(host);
  const { page, onPageEnded } = composer;
  // The pageKey is used as the React key of the rich text editor, so a new value discards the page
  // and mounts a fresh one. The page reports the end of its process through onPageEnded, by one
  // event on iOS and another on Android.
  const { pageKey, hasMissingProperty } = useObservable(composer);
  const areas = composerAreas(host);
  const head = useRef<EditorHeadHandle>(null);
  const linkDialog = useRef<LinkDialogHandle>(null);
  const [isFormatting, setIsFormatting] = useState(false);

  const { isSendMessageAllowed } = useRolesAndAbilites({ conversationDetails });
  const ownerEmail = useGetOwnerDetails()?.email;
  // Nothing is sent while the head is not mounted or its commit gives a false value. The function
  // is made anew at each render and so passes on the current permission and owner's email.
  const sendMessage = () => {
    if (head.current?.commit()) void sender.sendMessage({ isSendMessageAllowed, ownerEmail });
  };
  // Without a dependency list the handle is renewed after every render and keeps to the current
  // sender. If the commit fails, the result is false and the sender is not called.
  useImperativeHandle(ref, () => ({
    sendBeside: async (message) => !!head.current?.commit() && sender.sendBeside(message),
  }));
  // Lets the host trigger a send by changing sendState. In a conversation that already exists the
  // change has no effect.
  useOnChange(host.sendState, () => host.isNewConversation && sendMessage());

  const openPlusTray = () => {
    triggerHapticFeedback();
    host.setblurredPlusTrayOpen(true);
  };
  // A swipe down leads one step back: a full composer is minimized, a smaller one loses its focus.
  // A swipe up expands it in both cases.
  const swipes = { onDown: isFull ? host.minimize : composer.blur, onUp: host.expand };
  // The areas around the head and the text set a minVelocity of 1000, which the grab bar and the
  // send bar do not. The text row has a minimum of 84 when full; otherwise it takes the smaller
  // value, so a host.minHeight of 50 gives 50 and one of 120 gives 84.
  return (
    <View style={isFull ? styles.fill : styles.yielding}>
      {areas.grabBar && (
        <SwipeArea {...swipes}>
          <GrabBar isFull={isFull} onPress={isFull ? host.minimize : host.expand} />
        </SwipeArea>
      )}
      <SwipeArea {...swipes} minVelocity={1000} style={styles.yielding}>
        <EditorHead ref={head} host={host} areas={areas} composer={composer} sender={sender} />
      </SwipeArea>
      <SwipeArea
        {...swipes}
        minVelocity={1000}
        style={[
          styles.row,
          (areas.to || host.isNewConversation) && styles.belowHead,
          isFull ? styles.fill : [styles.yieldingFirst, { height: host.minHeight }],
          { minHeight: isFull ? THREE_LINES : Math.min(host.minHeight, THREE_LINES) },
        ]}
      >
        {areas.plusButton && (
          <View style={styles.plus}>
            <BlurredStateIcon icon={plusIconXml} onPress={openPlusTray} />
          </View>
        )}
        <View renderToHardwareTextureAndroid style={styles.fill}>
          <RichTextEditor
            key={pageKey}
            ref={page}
            container
            style={styles.fill}
            editorOptions={EDITOR_OPTIONS}
            customScript={customScriptForEditor}
            customStyles={PAGE_STYLES}
            pageViewProps={{
              ...editorPageViewProps,
              onContentProcessDidTerminate: onPageEnded,
              onRenderProcessGone: onPageEnded,
            }}
            onFocus={composer.onFocus}
            onBlur={composer.onBlur}
            onEditorChange={composer.page.onEditorChange}
            onDimensionsChange={composer.onDimensionsChange}
            onTextChange={insertions.onTextChange}
            onHtmlChange={composer.onHtmlChange}
            minimize={() => composer.host.minimize()}
          />
          {hasMissingProperty && <LateTokens composer={composer} host={host} />}
          {host.popover}
        </View>
      </SwipeArea>
      <SwipeArea {...swipes}>
        {areas.extras && <EditorExtras composer={composer} />}
        {areas.bar && (
          <EditorBar
            host={host}
            composer={composer}
            isFormatting={isFormatting}
            setIsFormatting={setIsFormatting}
            openLinkDialog={() => linkDialog.current?.open()}
            openMacrosPopover={insertions.openMacrosPopover}
            sendMessage={sendMessage}
          />
        )}
      </SwipeArea>
      <LinkDialog ref={linkDialog} composer={composer} />
      <PlusTray host={host} composer={composer} />
    </View>
  );
}

/**
 * The shrink factors set who gives way first. With equal base heights and 1001 points to lose, the
 * text would give 1000 and the head 1, until the text reaches its minimum height and the head has
 * to yield the rest.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  // On a small phone with its keyboard up, the text gives way, then the head, and Send stays in sight.
  yielding: { flexShrink: 1 },
  yieldingFirst: { flexShrink: 1000 },
  row: { flexDirection: "row" },
  // Covers the line that ends the head, and stands for it where the head is cut off.
  belowHead: { boxShadow: `0 -${StyleSheet.hairlineWidth}px 0 ${colors.divider}` },
  plus: { justifyContent: "center", marginLeft: spacing.xs, marginRight: -spacing.sm, zIndex: 1 },
});
