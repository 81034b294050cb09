/*
 * Draws the rows that it finds on globalThis as a FlashList of BareRow, with ListCell around the
 * cells and the gesture and navigation wrappers outside. The rows are read while the module is
 * evaluated, so they must be there before the bundle runs.
 */
import { NavigationContainer } from "@react-navigation/native";
import { FlashList } from "@shopify/flash-list";
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { GestureHandlerRootView } from "react-native-gesture-handler";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { loadFonts } from "@/foundation/theme/fonts";
import { ListCell } from "@/foundation/ui/lists/ListCell";
import { BareRow } from "./BareRow";

/** Put into the page before it loads. */
const { benchRows: rows } = globalThis as unknown as { benchRows: ConversationRecord[] };

/** The page that the inbox is measured against: such rows from constants, under the app's libraries. */
export function App() {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    loadFonts().then(() => setReady(true));
  }, []);
  // Rows drawn before the fonts are there would be laid out a second time in the right face. If
  // the load fails, the page stays blank.
  if (!isReady) return null;
  return (
    <GestureHandlerRootView style={styles.fill}>
      <NavigationContainer>
        <View style={styles.fill}>
          <FlashList
            data={rows}
            keyExtractor={({ id }) => id}
            CellRendererComponent={ListCell}
            renderItem={({ item }) => <BareRow item={item} />}
          />
        </View>
      </NavigationContainer>
    </GestureHandlerRootView>
  );
}

/**
 * The list fills its box and scrolls within it, so the wrappers have to pass the full height down.
 */
const styles = StyleSheet.create({ fill: { flex: 1 } });
