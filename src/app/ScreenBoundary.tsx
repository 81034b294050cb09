import { useIsFocused, useRoute } from "@react-navigation/native";
import type { ReactElement } from "react";
import { StyleSheet, View } from "react-native";
import { navigate, returnToTabs } from "@/foundation/navigation/navigationRef";
import { colors } from "@/foundation/theme/tokens";
import { GenericVmButton } from "@/foundation/ui/buttons/GenericVmButton";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { ListNotice } from "@/foundation/ui/lists/ListNotice";
import { ReportingBoundary } from "./ReportingBoundary";

/** A navigator's `screenLayout`: a screen that fails takes no other with it. */
export const withScreenBoundary = ({ children }: { children: ReactElement }) => (
  <ReportingBoundary fallback={(tryAgain) => <ScreenFailure onTryAgain={tryAgain} />}>
    {children}
  </ReportingBoundary>
);

function ScreenFailure({ onTryAgain }: { onTryAgain: () => void }) {
  const { name } = useRoute();
  const isFocused = useIsFocused();
  // A tab stays mounted: it starts anew when the agent comes back to it.
  useOnChange(isFocused, () => isFocused && onTryAgain());
  const isInbox = name === "Inbox" || name === "Home";
  return (
    <View style={styles.page}>
      <ListNotice icon="alert-circle-outline" text="This screen could not be shown">
        <GenericVmButton
          title={isInbox ? "Try again" : "Back to the inbox"}
          buttonStyle="outlined"
          onPress={isInbox ? onTryAgain : leave}
        />
      </ListNotice>
    </View>
  );
}

/** Also from a modal or from another tab. */
function leave(): void {
  returnToTabs();
  navigate("Inbox");
}

const styles = StyleSheet.create({
  page: { flex: 1, justifyContent: "center", backgroundColor: colors.background },
});
