/*
 * Lays out the settings overview: the agent's card and availability, the rows that lead to other
 * screens, the sharing sheet and signing out. What it shows of the agent and workspace comes from
 * the store, and it asks for the agent's record again whenever the tab gains focus. Local state
 * covers only the open sheet and the wait for the sign-out.
 */
import { useIsFocused, useNavigation } from "@react-navigation/native";
import { useEffect, useState } from "react";
import { Image, ScrollView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { tabIcons } from "@/foundation/theme/images";
import { colors, radii, spacing } from "@/foundation/theme/tokens";
import { Divider } from "@/foundation/ui/Divider";
import { VMLoader } from "@/foundation/ui/loaders/VMLoader";
import { useModalStates } from "@/foundation/ui/overlays/useModalStates";
import { Text } from "@/foundation/ui/Text";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { signOut } from "@/store/session/session";
import { getCurrentUser } from "@/store/session/workspaceData";
import { AvailabilitySection } from "../availability/AvailabilitySection";
import { SettingsMenuButton, VersionWithLogo } from "../kit";
import { AgentCard } from "./AgentCard";
import { requestStoreReview } from "./requestStoreReview";
import { ShareSheet } from "./ShareSheet";

/** The More tab. */
export function Profile() {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  // Comes from the workspace, not the agent's record, so the reload further down doesn't ask for
  // it by name.
  const workspace = useAppSelector(({ auth }) => auth.currentTenant.brandName);
  // The value itself is never used; a change of it is what runs the effect below again.
  const refreshes = useAppSelector(({ system }) => system.triggertRefresh);
  const sharing = useModalStates();
  const [isLoading, setIsLoading] = useState(false);

  // A tab screen usually stays mounted when another is shown, so mounting alone would ask only
  // once. Focus turning true again marks each return.
  const isFocused = useIsFocused();

  // Nobody tells of most changes that were made elsewhere, and of none while the connection was away.
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reconnection is a reason to ask
  useEffect(() => {
    // Runs on the first focused render, on each return and on a refresh while in view. A refresh
    // that comes while the tab is out of view sends nothing here, but the next focus makes up for
    // it. The answer is not awaited: the rows keep showing the record they have until the store
    // changes.
    if (isFocused) dispatch(getCurrentUser());
  }, [dispatch, isFocused, refreshes]);

  // The loader goes up before the request, so the wait is visible from the tap on, and comes down
  // once the sign-out has settled, in case this screen is still there.
  const leave = async () => {
    setIsLoading(true);
    await dispatch(signOut());
    setIsLoading(false);
  };
  // The sheet and the loader stand beside the ScrollView, not in it, so they neither scroll with
  // the rows nor take its padding.
  return (
    <SafeAreaView edges={["top"]} style={styles.page}>
      <View style={styles.header}>
        <Text size={34} weight={700} accessibilityRole="header">
          Settings
        </Text>
      </View>
      <ScrollView style={styles.ground} contentContainerStyle={styles.content}>
        <View style={styles.card}>
          <AgentCard />
          <AvailabilitySection />
          <Divider />
          <SettingsMenuButton
            buttonText="Workspace"
            leftIcon="apartment"
            rightIconComponent={() => (
              <Text size={17} color={colors.textMuted} numberOfLines={1} style={styles.workspace}>
                {workspace}
              </Text>
            )}
            onPress={() => navigation.navigate("OrganizationSettings")}
          />
          <Divider />
          <SettingsMenuButton
            buttonText="Leave us a review"
            leftIcon="star-border"
            onPress={requestStoreReview}
          />
          <Divider />
          <SettingsMenuButton
            buttonText="Share contact details"
            leftIcon="qr-code-scanner"
            onPress={sharing.openModal}
          />
        </View>
        <Text size={13} weight={500} color={colors.textMuted} style={styles.caption}>
          MY SETTINGS
        </Text>
        <View style={styles.card}>
          <SettingsMenuButton
            buttonText="Notifications"
            leftIcon="bell"
            leftIconSize={16}
            onPress={() => navigation.navigate("NotificationSettings")}
          />
          <Divider />
          <SettingsMenuButton
            buttonText=" Inbox Settings"
            leftIconComponent={() => (
              <Image source={tabIcons.mailInbox} aria-hidden style={styles.inbox} />
            )}
            onPress={() => navigation.navigate("InboxSettings")}
          />
          <Divider />
          <SettingsMenuButton buttonText="Sign Out" leftIcon="logout" onPress={leave} />
        </View>
        <VersionWithLogo />
      </ScrollView>
      <ShareSheet isOpen={sharing.isModalOpen} onClose={sharing.closeModal} />
      <VMLoader isLoading={isLoading} />
    </SafeAreaView>
  );
}

/**
 * The inbox picture is 14 wide in an icon column of at least 24, which leaves 5 on either side; an
 * icon of 18 leaves 3. Both are centred, so the labels of all rows start at the same place as long
 * as no icon is wider than 24.
 */
const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  header: {
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderColor: colors.divider,
  },
  ground: { backgroundColor: "#f3f3f3" },
  content: { padding: spacing.lg },
  card: {
    paddingHorizontal: spacing.lg,
    borderRadius: radii.lg,
    backgroundColor: colors.background,
  },
  // The row's own words come first; a long name ends in dots.
  workspace: { flexShrink: 1, maxWidth: "55%" },
  caption: { paddingTop: spacing.xl, paddingBottom: spacing.sm, paddingHorizontal: spacing.lg },
  inbox: { width: 14, height: 14 },
});
