/*
 * Shows a customer's name and contact details above buttons for SMS and email, their notes, their
 * conversations and their attributes. `useUserProfileData` takes the presses and decides what
 * follows, and its flags open one of the dialogs at the end: instructions for a missing
 * integration, a form for a missing address or number, or a list of conversations that are already
 * open. A change to the customer goes back through `setCreator` to the parent, which owns the
 * record and passes it down again.
 */
import { ScrollView, StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import {
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_TWILIO_SMS,
  SMS_INSTRUCTIONS,
} from "@/foundation/constants";
import type { PersonRecord } from "@/foundation/records/person";
import { colors, spacing } from "@/foundation/theme/tokens";
import { GenericAvatar } from "@/foundation/ui/avatars/GenericAvatar";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { BottomSheet } from "@/foundation/ui/overlays/BottomSheet";
import { GenericModal } from "@/foundation/ui/overlays/GenericModal";
import { Text } from "@/foundation/ui/Text";
import { WidgetHeading } from "@/foundation/ui/widgets/parts";
import { UserInfo } from "../attributes/UserInfo";
import { ConversationsWidget } from "../widgets/conversations/ConversationsWidget";
import { NotesWidget } from "../widgets/notes/NotesWidget";
import { WidgetBlock } from "../widgets/WidgetBlock";
import { ChannelButton } from "./ChannelButton";
import { ContactField } from "./ContactField";
import { nameOf } from "./ExistingCustomers";
import { MissingIntegrationInfo } from "./MissingIntegrationInfo";
import { OpenConversationsList } from "./OpenConversationsList";
import { type AddCustomerModalData, useUserProfileData } from "./useUserProfileData";

interface NewCustomerProfileProps {
  creator?: Partial<PersonRecord>;
  /**
   * The change gets the record as it was and returns the record as it will be, not just the
   * difference. From `{ id, email }`, a change that adds a phone has to spread the earlier record,
   * or with a plain state setter the id and the email would be lost.
   */
  setCreator: (change: (before: Partial<PersonRecord>) => Partial<PersonRecord>) => void;
  addCustomerModalData: AddCustomerModalData;
}

/** A customer in short, and the ways to write to them. */
export function NewCustomerProfile({
  creator = {},
  setCreator,
  addCustomerModalData,
}: NewCustomerProfileProps) {
  const insets = useSafeAreaInsets();
  // Called once for the tiles and the dialogs together, so that they share one state. A second
  // call elsewhere would have its own.
  const profile = useUserProfileData({ creator, setCreator, addCustomerModalData });
  const { incompleteInfoModalData, missingIntegrationModalData, openConversationsModalData } =
    profile;
  // The dialogs stand beside the scrolling area and not in it, each with its own open flag and
  // close handler. `waitingChannel` is compared with each tile's type, so only the channel that
  // was pressed shows a spinner. `ContactField` gets the fields of `profile` here, separate from
  // those of the search form, so what was typed for the search isn't touched. The conversations
  // widget gets the sheet's own close handler, because opening a conversation from there leaves
  // the whole sheet.
  return (
    <>
      <View style={styles.header}>
        <GenericAvatar assigneeName={nameOf(creator)} size={10} />
        <View style={styles.texts}>
          <Text size="md" weight={600} numberOfLines={1} accessibilityRole="header">
            {nameOf(creator)}
          </Text>
          {creator.email ? <Detail text={creator.email} /> : null}
          {creator.phone ? <Detail text={creator.phone} /> : null}
        </View>
      </View>
      <ScrollView
        keyboardShouldPersistTaps="handled"
        style={styles.widgets}
        contentContainerStyle={{ paddingBottom: insets.bottom }}
      >
        <WidgetBlock>
          <WidgetHeading value="Start a new conversation" />
          <View style={styles.channels}>
            <ChannelButton
              type={CONVERSATION_TYPE_TWILIO_SMS}
              isBusy={profile.waitingChannel === CONVERSATION_TYPE_TWILIO_SMS}
              onPress={profile.onPressSms}
            />
            <ChannelButton
              type={CONVERSATION_TYPE_EMAIL}
              isBusy={profile.waitingChannel === CONVERSATION_TYPE_EMAIL}
              onPress={profile.onPressEmail}
            />
          </View>
        </WidgetBlock>
        <WidgetBlock>
          <NotesWidget creatorId={creator.id} />
        </WidgetBlock>
        <WidgetBlock>
          <ConversationsWidget
            creator={creator}
            onClose={addCustomerModalData.handleCloseModalPress}
          />
        </WidgetBlock>
        <WidgetBlock>
          <UserInfo creator={creator} />
        </WidgetBlock>
      </ScrollView>

      <BottomSheet
        isOpen={missingIntegrationModalData.isModalOpen}
        onClose={missingIntegrationModalData.closeModal}
        label={SMS_INSTRUCTIONS.heading}
        backgroundColor={colors.background}
      >
        {profile.isSms && <MissingIntegrationInfo data={SMS_INSTRUCTIONS} />}
      </BottomSheet>
      <GenericModal
        isOpen={incompleteInfoModalData.isModalOpen}
        onClose={incompleteInfoModalData.closeModal}
        header={profile.modalHeader}
        onSave={profile.updateUserProperty}
        isLoading={profile.loading}
      >
        <ContactField isEmail={profile.isEmail} fields={profile} />
      </GenericModal>
      <BottomSheet
        isOpen={openConversationsModalData.isModalOpen}
        onClose={openConversationsModalData.closeModal}
        label="Open conversations"
        backgroundColor={colors.background}
      >
        <DoubleTapGuard style={styles.openConversations}>
          <OpenConversationsList
            openConversations={profile.openConversations}
            goToComposeNewConversation={profile.goToComposeNewConversation}
            onPressSingleConversation={profile.onPressSingleConversation}
            channelDisplayName={profile.channelDisplayName}
          />
        </DoubleTapGuard>
      </BottomSheet>
    </>
  );
}

/**
 * One line at most: a long address is cut with an ellipsis and doesn't push the widgets down.
 */
const Detail = ({ text }: { text: string }) => (
  <Text size="xs" color="#98A2B3" numberOfLines={1}>
    {text}
  </Text>
);

/**
 * `texts` takes the width beside the avatar, which gives long names an edge to be cut at.
 * `openConversations` may shrink but doesn't grow, so the sheet stays low for a short list and a
 * long one keeps within it.
 */
const styles = StyleSheet.create({
  header: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.sm,
  },
  texts: { flex: 1 },
  widgets: { flex: 1 },
  channels: { flexDirection: "row", gap: spacing.md },
  openConversations: { flexShrink: 1 },
});
