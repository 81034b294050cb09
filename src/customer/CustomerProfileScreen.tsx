import { StyleSheet } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { colors } from "@/foundation/theme/tokens";
import { BackButton } from "@/foundation/ui/buttons/BackButton";
import { CustomerProfile } from "./CustomerProfile";

/** The profile as a screen of its own, which knows no customer. */
export function CustomerProfileScreen() {
  return (
    <SafeAreaView edges={["top"]} style={styles.page}>
      <BackButton />
      <CustomerProfile />
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
});
