/*
 * Puts the profile screen together and says how it is saved. `SettingsScreen` gets the opening
 * profile from `firstProfile` and hands the edited one to the sections, which send partial changes
 * back. On a save, `profileUpdate` builds the record, and removed pictures are deleted only after
 * `saveDetails` has succeeded, so a failed save leaves their files in place.
 */
import { StyleSheet } from "react-native";
import { MfaSection } from "@/auth/twoStep/MfaSection";
import { spacing } from "@/foundation/theme/tokens";
import { Text } from "@/foundation/ui/Text";
import { deleteProfilePicture, saveDetails } from "@/services/session/account";
import { useAppSelector } from "@/store/hooks";
import { Section, SectionCard, SettingsScreen } from "../kit";
import { type AgentProfile, firstProfile, pictureName, profileUpdate } from "./agentProfile";
import { ProfileInfo } from "./ProfileInfo";
import { SignatureEditor } from "./SignatureEditor";

/** The agent's name, picture and signature, and how they sign in. */
export const ProfileSettings = () => (
  <SettingsScreen
    title="Edit Profile"
    typed={["firstName", "lastName", "signatureText"]}
    firstValues={firstProfile}
    write={(profile, id, agent) => [
      saveDetails(id, profileUpdate(profile, agent)).then(() => deletePictures(profile)),
    ]}
  >
    {(profile, change) => (
      <>
        <Section subHeaderText="Set your display name and profile picture" />
        <ProfileInfo profile={profile} change={change} />
        <Section
          headerText="2-Step verification"
          subHeaderText="Add an extra layer of security when logging in to your Velmarion account"
        />
        <SectionCard style={styles.card}>
          <MfaSection />
        </SectionCard>
        <Section subHeaderText=" Email Address" />
        <EmailInfo />
        <Section subHeaderText="Signature" />
        <SignatureEditor
          signatureText={profile.signatureText}
          onChange={(signatureText) => change({ signatureText })}
        />
      </>
    )}
  </SettingsScreen>
);

/** Nothing names them any more, so the save does not wait for it and does not fail with it. */
function deletePictures({ removedPictures }: AgentProfile): void {
  // The deletions start together and none waits for another. The empty `catch` keeps a failed one
  // from becoming an unhandled rejection. `pictureName` cuts after the last slash:
  // `pictures-Prod/7.png` gives `7.png`.
  for (const address of removedPictures) deleteProfilePicture(pictureName(address)).catch(() => {});
}

function EmailInfo() {
  // Read from the store and not from the edited profile: the address can be selected and copied
  // here, but not changed.
  const email = useAppSelector(({ auth }) => auth.currentUser.email);
  return (
    <SectionCard style={styles.card}>
      <Text size={16} selectable>
        {email ?? ""}
      </Text>
    </SectionCard>
  );
}

const styles = StyleSheet.create({ card: { padding: spacing.lg } });
