/*
 * Holds the user on a page that leads to the new version. The route brings the update details, of
 * which only the entry for the running platform is used: it supplies the release notes and, where
 * it has one, the address to open. The button and the link below the notes share `openUpdate`.
 * Without notes, just the message and the button remain.
 */
import { usePreventRemove } from "@react-navigation/native";
import type { StackScreenProps } from "@react-navigation/stack";
import { Platform, StyleSheet, View } from "react-native";
import { ANDROID_PLAY_STORE_URL, IOS_APP_STORE_URL } from "@/foundation/constants";
import type { RootRoutes } from "@/foundation/navigation/routes";
import { openAddress } from "@/foundation/openAddress";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { UpdatePage } from "./UpdatePage";

/**
 * Any platform other than iOS gets the Play Store page.
 */
const STORE_PAGE = Platform.OS === "ios" ? IOS_APP_STORE_URL : ANDROID_PLAY_STORE_URL;

/** The only way on from here is the new version. */
export function MandatoryUpdate({ route }: StackScreenProps<RootRoutes, "UpdateScreen">) {
  // The condition never changes and the callback does nothing, so an attempt to go back leaves the
  // screen in place without a message.
  usePreventRemove(true, () => {});
  const entry = route.params.updateDetails[Platform.OS];
  // The notes serve as keys below, so each may occur once: "A", "B", "A" becomes "A", "B". A
  // missing entry or missing notes give an empty set, and the whole block is left out.
  const notes = [...new Set(entry?.releaseNotes)];
  // With `||`, an empty address falls back to the store page too, not just a missing one.
  const openUpdate = () => openAddress(entry?.releaseNotesUrl || STORE_PAGE);
  return (
    <UpdatePage
      message="Please update to the latest version of this app"
      buttons={<GenericButton buttonText="Update App" onPress={openUpdate} />}
    >
      {notes.length > 0 && (
        <View style={styles.notes}>
          <Text weight={600}>Here is whats new in the latest update:</Text>
          {notes.map((note) => (
            <Text key={note}>- {note}</Text>
          ))}
          <Tappable accessibilityRole="link" onPress={openUpdate} style={styles.link}>
            <Text weight={600} color={colors.accent}>
              See more details
            </Text>
          </Tappable>
        </View>
      )}
    </UpdatePage>
  );
}

const styles = StyleSheet.create({
  notes: {
    gap: spacing.sm,
    padding: spacing.lg,
    paddingBottom: spacing.xs,
    borderRadius: radii.lg,
    backgroundColor: colors.surface,
  },
  link: { alignSelf: "flex-start", justifyContent: "center", minHeight: touchTarget },
});
