/*
 * Shows one of two bars under the text: the formatting tools while `isFormatting` is true, the row
 * of buttons otherwise. It joins the host, which takes channel, keyboard and private note changes,
 * with the composer, whose page is formatted and focused. The channel choices are handed down as a
 * function, which the popover calls with the conversation it is given.
 */
import type { ConversationRecord } from "@/foundation/records/conversation";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useGetSmsIntegrations } from "@/store/workspace/integrations";
import { newConversationChannels, replyChannels } from "../channels";
import type { Composer } from "../composer";
import type { ComposerHost } from "../composerHost";
import {
  customStylesToolbar,
  formattingToolbarIcons,
  formattingToolbarOptions,
} from "../formatting/composerToolbar";
import { FormattingToolbar } from "../richText";
import { EditorToolbar } from "./EditorToolbar";

interface EditorBarProps {
  host: ComposerHost;
  composer: Composer;
  isFormatting: boolean;
  setIsFormatting: (isFormatting: boolean) => void;
  openLinkDialog: () => void;
  openMacrosPopover: () => void;
  sendMessage: () => void;
}

/** The buttons under the text, or the formatting tools in their place. */
export function EditorBar({
  host,
  composer,
  isFormatting,
  openLinkDialog,
  ...bar
}: EditorBarProps) {
  // These hooks stand above the early return because React needs the same hooks in the same order
  // on every render, whichever bar is shown.
  const { outboundSmsEnabled } = useGetSmsIntegrations();
  const { page } = composer;
  const isSending = useObservable(composer, ({ isWaiting }) => isWaiting);
  if (isFormatting) {
    return (
      <FormattingToolbar
        editor={page}
        options={formattingToolbarOptions}
        theme="light"
        styles={customStylesToolbar}
        // The host keeps the whole composer clear of the keyboard.
        container={false}
        custom={{
          actions: ["close", "link"],
          icons: formattingToolbarIcons,
          // Only "link" is told apart. Any other action named in `actions` would end formatting,
          // as "close" does.
          handler: (action) => (action === "link" ? openLinkDialog() : bar.setIsFormatting(false)),
        }}
      />
    );
  }

  // The private note has to be reset along with the channel: the popover ticks a channel only
  // while `isPrivate` is false. Focus then goes back to the text.
  const choose = (channel: string) => {
    host.setCurrentChannel(channel);
    host.setholdKeyboardHeight(false);
    host.resetPrivateNote();
    composer.page.focus();
  };
  // Binds each option's `onClick` to its own key. For a new conversation the argument goes unused,
  // and the list depends on outbound SMS instead.
  const getPlusIconOptions = (conversation: ConversationRecord) =>
    (host.isNewConversation
      ? newConversationChannels(outboundSmsEnabled)
      : replyChannels(conversation)
    ).map((channel) => ({ ...channel, onClick: () => choose(channel.key) }));
  // Later props win: `bar` over `host`, and the three named after them over both.
  return (
    <EditorToolbar
      {...host}
      {...bar}
      isSending={isSending}
      blurEditor={composer.blur}
      getPlusIconOptions={getPlusIconOptions}
    />
  );
}
