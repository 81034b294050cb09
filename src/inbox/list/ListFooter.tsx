/*
 * Chooses what follows the rows from the paging state and from whether there are any rows. The
 * states are tried in order: loading, then failed, then empty; a list with rows and nothing to
 * tell gets no footer. Loading comes first, so a retry under way covers an earlier failure.
 * Failure comes before emptiness, so a list that could not be read does not claim to have no
 * conversations.
 */
import { StyleSheet, View } from "react-native";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Animated } from "@/foundation/ui/animated";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { useAppSelector } from "@/store/hooks";
import { rowHeight } from "../row/rowHeight";
import type { Paging } from "./pager";

interface ListFooterProps {
  paging: Paging;
  isEmpty: boolean;
  onTryAgain: () => void;
}

/** What stands under the rows, or in their place. */
export function ListFooter({ paging, isEmpty, onTryAgain }: ListFooterProps) {
  if (paging.isLoading && isEmpty) return <Skeleton />;
  if (paging.isLoading) return <Spinner size="large" style={styles.more} />;
  if (paging.hasFailed) {
    return (
      <ListNotice icon="cloud-offline-outline" text="The conversations could not be loaded">
        <GenericVmButton title="Try again" buttonStyle="outlined" onPress={onTryAgain} />
      </ListNotice>
    );
  }
  return isEmpty ? <ListNotice icon="checkmark-done-outline" text="No conversations here" /> : null;
}

/**
 * Begins and ends fully opaque, so that one round passes into the next without a jump.
 */
const breathe = {
  animationName: { "0%": { opacity: 1 }, "50%": { opacity: 0.5 }, "100%": { opacity: 1 } },
  animationDuration: 1400,
  animationIterationCount: "infinite",
} as const;

/** Rows before their conversations are there. */
function Skeleton() {
  // The list reckons its draw distance with the same function, so the placeholders follow the
  // agent's layout as the rows do.
  const height = useAppSelector(({ auth }) => rowHeight(auth.currentUser.layout));
  return (
    <Animated.View accessibilityRole="progressbar" accessibilityLabel="Loading" style={breathe}>
      {["40%", "55%", "35%", "50%", "45%"].map((width) => (
        <View key={width} style={[styles.row, { height }]}>
          <View style={[styles.bar, { width }]} />
          <View style={[styles.bar, styles.subject]} />
          <View style={[styles.bar, styles.text]} />
        </View>
      ))}
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  more: { paddingVertical: spacing.xl },
  row: {
    justifyContent: "space-evenly",
    paddingLeft: spacing.xxl,
    paddingRight: spacing.lg,
    borderBottomWidth: 1,
    borderBottomColor: colors.divider,
  },
  bar: { height: 12, borderRadius: radii.sm, backgroundColor: colors.divider },
  subject: { width: "80%" },
  text: { width: "65%" },
});
