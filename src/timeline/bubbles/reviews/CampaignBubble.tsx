/*
 * Draws a campaign message as a bubble in three parts: the campaign's action and name, the
 * sender's name beside a fixed caption, and the message body. A deleted message gets the common
 * notice for deleted messages instead.
 */
import { StyleSheet, View } from "react-native";
import { CAMPAIGN_ACTIONS } from "@/foundation/constants";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Text } from "@/foundation/ui/Text";
import type { BubbleProps } from "../../bubbleProps";
import { Bubble, DeletedMessage } from "../Bubble";
import { MessageBody } from "../MessageBody";
import { tones } from "../tones";

/** What a marketing campaign sent. It is grey on either side: no agent wrote it to this customer. */
export function CampaignBubble({ currentMessage: item, onLongPressMessage }: BubbleProps) {
  const tone = tones.customer;
  // This comes before the campaign data is read, so a deleted message shows neither its campaign
  // nor its body.
  if (item.otherDetails?.isDeleted) return <DeletedMessage item={item} tone={tone} />;
  // An item without campaign data still gets its bubble, only with the action and the name left
  // blank.
  const { campaignAction, campaignName } = item.otherDetails?.campaignData ?? {};
  return (
    <Bubble item={item} tone={tone}>
      <View style={styles.campaign}>
        <AppIcon name="paper-plane" size={32} color={colors.brand} />
        <View style={styles.shrink}>
          <Text size={11} color={tone.muted}>
            {CAMPAIGN_ACTIONS[campaignAction ?? ""]}
          </Text>
          <Text weight={700}>{campaignName}</Text>
        </View>
      </View>
      <View style={styles.sender}>
        <Text numberOfLines={1} size={13} weight={500} style={styles.shrink}>
          {item.user.name}
        </Text>
        <Text size={11} color={tone.muted}>
          CAMPAIGN
        </Text>
      </View>
      <MessageBody item={item} tone={tone} form="message" onLongPress={onLongPressMessage} />
    </Bubble>
  );
}

/**
 * In React Native a child of a row does not shrink by itself. The shrink style lets a long
 * campaign name wrap beside the icon, and lets a long sender name be cut to one line before the
 * caption.
 */
const styles = StyleSheet.create({
  campaign: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingBottom: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.textStrong,
  },
  sender: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    gap: spacing.md,
    marginTop: spacing.sm,
    marginBottom: spacing.xxs,
  },
  shrink: { flexShrink: 1 },
});
