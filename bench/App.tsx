import { NavigationContainer } from "@react-navigation/native";
import { FlashList } from "@shopify/flash-list";
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { GestureHandlerRootView } from "react-native-gesture-handler";
import { Provider } from "react-redux";
import type { ConversationRecord } from "@/foundation/records/conversation";
import { loadFonts } from "@/foundation/theme/fonts";
import { ListCell } from "@/foundation/ui/lists/ListCell";
import { ConversationCard } from "@/inbox/row/ConversationCard";
import { store } from "@/store/store";

/** Put into the page before it loads. */
const { benchRows: rows } = globalThis as unknown as { benchRows: ConversationRecord[] };

/** The page that the inbox is measured against: the same rows, from constants, and nothing else. */
export function App() {
  const [isReady, setReady] = useState(false);
  useEffect(() => {
    loadFonts().then(() => setReady(true));
  }, []);
  if (!isReady) return null;
  return (
    <GestureHandlerRootView style={styles.fill}>
      <Provider store={store}>
        <NavigationContainer>
          <View style={styles.fill}>
            <FlashList
              data={rows}
              keyExtractor={({ id }) => id}
              CellRendererComponent={ListCell}
              renderItem={({ item }) => <ConversationCard item={item} canMultiSelect={false} />}
            />
          </View>
        </NavigationContainer>
      </Provider>
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
