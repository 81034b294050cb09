/*
 * Joins a text field and a country list into one controlled input. The owner holds both the number
 * and the country; only the open state of the list lives here, in `useModalStates`. A tap on the
 * flag opens the list, and a choice there goes back through `changeCountry`.
 */
import { Keyboard, StyleSheet } from "react-native";
import { CALLING_COUNTRIES } from "../../reference/callingCodes";
import { colors, spacing, touchTarget } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Tappable } from "../buttons/Tappable";
import { ModalList } from "../lists/ModalList";
import { useModalStates } from "../overlays/useModalStates";
import { Text } from "../Text";
import { TextField } from "./TextField";
import type { PhoneCountry } from "./usePhoneInput";

interface MobileNumberInputProps {
  phoneInput: string;
  onChangePhoneInput: (text: string) => void;
  /**
   * Kept apart from `phoneInput`: choosing another country leaves the typed text as it is.
   */
  country: PhoneCountry;
  changeCountry: (country: PhoneCountry) => void;
  showHeading?: boolean;
  isInvalid?: boolean;
  onBlur?: () => void;
  /** Shown while the number is invalid. */
  errorMessage?: string;
}

/**
 * Spoken even when `showHeading` is false, so the field never loses its name.
 */
const LABEL = "Phone Number";

/** A phone number behind the flag and calling code of its country, which a tap changes. */
export function MobileNumberInput({
  phoneInput,
  onChangePhoneInput,
  country,
  changeCountry,
  showHeading = true,
  isInvalid = false,
  onBlur,
  errorMessage,
}: MobileNumberInputProps) {
  const picker = useModalStates();
  // Supplies the flag and the name only. The calling code on show comes from `country` itself, so
  // it appears even if the table has no such entry.
  const chosen = CALLING_COUNTRIES.find(({ cca2 }) => cca2 === country.cca2);
  // Countries are told apart by `cca2`, because a calling code can be shared: the United States
  // and Canada both use +1, and comparing codes would mark both as selected.
  const list = CALLING_COUNTRIES.map(({ cca2, callingCode, name, flag }) => ({
    id: cca2,
    callingCode,
    heading: `${flag}  ${name} (+${callingCode})`,
    isSelected: cca2 === country.cca2,
  }));
  return (
    <>
      <TextField
        label={showHeading ? LABEL : undefined}
        accessibilityLabel={LABEL}
        placeholder="Enter phone number"
        value={phoneInput}
        onChangeText={onChangePhoneInput}
        onBlur={onBlur}
        isInvalid={isInvalid}
        errorMessage={isInvalid ? errorMessage : undefined}
        autoFocus
        keyboardType="phone-pad"
        left={
          <Tappable
            accessibilityLabel={`Country: ${chosen?.name} +${country.callingCode}`}
            onPress={() => {
              // The field focuses itself, so the keyboard is usually up; it is sent away before
              // the list opens, so that it does not take the list's room.
              Keyboard.dismiss();
              picker.openModal();
            }}
            style={styles.country}
          >
            <Text size="lg">{chosen?.flag}</Text>
            <AppIcon name="chevron-down" size={14} />
            <Text>+{country.callingCode}</Text>
          </Tappable>
        }
      />
      <ModalList
        isOpen={picker.isModalOpen}
        onClose={picker.closeModal}
        heading="Country"
        listData={{
          list,
          // `id` carries the `cca2` set above, so the pair forms a complete `PhoneCountry` without
          // another lookup.
          onPressItem: ({ id, callingCode }) => changeCountry({ cca2: id, callingCode }),
        }}
      />
    </>
  );
}

const styles = StyleSheet.create({
  country: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    borderRightWidth: 1,
    borderColor: colors.divider,
  },
});
