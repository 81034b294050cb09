/*
 * Shows four gauges that set a customer's figures against the averages of the workspace. The
 * metrics and the averages load separately, while the customer's creation time comes from the
 * store; `summaryGauges` turns all three into texts and fills. Until both loads are over, each
 * gauge is drawn as an empty placeholder. Failed metrics replace the gauges with a failure notice,
 * whereas failed averages only take away the comparison.
 */
import { StyleSheet, View } from "react-native";
import { SUMMARY_WIDGET } from "@/foundation/constants";
import { colors, spacing } from "@/foundation/theme/tokens";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure, WidgetHeading } from "@/foundation/ui/widgets/parts";
import { Stats } from "@/services/models/stats";
import { useAppSelector } from "@/store/hooks";
import { areUnseen } from "@/store/properties/propertyCaches";
import { type GaugeItem, summaryGauges } from "./gauges";
import { SemiCircleProgress } from "./SemiCircleProgress";

const RADIUS = 70;
/** The gauge does not grow with the text inside it. */
const LARGEST = 1.2;

/** The customer's spending against the workspace's averages. */
export function SummaryWidget({ creatorId }: { creatorId?: string }) {
  // Without the averages the gauges still show what the customer has spent.
  const metrics = useFirstLoad(async () => (creatorId ? Stats.getMetricByUID(creatorId) : null));
  const averages = useFirstLoad(async () => (creatorId ? Stats.siteAverage() : null));
  const isLoading = metrics.isLoading || averages.isLoading;
  // Null stands for properties not seen yet and makes the frequency read "-". Properties that were
  // seen but hold no creation time give undefined, which reads "0 Days".
  const createdAt = useAppSelector(({ creatorProperties }) => {
    const values = creatorProperties[creatorId ?? ""];
    return areUnseen(values) ? null : values?.data?.createdAt;
  });
  // Computed while loading too, since the placeholders take their number and keys from these
  // headings. Undefined averages leave the second text empty; an empty object would write out "vs
  // $0.00" instead.
  const gauges = summaryGauges(
    metrics.result ?? {},
    averages.hasFailed ? undefined : (averages.result ?? {}),
    createdAt,
    Date.now(),
  );
  return (
    <View>
      <WidgetHeading value={SUMMARY_WIDGET} />
      {metrics.hasFailed ? (
        <LoadFailure />
      ) : (
        <View style={styles.gauges}>
          {gauges.map((gauge) =>
            isLoading ? (
              <GaugeLoader key={gauge.heading} />
            ) : (
              <Gauge key={gauge.heading} gauge={gauge} />
            ),
          )}
        </View>
      )}
    </View>
  );
}

/**
 * Read out as one element, for example "Total Orders: 1 order vs 2.5", rather than as three
 * separate texts.
 */
function Gauge({ gauge: { heading, fill, tintColor, text1, text2 } }: { gauge: GaugeItem }) {
  return (
    <View accessible accessibilityLabel={`${heading}: ${text1} ${text2}`} style={styles.gauge}>
      <Text size="xs" weight={500} color={colors.textMuted} align="center">
        {heading}
      </Text>
      <SemiCircleProgress
        circleRadius={RADIUS}
        percentage={fill}
        progressColor={tintColor}
        progressShadowColor={colors.surfaceStrong}
      >
        <Text weight={600} numberOfLines={1} maxFontSizeMultiplier={LARGEST} style={styles.figure}>
          {text1}
        </Text>
        <Text size={11} color={colors.textMuted} numberOfLines={1} maxFontSizeMultiplier={LARGEST}>
          {text2}
        </Text>
      </SemiCircleProgress>
    </View>
  );
}

/**
 * Without a percentage the arc stays at 0 degrees. `Gauge` is another component, so it mounts
 * afresh after loading and its arc springs up from empty.
 */
function GaugeLoader() {
  return (
    <View accessibilityRole="progressbar" accessibilityLabel="Loading" style={styles.gauge}>
      <View style={styles.loadingHeading} />
      <SemiCircleProgress circleRadius={RADIUS} progressShadowColor={colors.surfaceStrong} />
    </View>
  );
}

/**
 * At half the width each, the four gauges stand in two rows. A figure may be 1.5 * 70 = 105 wide,
 * which stays within the inner disc's 2 * (70 - 10) = 120.
 */
const styles = StyleSheet.create({
  gauges: { flexDirection: "row", flexWrap: "wrap", rowGap: spacing.xl },
  gauge: { width: "50%", alignItems: "center", gap: spacing.sm },
  figure: { maxWidth: 1.5 * RADIUS },
  loadingHeading: {
    width: 64,
    height: 10,
    marginVertical: 3,
    borderRadius: 4,
    backgroundColor: colors.surfaceStrong,
  },
});
