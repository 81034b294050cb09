/*
 * Draws the two visible parts of a suggestion dropdown: the buttons at the input's end and the
 * panel of rows. Neither holds state: what is open, typed and listed comes in through props, and
 * presses go back out through `onClear`, `onToggle` and `onChoose`. The default row marks the
 * typed text with `splitAtMatch`, which `filterByTitle` uses too, so the bold part follows the
 * same matching as the filter.
 */
import { type ComponentType, Fragment, type ReactElement, type ReactNode } from "react";
import {
  ScrollView,
  type ScrollViewProps,
  type StyleProp,
  StyleSheet,
  type TextStyle,
  View,
  type ViewStyle,
} from "react-native";
import { cubicBezier } from "react-native-reanimated";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Animated } from "@/foundation/ui/animated";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { Span, Text } from "@/foundation/ui/Text";
import { type SuggestionItem, splitAtMatch } from "./suggestions";

/**
 * One curve for the chevron's turn and the empty result's fade. It must stand above `fadingIn`,
 * which reads it while the module loads.
 */
const EASING = cubicBezier(0.3, 0.58, 0.25, 0.99);

export interface ButtonOptions {
  /** A spinner stands in the clear button's place. */
  loading?: boolean;
  /**
   * Has no effect while `loading` is set. Left out, it means no button, whereas the chevron has to
   * be switched off.
   */
  showClear?: boolean;
  showChevron?: boolean;
  /**
   * An element rather than a component type. With `null` or nothing the default icon is drawn; the
   * same goes for the chevron's.
   */
  ClearIconComponent?: ReactNode;
  ChevronIconComponent?: ReactNode;
  rightButtonsContainerStyle?: StyleProp<ViewStyle>;
}

interface RightButtonProps extends ButtonOptions {
  isOpen: boolean;
  onClear: () => void;
  onToggle: () => void;
}

/** What stands at the input's end. */
export function RightButton({ isOpen, onClear, onToggle, ...options }: RightButtonProps) {
  const { loading, showClear, showChevron = true } = options;
  // A CSS transition: a render with another `isOpen` changes only the angle, and Reanimated turns
  // the icon there over 350 ms.
  const turning = {
    transform: [{ rotate: isOpen ? "180deg" : "0deg" }],
    transitionProperty: "transform",
    transitionDuration: 350,
    transitionTimingFunction: EASING,
  } as const;
  return (
    <View style={[styles.buttons, options.rightButtonsContainerStyle]}>
      {loading && <Spinner size="small" color="#999" />}
      {!loading && showClear && (
        <Tappable accessibilityLabel="Clear" onPress={onClear} style={styles.button}>
          {options.ClearIconComponent ?? <AppIcon name="close" size={18} color="#aeb4c6" />}
        </Tappable>
      )}
      {showChevron && (
        <Tappable
          accessibilityLabel="Suggestions"
          aria-expanded={isOpen}
          onPress={onToggle}
          style={styles.button}
        >
          <Animated.View style={turning}>
            {options.ChevronIconComponent ?? (
              <AppIcon name="chevron-down" size={20} color="#727992" />
            )}
          </Animated.View>
        </Tappable>
      )}
    </View>
  );
}

export interface ListOptions<Item> {
  /**
   * Replaces the inside of a row only: the press stays with the `Tappable` around it, and
   * `suggestionsListTextStyle` no longer applies.
   */
  renderItem?: (item: Item, typed: string) => ReactNode;
  /**
   * Goes before `emptyResultText`, which is then not shown.
   */
  EmptyResultComponent?: ReactElement;
  emptyResultText?: string;
  ItemSeparatorComponent?: ComponentType;
  /**
   * Spread after the list's own props, so a `style` in here replaces the one that carries
   * `maxHeight`.
   */
  flatListProps?: ScrollViewProps;
  suggestionsListContainerStyle?: StyleProp<ViewStyle>;
  suggestionsListTextStyle?: StyleProp<TextStyle>;
}

interface DropdownProps<Item> extends ListOptions<Item> {
  /**
   * Drawn in this order, with `id` as the key, so ids must be unique.
   */
  items: Item[];
  /**
   * Serves the highlight and `renderItem`; the rows are not filtered by it here.
   */
  typed: string;
  maxHeight: number;
  place: ViewStyle;
  onChoose: (item: Item) => void;
}

/**
 * Renders a row for each item at once, so a long list costs more at each render. With
 * `keyboardShouldPersistTaps` at "handled", the first tap on a row chooses it while the keyboard
 * is up, instead of only closing the keyboard.
 */
export function Dropdown<Item extends SuggestionItem>({
  items,
  typed,
  maxHeight,
  place,
  onChoose,
  ...options
}: DropdownProps<Item>) {
  // Needs its capital: JSX takes a lower-case tag for a built-in element.
  const Line = options.ItemSeparatorComponent ?? Separator;
  return (
    <View style={[styles.list, place, options.suggestionsListContainerStyle]} {...keepsFocus}>
      {/* React Native allows no recycling list in a form that scrolls. */}
      <ScrollView
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
        nestedScrollEnabled
        style={{ maxHeight }}
        {...options.flatListProps}
      >
        {items.map((item, place) => (
          <Fragment key={item.id}>
            {place > 0 && <Line />}
            <Tappable onPress={() => onChoose(item)}>
              {options.renderItem ? (
                options.renderItem(item, typed)
              ) : (
                <ScrollViewListItem
                  title={item.title}
                  typed={typed}
                  style={options.suggestionsListTextStyle}
                />
              )}
            </Tappable>
          </Fragment>
        ))}
        {items.length === 0 &&
          (options.EmptyResultComponent ?? <NothingFound text={options.emptyResultText} />)}
      </ScrollView>
    </View>
  );
}

const Separator = () => <View style={styles.separator} />;

interface ScrollViewListItemProps {
  title?: string;
  typed: string;
  style?: StyleProp<TextStyle>;
}

/**
 * The three pieces join back into the title: "Rosa Marsh" with "marsh" typed gives "Rosa ", a bold
 * "Marsh" and "". Only the first match is marked; without one, the whole title is in `before` and
 * the bold span is empty.
 */
function ScrollViewListItem({ title = "", typed, style }: ScrollViewListItemProps) {
  const [before, match, after] = splitAtMatch(title, typed);
  return (
    <Text size="md" color="#333" numberOfLines={2} style={[styles.row, style]}>
      {before}
      <Span weight={700}>{match}</Span>
      {after}
    </Text>
  );
}

/**
 * The default stands in for a missing text only; an empty string is shown as it is.
 */
function NothingFound({ text = "Nothing found" }: { text?: string }) {
  return (
    <Animated.View style={fadingIn}>
      <Text align="center" style={styles.row}>
        {text}
      </Text>
    </Animated.View>
  );
}

/**
 * Runs when the view mounts, so further typing that still finds nothing does not start the fade
 * again.
 */
const fadingIn = {
  animationName: { from: { opacity: 0 }, to: { opacity: 1 } },
  animationDuration: 800,
  animationTimingFunction: EASING,
} as const;

const styles = StyleSheet.create({
  buttons: { alignSelf: "stretch", flexDirection: "row" },
  button: { width: touchTarget, alignItems: "center", justifyContent: "center" },
  list: {
    width: "100%",
    borderRadius: radii.md,
    backgroundColor: colors.background,
    boxShadow: "0 6px 20px rgba(16, 24, 40, 0.22)",
  },
  separator: { height: 1, backgroundColor: "#ddd" },
  row: { padding: spacing.md },
});
