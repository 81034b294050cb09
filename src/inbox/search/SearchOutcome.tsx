import { StyleSheet, View } from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { GenericVmButton } from "@/foundation/ui/GenericVmButton";
import { Text } from "@/foundation/ui/Text";
import type { Found } from "./pagedSearch";

interface SearchOutcomeProps {
  found: Found<unknown>;
  /** What stands in the box: once it is another text, the outcome says nothing about it. */
  text: string;
  onTryAgain: (text: string) => void;
}

/** Says that a search found nothing or did not work. */
export function SearchOutcome({ found, text, onTryAgain }: SearchOutcomeProps) {
  if (found.isSearching || found.text !== text) return null;
  if (found.hasFailed) {
    return (
      <SearchNotice icon="cloud-offline-outline" text="The search did not work">
        <GenericVmButton
          title="Try again"
          buttonStyle="outlined"
          onPress={() => onTryAgain(text)}
        />
      </SearchNotice>
    );
  }
  return found.rows.length ? null : <SearchNotice icon="search" text="No Results Found" />;
}

interface SearchNoticeProps {
  icon: GlyphName;
  text: string;
  children?: React.ReactNode;
}

export function SearchNotice({ icon, text, children }: SearchNoticeProps) {
  return (
    <View accessibilityRole="alert" style={styles.notice}>
      <AppIcon name={icon} size={40} color={colors.placeholder} />
      <Text color={colors.textMuted} align="center">
        {text}
      </Text>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { alignItems: "center", gap: spacing.md, padding: spacing.xxl },
});
