/*
 * Works out which mailbox, SMS number and store a reply goes out from, and lets the agent pick
 * another in a sheet. `sendersOf` derives all three from the conversation, the workspace data and
 * the agent's earlier picks; effects then report them to the parent. A pick travels up through
 * `onChoose` and comes back as `chosen`, so the selection itself is not kept here. The current
 * channel decides which of the three the line and the sheet present.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { StyleSheet } from "react-native";
import { getBrandDetailsFromBrandId } from "@/foundation/brands/brands";
import type { ConversationRecord } from "@/foundation/records/conversation";
import type { ConnectorRecord } from "@/foundation/records/workspace";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import type { ChosenSenders } from "@/store/editor/editorContent";
import { useAppSelector } from "@/store/hooks";
import { isForwardChannel } from "../channels";
import { FieldChip } from "./FieldChip";
import { HeaderRow } from "./HeaderRow";
import { type SenderRow, SenderSheet } from "./SenderSheet";
import { mailboxOf, senderKind, sendersOf, storeKey } from "./senders";

interface FromFieldProps {
  /** Hides the line alone. On Android its sheet ends the full screen, and must outlast that. */
  isHidden?: boolean;
  currentChannel: string;
  conversation: ConversationRecord;
  /** In place of the mailbox or number that the customer wrote to. */
  chosen?: ChosenSenders;
  onChoose: (chosen: ChosenSenders) => void;
  setemailFrom: (address: string) => void;
  setSmsFrom: (number: string) => void;
  setbrandFrom: (store: ConnectorRecord) => void;
  focusEditor: () => void;
}

/** Settles on a mailbox, an SMS number and a store, reports all three, and shows the channel's. */
export function FromField({
  isHidden,
  currentChannel,
  conversation,
  chosen,
  onChoose,
  setemailFrom,
  setSmsFrom,
  setbrandFrom,
  focusEditor,
}: FromFieldProps) {
  const config = useAppSelector(({ auth }) => auth.config);
  const channels = useAppSelector((state) => state.channels);
  const senders = sendersOf(conversation, chosen, { config, channels });
  const { mailbox, mailboxes, number, store, stores } = senders;
  const isForward = isForwardChannel(currentChannel);
  // On a forward channel the reported mailbox is worked out by `mailboxOf` with the store taken
  // into account, so it can differ from the `mailbox` marked as selected in the rows.
  useReport(isForward ? mailboxOf(store, mailbox, mailboxes) : mailbox, setemailFrom);
  useReport(number, setSmsFrom);
  useReport(store, setbrandFrom);
  const [isOpen, setIsOpen] = useState(false);

  const kind = senderKind(currentChannel);
  // A sender not yet known, or a store without a name, gives an empty chip and not the word
  // "undefined" in the accessibility label.
  const shown = { email: mailbox, sms: number, store: store?.name }[kind] ?? "";
  // Each `choose` spreads `chosen` first, so the picks for the other kinds survive: with a mailbox
  // already chosen, picking a number yields both.
  const rows: Record<typeof kind, SenderRow[]> = {
    email: mailboxes.map(({ emailId, emailUuid }) => ({
      id: emailUuid ?? emailId,
      heading: emailId,
      isSelected: emailId === mailbox,
      choose: () => onChoose({ ...chosen, mailbox: emailId }),
    })),
    sms: channels.smsIntegrations.map(({ channelId, businessBrandId }) => ({
      id: channelId,
      heading: channelId,
      subHeading: getBrandDetailsFromBrandId(config, businessBrandId)?.brandName,
      isSelected: channelId === number,
      choose: () => onChoose({ ...chosen, number: channelId }),
    })),
    store: stores.map((entry) => ({
      id: storeKey(entry),
      heading: entry.name ?? "",
      image: entry.connectorImageUrl,
      isSelected: entry === store,
      // The pick is saved as a key, while `isSelected` compares records by identity; the mark
      // therefore needs `store` to be an element of `stores`, not a copy.
      choose: () => onChoose({ ...chosen, store: storeKey(entry) }),
    })),
  };
  const label = kind === "store" ? "Store:" : "From:";
  return (
    <>
      {!isHidden && (
        <HeaderRow label={label}>
          <Tappable
            {...keepsFocus}
            accessibilityLabel={`${label} ${shown}`}
            onPress={() => setIsOpen(true)}
            style={styles.target}
          >
            <FieldChip text={shown} icon={<AppIcon name="chevron-down" size={14} />} />
          </Tappable>
        </HeaderRow>
      )}
      <SenderSheet
        isOpen={isOpen}
        title={kind === "store" ? "Select Store" : "Select From below"}
        rows={rows[kind]}
        onPick={(row) => {
          // The row carries its own action, so this handler need not know which kind is listed.
          // Picking leaves the focus alone, whereas dismissing hands it to the editor.
          row.choose();
          setIsOpen(false);
        }}
        onDismiss={() => {
          setIsOpen(false);
          focusEditor();
        }}
      />
    </>
  );
}

/** Also where nobody has chosen: a workspace may load its senders late. */
function useReport<Choice>(choice: Choice | undefined, onChange: (choice: Choice) => void) {
  // The effect event calls the latest `onChange` without being a dependency, so a parent that
  // passes a new function on each render does not trigger a new report. A new object for the same
  // store does count as a change.
  const report = useEffectEvent(onChange);
  useEffect(() => {
    // Undefined is not passed on: the parent keeps the last value it was given.
    if (choice !== undefined) report(choice);
  }, [choice]);
}

const styles = StyleSheet.create({
  target: {
    flexShrink: 1,
    minHeight: touchTarget,
    justifyContent: "center",
    paddingRight: spacing.md,
  },
});
