import { type Ref, useRef, useState } from "react";
import { StyleSheet, View, type ViewInstance } from "react-native";
import { isEmailInputValid } from "@/foundation/inputChecks";
import { spacing, touchTarget } from "@/foundation/theme/tokens";
import { renderErrorToast, showToast } from "@/foundation/toasts";
import { AppIcon, type GlyphName } from "@/foundation/ui/AppIcon";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Popover } from "@/foundation/ui/overlays/Popover";
import { copyText } from "@/platform/clipboard";
import { OptionRow } from "../sendBar/OptionRow";
import { untilSent } from "../sending/untilSent";
import { FieldChip } from "./FieldChip";
import { addressInputProps, headerInputStyle } from "./HeaderRow";
import { Tags, type TagsHandle } from "./Tags";

/** Lines of chips stand closer than a touch target is high; this much is added around each. */
const SLOP = spacing.xs;

interface EmailTagsProps {
  ref?: Ref<TagsHandle>;
  /** "Cc" or "Bcc", for screen readers. */
  label: string;
  /** Read once. */
  initialTags: string[];
  onChangeTags: (addresses: string[]) => void;
}

/** The addresses of Cc or Bcc, as the field of a `HeaderRow`. */
export function EmailTags({ label, ...field }: EmailTagsProps) {
  return (
    <Tags
      {...field}
      initialText=""
      createTagOnReturn
      checkTagValidity={isEmailInputValid}
      onAddError={showRejection}
      renderTag={({ tag, onPress }) => <AddressChip address={tag} onRemove={onPress} />}
      countIndicator={(hidden) => (
        <View style={styles.chip}>
          <FieldChip text={`+${hidden}`} />
        </View>
      )}
      textInputProps={{
        ...addressInputProps,
        accessibilityLabel: label,
        submitBehavior: "submit",
        hitSlop: { top: SLOP, bottom: SLOP },
      }}
      style={styles.line}
      inputContainerStyle={styles.inputBox}
      inputStyle={[headerInputStyle, styles.input]}
    />
  );
}

function showRejection() {
  const description = "Please enter a valid email";
  untilSent(showToast({ status: "error", title: "Invalid email", description }));
}

function copyAddress(address: string) {
  copyText(address).then(
    () =>
      showToast({ status: "success", title: "Success", description: "Email copied to clipbaord." }),
    () => renderErrorToast(),
  );
}

function AddressChip({ address, onRemove }: { address: string; onRemove: () => void }) {
  const chip = useRef<ViewInstance>(null);
  const [isOpen, setIsOpen] = useState(false);
  const row = (icon: GlyphName, title: string, action: () => void) => (
    <OptionRow
      label={title}
      icon={<AppIcon name={icon} size={18} />}
      onPress={() => {
        setIsOpen(false);
        action();
      }}
    />
  );
  return (
    <>
      <Tappable
        {...keepsFocus}
        aria-expanded={isOpen}
        hitSlop={SLOP}
        onPress={() => setIsOpen(true)}
        style={styles.chip}
      >
        <FieldChip ref={chip} text={address} />
      </Tappable>
      <Popover
        isOpen={isOpen}
        onClose={() => setIsOpen(false)}
        anchor={chip}
        label={address}
        width={150}
        hasArrow
      >
        {row("copy-outline", "Copy", () => copyAddress(address))}
        {row("close", "Remove", onRemove)}
      </Popover>
    </>
  );
}

const styles = StyleSheet.create({
  line: { flex: 1, paddingVertical: SLOP, paddingRight: spacing.sm },
  chip: { maxWidth: "100%", paddingVertical: spacing.xs, paddingRight: spacing.xs },
  inputBox: { flexDirection: "row", margin: 0, backgroundColor: "transparent" },
  input: { minHeight: touchTarget - 2 * SLOP, paddingHorizontal: 0 },
});
