import { FlashList } from "@shopify/flash-list";
import { useEffect, useState } from "react";
import { Pressable, StyleSheet, View } from "react-native";
import { Provider } from "react-redux";
import type { ChatItem } from "@/foundation/records/message";
import { loadFonts } from "@/foundation/theme/fonts";
import { ListCell } from "@/foundation/ui/lists/ListCell";
import { Text } from "@/foundation/ui/Text";
import { requestHistoryPage } from "@/services/models/messageHistory";
import { login } from "@/store/session/signIn";
import { store } from "@/store/store";
import { typeOf } from "@/timeline/list/entries";
import { messageFormatter } from "@/timeline/messageFormatter";
import { WhichBubbleToRender } from "@/timeline/rows/WhichBubbleToRender";

/** Put into the page before it loads. */
const { benchIds } = globalThis as unknown as { benchIds: string[] };

/** As many messages at a time as in the app. */
const FIRST_DRAWING = { initialDrawBatchSize: 4 };

const nothing = () => {};

function signIn() {
  const credentials = { userEmail: "ann@demo.test", password: "demo-demo" };
  return store.dispatch(
    login({ ...credentials, rememberMe: false, userAgent: "", shouldRemember: false }),
  );
}

async function load(id: string): Promise<ChatItem[]> {
  const { messages = [] } = await requestHistoryPage(id);
  const options = { getSenderName: () => "Somebody", conversationDetails: { id } };
  return messages.reverse().flatMap((message) => messageFormatter(message, options) ?? []);
}

/**
 * The page that the conversation is measured against: a tap makes the same request, and a list draws
 * the same bubbles. There is no navigation, header, composer, gesture or day chip.
 */
export function App() {
  const [isReady, setReady] = useState(false);
  const [items, setItems] = useState<ChatItem[]>();
  useEffect(() => {
    Promise.all([loadFonts(), signIn()]).then(() => setReady(true));
  }, []);
  if (!isReady) return null;
  if (!items) {
    // As in the app, the first tap finds the list's library at work.
    return (
      <View style={styles.list}>
        <FlashList
          data={benchIds}
          renderItem={({ item: id }) => (
            <Pressable testID="conversation-row" onPress={() => load(id).then(setItems)}>
              <Text>{id}</Text>
            </Pressable>
          )}
          CellRendererComponent={ListCell}
        />
      </View>
    );
  }
  return (
    <Provider store={store}>
      <View>
        <Pressable role="button" onPress={() => setItems(undefined)}>
          <Text>Back</Text>
        </Pressable>
        <View role="log" style={styles.list}>
          <FlashList
            inverted
            data={items}
            keyExtractor={({ _id }) => `${_id}`}
            getItemType={(currentMessage) => typeOf({ currentMessage })}
            renderItem={drawRow}
            CellRendererComponent={ListCell}
            overrideProps={FIRST_DRAWING}
          />
        </View>
      </View>
    </Provider>
  );
}

const drawRow = ({ item }: { item: ChatItem }) => (
  <View style={styles.row}>
    <WhichBubbleToRender
      currentMessage={item}
      setCurrentMessage={nothing}
      removeCurrentMessage={nothing}
      onLongPressMessage={nothing}
      deleteMessage={async () => false}
      setPrivateNote={nothing}
      resetPrivateNote={nothing}
    />
  </View>
);

const styles = StyleSheet.create({
  /** As much room as the app has between its tabs and its composer. */
  list: { width: 390, height: 697 },
  row: { paddingHorizontal: 12, paddingBottom: 10 },
});
