/*
 * Edits the agent's names and picture on one card. Nothing typed is kept here: the fields show
 * `profile`, and each change of text goes up through `change` to come back as new props. A picture
 * takes the same way through `usePicture`, whose one result drives the edit button, the sheet and
 * the loader.
 */
import { StyleSheet, TextInput, type TextInputProps, View } from "react-native";
import { fontFace } from "@/foundation/theme/fontFace";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Avatar } from "@/foundation/ui/avatars/Avatar";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Divider } from "@/foundation/ui/Divider";
import { VMLoader } from "@/foundation/ui/loaders/VMLoader";
import { Text } from "@/foundation/ui/Text";
import { SectionCard } from "../kit";
import type { AgentProfile } from "./agentProfile";
import { PictureSheet } from "./PictureSheet";
import { usePicture } from "./usePicture";

interface ProfileInfoProps {
  profile: AgentProfile;
  /**
   * Gets only the fields that differ, such as `{ firstName: "Ann" }`, so the rest of the profile
   * must survive the call.
   */
  change: (changed: Partial<AgentProfile>) => void;
}

/** The agent's picture and name. */
export function ProfileInfo({ profile, change }: ProfileInfoProps) {
  // Called once and shared with the sheet and the loader: a second call would have flags of its
  // own, and the edit button would open a sheet that is not drawn.
  const picture = usePicture(profile, change);
  const { firstName, lastName, imageURL } = profile;
  return (
    <SectionCard style={styles.card}>
      <View style={styles.top}>
        <Tappable
          accessibilityLabel="Edit profile picture"
          onPress={picture.openSheet}
          style={styles.picture}
        >
          <Avatar name={firstName} picture={imageURL} size={64} />
          <Text color={colors.brand}>Edit</Text>
        </Tappable>
        <Text size={13} color={colors.textMuted} style={styles.hint}>
          Enter your name and add an optional profile picture.
        </Text>
      </View>
      <NameField
        placeholder="First Name"
        value={firstName}
        onChangeText={(text) => change({ firstName: text })}
      />
      <Divider />
      <NameField
        placeholder="Last Name"
        value={lastName}
        onChangeText={(text) => change({ lastName: text })}
      />
      <PictureSheet picture={picture} />
      <VMLoader isLoading={picture.isUploading} setisLoading={picture.setIsUploading} />
    </SectionCard>
  );
}

/**
 * The spread comes after the defaults, so that a caller can override them, and before `style`, so
 * that the look stays the same even if a caller passes one. The placeholder is also the accessible
 * name, which remains once typed text has hidden it.
 */
const NameField = (props: TextInputProps) => (
  <TextInput
    accessibilityLabel={props.placeholder}
    placeholderTextColor={colors.placeholder}
    autoCapitalize="words"
    autoCorrect={false}
    {...props}
    style={styles.field}
  />
);

/**
 * `hint` takes the width left beside the picture, which makes its text wrap within the row.
 */
const styles = StyleSheet.create({
  card: { paddingHorizontal: spacing.lg, paddingVertical: spacing.sm },
  top: { flexDirection: "row", alignItems: "center", gap: spacing.md, paddingVertical: spacing.sm },
  picture: { alignItems: "center", gap: spacing.xs },
  hint: { flex: 1 },
  field: {
    minHeight: touchTarget + spacing.xs,
    paddingVertical: spacing.sm,
    fontFamily: fontFace(),
    fontSize: 16,
    color: colors.text,
    // The browser draws its own ring unless the outline has a style.
    outlineStyle: "solid",
    outlineWidth: 0,
  },
});
