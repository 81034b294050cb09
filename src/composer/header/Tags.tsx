/*
 * Turns typed text into a list of chips and keeps the list together with the unfinished text.
 * Typing, return, blur and the handle's `commit` go through the rules in `tagTyping`, whose result
 * `change` either stores and reports or rejects. Removing a chip also goes through `change`,
 * whereas `replace` sets the chips without reporting them. Focus decides how many chips are drawn:
 * all of them while typing, otherwise the first few and a count.
 */
import { Fragment, type ReactNode, type Ref, useImperativeHandle, useRef, useState } from "react";
import {
  type GestureResponderEvent,
  type StyleProp,
  StyleSheet,
  TextInput,
  type TextInputInstance,
  type TextInputProps,
  type TextStyle,
  View,
  type ViewStyle,
} from "react-native";
import { fontFace } from "@/foundation/theme/fontFace";
import { spacing } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { addTag, commitText, RESTING_TEXT, type TagsState, typeText } from "./tagTyping";

/** As many chips show while the input is not focused. */
const COLLAPSED_COUNT = 3;
const INK = "rgba(0, 0, 0, 0.87)";

export interface TagsHandle {
  /**
   * Makes a chip of what is still typed; Send does not leave the field. Gives the whole list, or
   * null when the text is rejected and `onAddError` has been told.
   */
  commit(): string[] | null;
  /** Exchanges the chips and leaves what is being typed. */
  replace(tags: string[]): void;
}

interface TagLook {
  tagContainerStyle?: StyleProp<ViewStyle>;
  tagTextStyle?: StyleProp<TextStyle>;
}

interface RenderedTag extends TagLook {
  tag: string;
  index: number;
  deleteTagOnPress: boolean;
  /**
   * Already bound to this chip's text and index; a custom `renderTag` must attach it, or pressing
   * the chip neither removes it nor reaches `onTagPress`.
   */
  onPress: (event?: GestureResponderEvent) => void;
}

interface TagsProps extends TagLook {
  ref?: Ref<TagsHandle>;
  /** Read once: a host that changes the chips later calls `replace`. */
  initialTags?: string[];
  initialText?: string;
  /**
   * The strings that end a tag while typing.
   */
  createTagOnString?: string[];
  createTagOnReturn?: boolean;
  readonly?: boolean;
  deleteTagOnPress?: boolean;
  /**
   * The input disappears once this many chips exist. The number is not among the rules given to
   * `tagTyping`, so the list itself is not cut to it.
   */
  maxNumberOfTags?: number;
  renderTag?: (tag: RenderedTag) => ReactNode;
  /** Stands for the chips that are not drawn. */
  countIndicator?: (hidden: number) => ReactNode;
  checkTagValidity?: (candidate: string) => boolean;
  onChangeTags?: (tags: string[]) => void;
  /**
   * Called for each press, whether or not the chip was removed. Index and text are those from
   * before the removal.
   */
  onTagPress?: (
    index: number,
    tag: string,
    event: GestureResponderEvent | undefined,
    isRemoved: boolean,
  ) => void;
  onAddError?: () => void;
  containerStyle?: StyleProp<ViewStyle>;
  style?: StyleProp<ViewStyle>;
  inputContainerStyle?: StyleProp<ViewStyle>;
  inputStyle?: StyleProp<TextStyle>;
  /**
   * Spread before the component's own props, so a `value`, `style` or handler for change, submit,
   * focus or blur given here is overridden.
   */
  textInputProps?: TextInputProps;
}

/**
 * Renames `tag` to the `label` that `Tag` expects.
 */
const defaultTag = ({ tag, ...chip }: RenderedTag) => <Tag label={tag} {...chip} />;

/** A wrapping line of chips that ends in the input which makes them. */
export function Tags({
  ref,
  initialTags = [],
  initialText = RESTING_TEXT,
  createTagOnString = [",", " "],
  createTagOnReturn = false,
  readonly = false,
  deleteTagOnPress = true,
  maxNumberOfTags = Infinity,
  renderTag = defaultTag,
  countIndicator,
  checkTagValidity,
  onChangeTags,
  onTagPress,
  onAddError,
  tagContainerStyle,
  tagTextStyle,
  containerStyle,
  style,
  inputContainerStyle,
  inputStyle,
  textInputProps,
}: TagsProps) {
  const input = useRef<TextInputInstance>(null);
  // Chips and text share one state because a separator changes both at once: the text leaves the
  // input in the same update that adds its chip.
  const [state, setState] = useState<TagsState>({ tags: initialTags, text: initialText });
  const [isFocused, setIsFocused] = useState(false);
  const { tags, text } = state;
  const rules = { separators: createTagOnString, isValid: checkTagValidity };

  // Null means rejected: the state stays as it was and the caller gets null. An accepted empty
  // list is returned as an array, so callers can tell it from a rejection.
  const change = (next: TagsState | null) => {
    if (!next) {
      onAddError?.();
      return null;
    }
    setState(next);
    // The comparison is by identity, so a step that alters just the text must hand back the same
    // array, or `onChangeTags` fires for an unchanged list.
    if (next.tags !== tags) onChangeTags?.(next.tags);
    return next.tags;
  };
  // A rejected text loses its last character, normally the separator just typed: "bob," falls back
  // to "bob" and can be corrected.
  const type = (typed: string) => {
    // A pasted text is corrected, not pasted again.
    if (!change(typeText(state, typed, rules))) setState({ tags, text: typed.slice(0, -1) });
  };
  const commit = () => change(commitText(state, rules));
  // The updater form takes the text from the newest state, so characters typed since the last
  // render are kept. `onChangeTags` is not called, as the host already knows the list.
  const replace = (tags: string[]) => setState(({ text }) => ({ tags, text }));
  useImperativeHandle(ref, () => ({ commit, replace }));

  const pressTag = (tag: string, index: number, event?: GestureResponderEvent) => {
    const isRemoved = deleteTagOnPress && !readonly;
    // Removes by position, since the same text may occur twice and filtering by text would drop
    // both. The filtered array is new, so `onChangeTags` is told.
    if (isRemoved) change({ text, tags: tags.filter((_, place) => place !== index) });
    onTagPress?.(index, tag, event, isRemoved);
  };

  // The slice starts at 0, so an index among the shown chips is also valid in `tags`. With 5 chips
  // and no focus, 3 are drawn and `hidden` is 2.
  const shown = isFocused ? tags : tags.slice(0, COLLAPSED_COUNT);
  const hidden = tags.length - shown.length;
  // Text made up of blanks counts as empty here, so it does not keep the input at its full width.
  const isIdle = !isFocused && text.trim() === "";
  return (
    <View style={[styles.line, containerStyle, style]}>
      {shown.map((tag, index) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: the same text may stand there twice
        <Fragment key={`${index} ${tag}`}>
          {renderTag({
            tag,
            index,
            deleteTagOnPress,
            onPress: (event) => pressTag(tag, index, event),
            tagContainerStyle,
            tagTextStyle,
          })}
        </Fragment>
      ))}
      {hidden > 0 && (
        <Tappable accessibilityLabel={`Show ${hidden} more`} onPress={() => input.current?.focus()}>
          {countIndicator?.(hidden)}
        </Tappable>
      )}
      {!readonly && tags.length < maxNumberOfTags && (
        <View style={[styles.pill, styles.inputBox, isIdle && styles.idle, inputContainerStyle]}>
          <TextInput
            {...textInputProps}
            ref={input}
            value={text}
            onChangeText={type}
            onSubmitEditing={() => createTagOnReturn && change(addTag(state, text, rules))}
            onFocus={() => setIsFocused(true)}
            onBlur={() => {
              setIsFocused(false);
              // Leaving the field commits what is typed. A rejected text stays in the input, with
              // `onAddError` called.
              commit();
            }}
            underlineColorAndroid="transparent"
            style={[styles.input, inputStyle]}
          />
        </View>
      )}
    </View>
  );
}

function Tag({
  label,
  onPress,
  tagContainerStyle,
  tagTextStyle,
}: TagLook & Pick<RenderedTag, "onPress"> & { label: string }) {
  return (
    <Tappable
      onPress={onPress}
      hitSlop={spacing.md}
      style={[styles.pill, styles.tag, tagContainerStyle]}
    >
      <Text size={13} color={INK} style={tagTextStyle}>
        {label}
      </Text>
    </Tappable>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: "row", flexWrap: "wrap", alignItems: "center" },
  pill: { minHeight: 20, margin: spacing.xs, borderRadius: 16 },
  tag: { justifyContent: "center", paddingHorizontal: spacing.md, backgroundColor: "#e0e0e0" },
  inputBox: { flex: 1, minWidth: 100, backgroundColor: "#ccc" },
  // An input that nobody uses takes no line of its own.
  idle: { minWidth: spacing.sm },
  input: {
    minHeight: 20,
    paddingVertical: 0,
    paddingHorizontal: spacing.md,
    fontFamily: fontFace(),
    fontSize: 13,
    color: INK,
  },
});
