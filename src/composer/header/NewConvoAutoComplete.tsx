/*
 * Searches for customers while the agent types and passes the chosen one to the parent. The
 * dropdown waits out the typing delay and calls `search`, which fills the suggestions; picking an
 * entry calls `setSelectedItem`, and pressing its chip calls it with null. Searches may overlap,
 * so each takes a turn and drops its result when a newer one has started. A failed search is
 * remembered by its text so that it can be repeated.
 */
import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useGoBack } from "@/foundation/navigation/navigationRef";
import { createTurns } from "@/foundation/newestRequest";
import type { PersonRecord } from "@/foundation/records/person";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { runQuietly } from "@/foundation/ui/buttons/runQuietly";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Divider } from "@/foundation/ui/Divider";
import { useComponentSize } from "@/foundation/ui/hooks/useComponentSize";
import { useRetry } from "@/foundation/ui/lists/useAttempts";
import { Text } from "@/foundation/ui/Text";
import { LoadFailure } from "@/foundation/ui/widgets/parts";
import { AutocompleteDropdown } from "./dropdown/AutocompleteDropdown";
import { LINK_COLOR } from "./HeaderRow";
import {
  findRecipients,
  MIN_SEARCH_LENGTH,
  type RecipientSuggestion,
  toSuggestion,
} from "./recipients";

const SEARCH_DELAY_MS = 600;

interface NewConvoAutoCompleteProps {
  currentChannel: string;
  /** Read once. A record without an id is nobody. */
  selectedItem?: Partial<PersonRecord> | null;
  /**
   * Gets null when the agent removes the chosen customer. An empty selection coming from
   * `onSelectItem` is ignored, so removal is reported through `removeSelectedItem`.
   */
  setSelectedItem: (recipient: PersonRecord | null) => void;
  /** Opens the inbox's sheet for a new customer. */
  handlePresentModalPress?: () => void;
}

/** Finds and holds the customer to whom a new conversation goes. */
export function NewConvoAutoComplete({
  currentChannel,
  selectedItem,
  setSelectedItem,
  handlePresentModalPress,
}: NewConvoAutoCompleteProps) {
  const goBack = useGoBack();
  const { height } = useWindowDimensions();
  const [button, onButtonLayout] = useComponentSize();
  const [rowHeight, setRowHeight] = useState(0);
  // `createTurns` is passed as an initializer, so it runs once and the same turn counter serves
  // each render. Recreating it would let an old search believe it is still the newest.
  const [takeTurn] = useState(createTurns);
  const [loading, setLoading] = useState(false);
  // A customer given at the start becomes the sole suggestion, so that the dropdown has an entry
  // matching its `initialValue`. Without an id there is no data set, and hence no list.
  const [suggestions, setSuggestions] = useState(() =>
    selectedItem?.id ? [toSuggestion({ ...selectedItem, id: selectedItem.id })] : undefined,
  );

  /** The text that was looked for in vain: there may be somebody of that name. */
  const [failedText, setFailedText] = useState<string>();
  // The retry repeats the failed text, not what the input holds by then. `search` clears
  // `failedText` as it starts, which ends the failed state until the new outcome is known.
  useRetry(failedText !== undefined, () => void search(failedText ?? ""));

  const search = async (text: string) => {
    // The turn is taken before the length check, so deleting down to a short text also cancels a
    // longer search still under way.
    const isNewest = takeTurn();
    setFailedText(undefined);
    const isLongEnough = text.length >= MIN_SEARCH_LENGTH;
    setLoading(isLongEnough);
    // A rejection becomes the value "failed", which keeps it apart from an empty result and lets
    // both pass through the same turn check below.
    const found = isLongEnough
      ? await findRecipients(text, currentChannel).catch(() => "failed" as const)
      : undefined;
    // An outdated search must leave before it touches any state; even `loading` now belongs to the
    // newer one.
    if (!isNewest()) return;
    // Undefined, for a text that is too short, keeps the list away. An empty array still lets it
    // open, so it has room for "No results" or the failure notice.
    setSuggestions(found === "failed" ? [] : found);
    if (found === "failed") setFailedText(text);
    setLoading(false);
  };
  const addCustomer = () => {
    // Going back comes first because the new-customer sheet belongs to the inbox, not to this
    // screen.
    runQuietly(goBack);
    runQuietly(handlePresentModalPress);
  };
  return (
    <>
      <View style={styles.row}>
        <AutocompleteDropdown
          initialValue={selectedItem?.id}
          dataSet={suggestions}
          loading={loading}
          debounce={SEARCH_DELAY_MS}
          onChangeText={search}
          onSelectItem={(person) => person && setSelectedItem(person)}
          removeSelectedItem={() => setSelectedItem(null)}
          renderItem={(person) => <Suggestion person={person} />}
          EmptyResultComponent={
            <View style={styles.suggestion}>
              {failedText === undefined ? (
                <Text size="xs" color={colors.textMuted}>
                  No results
                </Text>
              ) : (
                <LoadFailure />
              )}
            </View>
          }
          suggestionsListMaxHeight={endAmidRow(0.35 * height, rowHeight)}
          flatListProps={{
            // Gives the average row height, which `endAmidRow` needs: 3 suggestions in 180 points
            // make 60. The lower bound of 1 avoids dividing by zero when the list is empty.
            onContentSizeChange: (_, content) =>
              setRowHeight(content / Math.max(1, suggestions?.length ?? 0)),
          }}
          // Measured while the screen slides in, the room below would seem too small.
          direction="down"
          // The head scrolls, and would cut off what hangs out of it.
          position="relative"
          inputHeight={touchTarget}
          clearOnFocus={false}
          useFilter={false}
          resetOnClose={false}
          showChevron={false}
          showClear={false}
          textInputProps={{ autoCapitalize: "none" }}
          // The list is as wide as the whole line, the button's part included.
          containerStyle={styles.field}
          inputContainerStyle={[styles.input, { paddingRight: button?.width }]}
        />
        {handlePresentModalPress && (
          <Tappable onPress={addCustomer} onLayout={onButtonLayout} style={styles.add}>
            <Text size="xs" color={LINK_COLOR}>
              +Add customer
            </Text>
          </Tappable>
        )}
      </View>
      <Divider />
    </>
  );
}

/** With half a row in sight the list shows that it goes on. */
function endAmidRow(room: number, row: number): number {
  // With 280 points of room and rows of 60, 280 / 60 - 0.5 is about 4.17, so 4.5 rows or 270
  // points are used. A height not yet measured, or a row at least as tall as the room, returns the
  // room unchanged. One and a half rows are the minimum, even where that slightly exceeds the
  // room.
  return row > 0 && row < room ? (Math.max(1, Math.floor(room / row - 0.5)) + 0.5) * row : room;
}

function Suggestion({ person }: { person: RecipientSuggestion }) {
  return (
    <View style={styles.suggestion}>
      <Text weight={500}>{person.title}</Text>
      {[person.email, person.phone].filter(Boolean).map((line) => (
        <Text key={line} size="xs" color={colors.textMuted} numberOfLines={1}>
          {line}
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: "row", paddingHorizontal: spacing.md },
  field: { flex: 1 },
  input: { paddingLeft: 0, backgroundColor: "transparent" },
  add: {
    position: "absolute",
    zIndex: 1,
    right: spacing.md,
    height: touchTarget,
    justifyContent: "center",
    paddingLeft: spacing.sm,
  },
  suggestion: { padding: spacing.md },
});
