/*
 * Draws the head of the More tab: picture, name, availability badge and a link to the profile
 * screen. Name and away mode come from the agent's record in the store, the picture from the
 * directory of assignees, looked up by the id in the session token. The two sources may fill at
 * different times, so each part copes with the other's absence.
 */
import { useNavigation } from "@react-navigation/native";
import { StyleSheet, View } from "react-native";
import { Assignees } from "@/foundation/assignees";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Avatar } from "@/foundation/ui/avatars/Avatar";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { useAppSelector } from "@/store/hooks";
import { isAgentKnown } from "@/store/session/agent";

/** Who is signed in, and whether colleagues see them as available. */
export function AgentCard() {
  const navigation = useNavigation();
  // Needed for the badge: before the record arrives awayMode is undefined, and its negation alone
  // would show the agent as available.
  const isKnown = useAppSelector(isAgentKnown);
  const {
    firstName = "",
    lastName = "",
    awayMode,
  } = useAppSelector(({ auth }) => auth.currentUser);
  // Read in the selector: the directory is no state, but the store changes whenever it is filled.
  const picture = useAppSelector(({ auth: { token } }) =>
    Assignees.getImgUrl(token ? token.operatorId : undefined),
  );
  return (
    <View style={styles.agent}>
      <View>
        <Avatar name={firstName} picture={picture} size={56} />
        {isKnown && !awayMode && (
          <View accessible role="img" aria-label="Available" style={styles.badge} />
        )}
      </View>
      <View style={styles.texts}>
        <Text size={20} weight={700}>
          {firstName} {lastName}
        </Text>
        <Tappable onPress={() => navigation.navigate("ProfileSettings")} style={styles.link}>
          <Text color={colors.brand}>Edit Profile</Text>
        </Tappable>
      </View>
    </View>
  );
}

/**
 * The badge is placed against the View that wraps the picture, not the whole row. Its 16 points
 * include a border of 2 on each side, which leaves a green dot of 12 set off from the picture.
 */
const styles = StyleSheet.create({
  agent: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.lg,
    paddingTop: spacing.lg,
    paddingBottom: spacing.sm,
  },
  badge: {
    position: "absolute",
    right: 0,
    bottom: 0,
    width: 16,
    height: 16,
    borderWidth: 2,
    borderColor: colors.background,
    borderRadius: 8,
    backgroundColor: "#34785c",
  },
  texts: { flex: 1 },
  link: { alignSelf: "flex-start", minHeight: touchTarget, justifyContent: "center" },
});
