/*
 * Shows one page for each channel, with tabs above and a chip below that names the number or
 * address in use. The tabs and the pager share one active tab, so a tap and a swipe stay in step.
 * Pressing the chip opens a list, and a pick there changes the channel's selection in the hook,
 * which gives a new link and so a new code. The channels, their selections and the phone's
 * platform all live in that hook; only the list's open state is kept here.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { ModalList } from "@/foundation/ui/lists/ModalList";
import { NothingFound } from "@/foundation/ui/lists/NothingFound";
import { Pager } from "@/foundation/ui/lists/Pager";
import { TabBars } from "@/foundation/ui/lists/TabBars";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Text } from "@/foundation/ui/Text";
import { useAppSelector } from "@/store/hooks";
import { QrCode } from "./QrCode";
import {
  type PhonePlatform,
  type ShareChannel,
  useShareContactDetails,
} from "./useShareContactDetails";

/**
 * The values are also the kinds of link that the SMS code is made for, so they have to match the
 * keys that qrValue knows.
 */
const PLATFORMS: { value: PhonePlatform; label: string }[] = [
  { value: "ios", label: "iOS" },
  { value: "android", label: "Android" },
];

/** The smallest height that holds a code with the choice under it. */
const LEAST_PAGE = 180 + touchTarget + spacing.sm;

/** Codes that a customer beside the agent scans to write to the shop. */
export function ShareContact({ fromAddContact = false }: { fromAddContact?: boolean }) {
  // The pager takes a third of the window's height but no less than LEAST_PAGE. At 500 points a
  // third is about 167, less than the code of 180 alone, so the least height is used instead.
  const { height } = useWindowDimensions();
  // Without a brand name the sentence above the tabs ends after "message".
  const shop = useAppSelector(({ auth }) => auth.currentTenant.brandName ?? "");
  const { channels, activeTab, setActiveTab, platform, setPlatform } = useShareContactDetails();
  // One open state serves all channels, as only the active channel's list is drawn.
  const picker = useModalStates();
  // A channel's key is its place in the array, so the active tab can be used as an index. The
  // checks below allow for a tab that has no channel.
  const active = channels[activeTab];
  // Each page tries its cases in order: the code if the channel is possible, then the state of a
  // load that is running or has failed, and last the instructions. Asking about the load first
  // keeps an agent from being told to set up a channel that may just not have arrived yet. The
  // choice of platform belongs to the first channel alone, whose code is drawn at 180 instead of
  // 200 to leave room for it.
  return (
    <View style={styles.panel}>
      <Text
        {...(fromAddContact
          ? { size: 13, color: colors.textMuted }
          : { size: 20, weight: 600, accessibilityRole: "header" })}
      >
        Scan the QR code to message {shop}
      </Text>
      <TabBars tabs={channels} activeTab={activeTab} setActiveTab={setActiveTab} />
      <View style={{ height: Math.max(height / 3, LEAST_PAGE) }}>
        <Pager page={activeTab} onChange={setActiveTab}>
          {channels.map((channel) => (
            <View key={channel.key} style={styles.page}>
              {channel.isPossible ? (
                <Code channel={channel} size={channel.key === 0 ? 180 : 200} />
              ) : channel.load?.isLoading || channel.load?.hasFailed ? (
                <NothingFound load={channel.load} />
              ) : (
                <Instructions {...channel.instructions} />
              )}
              {channel.isPossible && channel.key === 0 && (
                <RadioGroup
                  isRow
                  label="The customer's phone"
                  options={PLATFORMS}
                  value={platform}
                  onChange={setPlatform}
                />
              )}
            </View>
          ))}
        </Pager>
      </View>
      {active?.selected ? (
        <Tappable
          accessibilityLabel={`Change ${active.selected}`}
          onPress={picker.openModal}
          style={styles.chip}
        >
          <Text numberOfLines={1} style={styles.chipText}>
            {active.selected}
          </Text>
          <AppIcon name="pencil" size={16} />
        </Tappable>
      ) : null}
      {active && (
        <ModalList
          // It keeps what was typed into its search, which says nothing about another channel.
          key={active.key}
          isOpen={picker.isModalOpen}
          onClose={picker.closeModal}
          heading={active.listHeading}
          listData={{ list: active.list, onPressItem: ({ id }) => active.pick(String(id)) }}
        />
      )}
    </View>
  );
}

function Code({ channel, size }: { channel: ShareChannel; size: number }) {
  // A possible channel may still have nothing selected. Its link is then an empty string, and
  // there is nothing to encode.
  if (!channel.qrValue) return null;
  return (
    <QrCode value={channel.qrValue} size={size} label={`QR code to write to ${channel.selected}`} />
  );
}

/**
 * Stands in place of a code when the channel's load is neither running nor failed and the channel
 * is still not possible.
 */
function Instructions({ heading, text2 }: ShareChannel["instructions"]) {
  return (
    <View style={styles.instructions}>
      <AppIcon name="alert-circle-outline" size={20} color={colors.warning} />
      <View style={styles.instructionTexts}>
        <Text weight={600}>{heading}</Text>
        <Text size="xs">{text2}</Text>
      </View>
      <AppIcon name="close" size={16} />
    </View>
  );
}

/**
 * The chip is no wider than the panel and its text may shrink, so a long address is cut to one
 * line and the pencil stays in view.
 */
const styles = StyleSheet.create({
  panel: { gap: spacing.md },
  page: { flex: 1, alignItems: "center", justifyContent: "center", gap: spacing.sm },
  chip: {
    alignSelf: "center",
    maxWidth: "100%",
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    borderRadius: radii.pill,
    backgroundColor: colors.faint,
  },
  chipText: { flexShrink: 1 },
  instructions: {
    flexDirection: "row",
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radii.md,
    backgroundColor: "#FFF4E5",
  },
  instructionTexts: { flex: 1, gap: spacing.xs },
});
