/*
 * Shows a recipient input with a list of suggestions, or a chip in place of the input once
 * something is chosen. `useDropdown` holds the text, the choice, the open state and the direction;
 * this component turns them into layout and wires events to its controls. The owner supplies
 * `dataSet` in response to typing, and the list appears when it is open and a data set exists.
 */
import { type ComponentType, type Ref, useImperativeHandle } from "react";
import {
  Keyboard,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  useWindowDimensions,
  View,
  type ViewStyle,
} from "react-native";
import { colors, spacing } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { FieldChip } from "../FieldChip";
import { HeaderLabel, headerInputStyle } from "../HeaderRow";
import { type ButtonOptions, Dropdown, type ListOptions, RightButton } from "./dropdownParts";
import { filterByTitle, moderateScale, type SuggestionItem } from "./suggestions";
import { type DropdownOptions, useDropdown } from "./useDropdown";

const LIST_GAP = 5;

interface AutocompleteDropdownProps<Item>
  extends DropdownOptions<Item>,
    ButtonOptions,
    ListOptions<Item> {
  /** Gets the input, while no chip stands in its place. */
  ref?: Ref<TextInputInstance | null>;
  /** Narrows `dataSet` to the titles that hold the typed text. */
  useFilter?: boolean;
  /**
   * On unless set to false: focusing the input then empties it before the list opens.
   */
  clearOnFocus?: boolean;
  closeOnBlur?: boolean;
  closeOnSubmit?: boolean;
  /** "relative" pushes what follows aside; "absolute" floats over it. */
  position?: "absolute" | "relative";
  /**
   * Also the distance at which a floating list is placed, so it should match the height the row
   * really takes.
   */
  inputHeight?: number;
  suggestionsListMaxHeight?: number;
  /** Room that must stay free below a list that opens downwards. */
  bottomOffset?: number;
  /** The agent pressed the chip of the chosen item. */
  removeSelectedItem?: () => void;
  onChevronPress?: () => void;
  onSubmit?: () => void;
  onFocus?: () => void;
  onBlur?: () => void;
  /**
   * Has to pass its `ref` on to a text input and honour the props it gets, because the dropdown's
   * controls and the outer `ref` work through them.
   */
  InputComponent?: ComponentType<TextInputProps & { ref?: Ref<TextInputInstance> }>;
  /**
   * Spread after the built-in props, so a handler given here replaces the one that drives the
   * dropdown; an `onChangeText`, for example, would cut off typing. The style is the exception and
   * is merged.
   */
  textInputProps?: TextInputProps;
  containerStyle?: StyleProp<ViewStyle>;
  inputContainerStyle?: StyleProp<ViewStyle>;
}

/** A "To:" input with the suggestions that its owner finds; the chosen one stands as a chip. */
export function AutocompleteDropdown<Item extends SuggestionItem>({
  ref,
  ...props
}: AutocompleteDropdownProps<Item>) {
  const { dataSet, useFilter: isFiltered = true, clearOnFocus = true, textInputProps } = props;
  const Input = props.InputComponent ?? TextInput;
  const screen = useWindowDimensions();
  // The shorter side is used so that the default sizes stay the same when the device is rotated.
  const screenWidth = Math.min(screen.width, screen.height);
  const height = props.inputHeight ?? moderateScale(40, screenWidth);
  const maxHeight = props.suggestionsListMaxHeight ?? moderateScale(200, screenWidth);
  // The second argument is the room needed for a list that opens downwards: a row of 44, a list of
  // 270 and an offset of 0 make 314.
  const { rowRef, inputRef, chosen, text, isOpen, direction, type, choose, controls } = useDropdown(
    props,
    height + maxHeight + (props.bottomOffset ?? 0),
  );
  // Runs after each render, without a dependency list, because the input comes and goes with the
  // chip. A list fixed at mount would leave the owner holding an input that no longer exists.
  useImperativeHandle<TextInputInstance | null, TextInputInstance | null>(
    ref,
    () => inputRef.current,
  );

  // A row of 44 puts the list 49 from the field's top or bottom edge, which leaves `LIST_GAP`
  // between them.
  const floating =
    direction === "down" ? { top: height + LIST_GAP } : { bottom: height + LIST_GAP };
  // A relative list stays in the flow below the row, so `direction` has no influence on its place.
  const place: ViewStyle =
    props.position === "relative" ? { marginTop: LIST_GAP } : { position: "absolute", ...floating };
  return (
    <View style={[styles.field, props.containerStyle]}>
      <View
        ref={rowRef}
        collapsable={false}
        style={[styles.row, { minHeight: height }, props.inputContainerStyle]}
      >
        <HeaderLabel label="To:" />
        {chosen ? (
          <Tappable
            accessibilityLabel={`Remove ${chosen.title ?? ""}`}
            onPress={() => {
              // The owner is told before the item is cleared; clearing it brings the input back in
              // place of the chip.
              props.removeSelectedItem?.();
              controls.setItem(null);
            }}
            style={styles.chosen}
          >
            <FieldChip
              text={chosen.title ?? ""}
              icon={<AppIcon name="close-circle-outline" size={14} color={colors.textStrong} />}
            />
          </Tappable>
        ) : (
          <>
            <Input
              ref={inputRef}
              accessibilityLabel="To"
              value={text}
              onChangeText={type}
              autoCorrect={false}
              placeholderTextColor="#d0d4dc"
              onFocus={() => {
                // Emptying comes before opening, so the list does not open on the previous text.
                if (clearOnFocus) controls.setInputText("");
                props.onFocus?.();
                controls.open();
              }}
              onBlur={() => {
                if (props.closeOnBlur) controls.close();
                props.onBlur?.();
              }}
              onSubmitEditing={() => {
                if (props.closeOnSubmit) controls.close();
                props.onSubmit?.();
              }}
              {...textInputProps}
              style={[headerInputStyle, textInputProps?.style]}
            />
            <RightButton
              {...props}
              showClear={props.showClear ?? text !== ""}
              isOpen={isOpen}
              onClear={controls.clear}
              onToggle={() => {
                // The three steps are separate: the list toggles, the keyboard goes away to make
                // room, and the owner is told last.
                controls.toggle();
                Keyboard.dismiss();
                props.onChevronPress?.();
              }}
            />
          </>
        )}
      </View>
      {isOpen && dataSet && (
        <Dropdown
          {...props}
          items={isFiltered ? filterByTitle(dataSet, text) : dataSet}
          typed={text}
          maxHeight={maxHeight}
          place={place}
          onChoose={choose}
        />
      )}
    </View>
  );
}

/**
 * The field's `zIndex` lifts a floating list above the siblings that follow the field, which would
 * otherwise be drawn over it.
 */
const styles = StyleSheet.create({
  field: { zIndex: 1 },
  row: {
    flexDirection: "row",
    paddingLeft: spacing.md,
    borderRadius: 5,
    backgroundColor: "#e5ecf2",
  },
  chosen: { flexShrink: 1, justifyContent: "center" },
});
