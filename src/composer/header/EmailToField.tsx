/*
 * Edits one recipient address as a local draft and hands it to the parent once it passes
 * validation. Typing changes just the draft; leaving the input, or the handle's `commit`, trims
 * and checks it, then either reports it through `onChange` or puts `emailTo` back and shows a
 * toast. A new `emailTo` from the parent replaces the draft.
 */
import { type Ref, useImperativeHandle, useRef, useState } from "react";
import { TextInput, type TextInputInstance, View } from "react-native";
import { isEmailInputValid } from "@/foundation/inputChecks";
import { renderErrorToast } from "@/foundation/toasts";
import { IconButton } from "@/foundation/ui/buttons/IconButton";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { untilSent } from "../sending/untilSent";
import { addressInputProps, HeaderRow, headerInputStyle } from "./HeaderRow";

export interface EmailToFieldHandle {
  /**
   * Takes what is typed, as leaving the field does; Send does not leave it. Gives the address to
   * send to, or null when the text is none and the agent has been told.
   */
  commit(): string | null;
  focus(): void;
}

interface EmailToFieldProps {
  ref?: Ref<EmailToFieldHandle>;
  emailTo: string;
  onChange: (address: string) => void;
  onPressMinMaxButton: () => void;
  isFull: boolean;
}

export function EmailToField({
  ref,
  emailTo,
  onChange,
  onPressMinMaxButton,
  isFull,
}: EmailToFieldProps) {
  // `of` records which `emailTo` the draft belongs to, so the next line can tell a changed prop
  // from typing and reset the draft during render, before stale text is shown.
  const [edit, setEdit] = useState({ of: emailTo, text: emailTo });
  if (edit.of !== emailTo) setEdit({ of: emailTo, text: emailTo });
  const setText = (text: string) => setEdit({ of: emailTo, text });

  const commit = () => {
    // Keyboards add a blank after a suggestion.
    const address = edit.text.trim();
    if (!isEmailInputValid(address)) {
      setText(emailTo);
      untilSent(renderErrorToast({ description: "Invalid email address" }));
      return null;
    }
    setText(address);
    onChange(address);
    return address;
  };
  const input = useRef<TextInputInstance>(null);
  useImperativeHandle(ref, () => ({
    // An untouched draft skips validation, toast and `onChange`, so an `emailTo` that would fail
    // the check is returned as it is. Without a dependency list the handle is rebuilt on each
    // render and reads the latest draft.
    commit: () => (edit.text === emailTo ? emailTo : commit()),
    focus: () => input.current?.focus(),
  }));

  return (
    <HeaderRow label="To:">
      <TextInput
        {...addressInputProps}
        ref={input}
        accessibilityLabel="To"
        value={edit.text}
        onChangeText={setText}
        onBlur={commit}
        style={headerInputStyle}
      />
      <View {...keepsFocus}>
        <IconButton
          icon={isFull ? "chevron-down" : "chevron-up"}
          label={isFull ? "Collapse composer" : "Expand composer"}
          size={18}
          onPress={() => onPressMinMaxButton()}
        />
      </View>
    </HeaderRow>
  );
}
