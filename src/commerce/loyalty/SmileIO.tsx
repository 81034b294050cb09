/*
 * Loads a customer's loyalty memberships once and draws a card for each. SmileIO first makes sure
 * that the connectors are configured, takes the client ids of the shops from them and asks the
 * service for the memberships. While that runs a placeholder shows, then a failure notice, an
 * empty notice or the cards. Each MembershipCard turns its record into texts with membershipTexts,
 * using the configuration from the store.
 */
import { StyleSheet, View } from "react-native";
import { getSmileClientIDs } from "@/foundation/brands/connectors";
import { SMILE_WIDGET } from "@/foundation/constants";
import type { LoyaltyRecord } from "@/foundation/records/person";
import { getWorkspaceConfig } from "@/foundation/storeAccess";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import {
  LoadFailure,
  TotalCountValue,
  WidgetContainer,
  WidgetHeading,
} from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import { SourcePerson } from "@/services/models/sourcePerson";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { requireConfig } from "@/store/session/authSlice";
import { membershipTexts } from "./membership";
import { smileLogoXml } from "./smileLogo";

/** The customer's points in each shop that has the loyalty programme. */
export function SmileIO({ creatorId }: { creatorId?: string }) {
  const dispatch = useAppDispatch();
  const { isLoading, hasFailed, result } = useFirstLoad(async () => {
    // An empty list, not an error: without a customer the widget says "No data found".
    if (!creatorId) return [];
    // This has to come first: the client ids on the next line are read from the configuration that
    // it requests.
    await dispatch(requireConfig("get/connector"));
    const appClientIdList = getSmileClientIDs(getWorkspaceConfig());
    return SourcePerson.fetchSmileIOProperties({ id: creatorId, appClientIdList });
  });
  // The empty notice needs both flags to be false, since the result is also missing during loading
  // and after a failure. The cards are keyed by shop and member, so equal member ids in two shops
  // do not collide.
  return (
    <View>
      <WidgetHeading value={SMILE_WIDGET} />
      {isLoading && <ContentLoader />}
      {hasFailed && <LoadFailure />}
      {!isLoading && !hasFailed && !result?.length && <TotalCountValue value="No data found" />}
      <View style={styles.cards}>
        {result?.map((member) => (
          <MembershipCard key={`${member.appClientId} ${member.id}`} member={member} />
        ))}
      </View>
    </View>
  );
}

/**
 * Draws one membership: shop and member id on top, then points and joining date, the state as a
 * badge, and a line for each row. The rows are keyed by their label, so membershipTexts must keep
 * the labels distinct.
 */
function MembershipCard({ member }: { member: LoyaltyRecord }) {
  // Selected from the store, so the card is drawn again with the shop's name when the
  // configuration changes.
  const config = useAppSelector((state) => state.auth.config);
  const { shop, id, points, memberSince, state, rows } = membershipTexts(member, config);
  return (
    <WidgetContainer>
      <View style={styles.card}>
        <View style={styles.header}>
          <SvgIcon xml={smileLogoXml} size={20} />
          <Text weight={500} numberOfLines={1} style={styles.shop}>
            {shop}
          </Text>
          <AppIcon name="open-outline" size={14} />
          <Text size="xs" color={colors.textMuted} align="right" style={styles.id}>
            {id}
          </Text>
        </View>
        <View style={styles.figures}>
          <Figure label="Points" value={points} />
          <Figure label="Member Since" value={memberSince} />
        </View>
        <View style={styles.badge}>
          <Text size={11} weight={500}>
            {state}
          </Text>
        </View>
        {rows.map(({ label, value, isLink }) => (
          <View key={label} style={styles.row}>
            <Text size="xs" color={colors.textMuted}>
              {label}
            </Text>
            <AppIcon name="copy-outline" size={12} />
            <Text
              size="xs"
              color={isLink ? colors.accent : colors.text}
              align="right"
              numberOfLines={1}
              style={styles.value}
            >
              {value}
            </Text>
          </View>
        ))}
      </View>
    </WidgetContainer>
  );
}

/**
 * A label above its value. Figures side by side share the width equally through flex: 1.
 */
function Figure({ label, value }: { label: string; value: string }) {
  return (
    <View style={styles.figure}>
      <Text size="xs" color={colors.textMuted}>
        {label}
      </Text>
      <Text size="md" weight={600}>
        {value}
      </Text>
    </View>
  );
}

/**
 * In the header the shop's name may shrink and is cut to one line, while the id takes the spare
 * room and sits at the right edge. A row's value fills what its label leaves, so a long address is
 * cut instead of pushing the label away.
 */
const styles = StyleSheet.create({
  cards: { gap: spacing.md },
  card: { gap: spacing.md, padding: spacing.md },
  header: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
  shop: { flexShrink: 1 },
  id: { flexGrow: 1 },
  figures: { flexDirection: "row" },
  figure: { flex: 1 },
  badge: {
    alignSelf: "flex-start",
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xxs,
    borderRadius: radii.sm,
    backgroundColor: colors.surfaceStrong,
  },
  row: { flexDirection: "row", alignItems: "center", gap: spacing.xs },
  value: { flex: 1, marginLeft: spacing.sm },
});
