/*
 * Draws the sheet in one of two states: a form that searches by phone or email or shows a QR code,
 * and the profile of the customer who was picked or saved. Values and decisions come from
 * `useAddNewCustomer`, and this code only chooses what to draw from its flags. Pressing a found
 * customer or saving a new one goes to the hook, and `showProfile` then decides which state is
 * drawn. The header stays in both states, with a title over the form and a back arrow over the
 * profile.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from "react-native";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { BackButton } from "@/foundation/ui/buttons/BackButton";
import { CloseButton } from "@/foundation/ui/buttons/CloseButton";
import { GenericButton } from "@/foundation/ui/buttons/GenericButton";
import { DoubleTapGuard } from "@/foundation/ui/DoubleTapGuard";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { FormScroller } from "@/foundation/ui/overlays/FormScroller";
import { useBackStep } from "@/foundation/ui/overlays/Overlay";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { ShareContact } from "../share/ShareContact";
import { ContactField } from "./ContactField";
import { ExistingCustomers } from "./ExistingCustomers";
import { InputItem } from "./InputItem";
import { NewCustomerProfile } from "./NewCustomerProfile";
import { type ContactTab, useAddNewCustomer } from "./useAddNewCustomer";
import type { AddCustomerModalData } from "./useUserProfileData";

/**
 * Drawn in this order. The `ContactTab` type ties the values to what the hook understands, so a
 * new tab has to be added there as well.
 */
const TABS: { value: ContactTab; label: string }[] = [
  { value: "phone", label: "Phone number" },
  { value: "email", label: "Email ID" },
  { value: "share", label: "QR Code" },
];

interface AddNewCustomerProps {
  /**
   * Its close handler serves the cross in the header and is also handed to the profile, so that
   * actions there can close the whole sheet.
   */
  addCustomerModalData: AddCustomerModalData;
}

/** The sheet that finds or adds a customer, and then shows them with the ways to write to them. */
export function AddNewCustomer({ addCustomerModalData }: AddNewCustomerProps) {
  const { height } = useWindowDimensions();
  const form = useAddNewCustomer();
  const { showProfile, creator, onPressBackButton } = form;
  // Gets the same handler as the arrow in the header, so both ways back do the same. While the
  // form shows there is no step to take back, hence `undefined`.
  useBackStep(showProfile ? onPressBackButton : undefined);

  // Called as a plain function and not used as a component. A component defined in here would be a
  // new type at each drawing, and React would mount the field anew, losing focus while the agent
  // types.
  const renderConditionally = () =>
    form.isSharingQr ? (
      <ScrollView style={styles.codes}>
        <ShareContact fromAddContact />
      </ScrollView>
    ) : (
      // A field may shrink, and a long list must not press it together.
      <View>
        <ContactField isEmail={form.isEmail} fields={form} />
      </View>
    );
  // The list of found customers and the name fields exclude each other through `canShowAddUser`:
  // with three customers found and the flag true, only the name fields are drawn. The searching
  // line and the list also give way to the QR code. The failure notice and the name fields don't
  // test for that tab here; they follow the hook's flags alone.
  const renderAddNewUserForm = () => (
    <View style={styles.form}>
      <RadioGroup
        label="Select option"
        isRow
        options={TABS}
        value={form.selectedTab}
        onChange={form.setSelectedTab}
      />
      {renderConditionally()}
      {form.loading && form.showExisitingCustomersList && !form.isSharingQr && (
        <View style={styles.searching}>
          <Text color={colors.textMuted}>Searching customers...</Text>
          <Spinner size="small" />
        </View>
      )}
      {form.hasSearchFailed && <LoadFailure />}
      {!form.canShowAddUser && form.existingUsersList.length > 0 && !form.isSharingQr && (
        <ExistingCustomers customers={form.existingUsersList} onPressItem={form.onPressListItem} />
      )}
      {form.canShowAddUser && (
        <FormScroller>
          <View style={styles.fields}>
            <InputItem
              label="First name (optional)"
              autoCapitalize="words"
              value={form.firstName}
              onChangeText={form.onChangeFirstName}
            />
            <InputItem
              label="Last name (optional)"
              autoCapitalize="words"
              value={form.lastName}
              onChangeText={form.onChangeLastName}
            />
            <GenericButton
              buttonText="Save Contact"
              isLoading={form.addingNewUser}
              onPress={form.addNewCustomer}
            />
          </View>
        </FormScroller>
      )}
    </View>
  );

  // Switching to the profile unmounts the form's inputs. Their values come from the hook, which is
  // called above the switch, and so don't go with them. The guard around the profile takes the
  // flexible height, because the scrolling area inside needs a bounded parent.
  return (
    <View style={[styles.sheet, { height }]}>
      <View style={styles.top}>
        {showProfile ? (
          <BackButton onPress={onPressBackButton} />
        ) : (
          <Text size={20} weight={600} accessibilityRole="header" style={styles.title}>
            Add contact
          </Text>
        )}
        <CloseButton onPress={addCustomerModalData.handleCloseModalPress} />
      </View>
      {showProfile ? (
        <DoubleTapGuard style={styles.profile}>
          <NewCustomerProfile
            creator={creator}
            setCreator={form.setCreator}
            addCustomerModalData={addCustomerModalData}
          />
        </DoubleTapGuard>
      ) : (
        renderAddNewUserForm()
      )}
    </View>
  );
}

/**
 * `sheet` starts from the window's height given inline and may shrink to what its container
 * leaves. `form`, `codes` and `profile` then fill what remains under the header.
 */
const styles = StyleSheet.create({
  // As high as the screen allows, whatever has been found: the field must not jump.
  sheet: { flexShrink: 1 },
  top: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.sm,
  },
  title: { flex: 1, paddingLeft: spacing.sm },
  form: { flex: 1, gap: spacing.lg, paddingHorizontal: spacing.lg },
  searching: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
  fields: { gap: spacing.lg, paddingVertical: spacing.xs },
  codes: { flex: 1 },
  profile: { flex: 1 },
});
