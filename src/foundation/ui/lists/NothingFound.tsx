import { StyleSheet, View } from "react-native";
import { colors, spacing } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { Text } from "../Text";
import { LoadFailure } from "../widgets/parts";

export interface LoadProgress {
  isLoading: boolean;
  hasFailed: boolean;
}

interface NothingFoundProps {
  text?: string;
  /** Of the list, where it may be empty because it has not come. */
  load?: LoadProgress;
}

/** Stands in place of the rows of a list that is searched. */
export function NothingFound({ text = "Nothing found", load }: NothingFoundProps) {
  if (load?.isLoading) return <Spinner style={styles.text} />;
  if (load?.hasFailed) {
    return (
      <View style={styles.text}>
        <LoadFailure />
      </View>
    );
  }
  return (
    <Text color={colors.textMuted} align="center" style={styles.text}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({ text: { padding: spacing.xl } });
