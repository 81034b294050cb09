import { FlashList } from "@shopify/flash-list";
import { useEffect, useState } from "react";
import { Pressable, StyleSheet, Text, View } from "react-native";
import type { ConversationMessage } from "@/foundation/records/message";
import { loadFonts } from "@/foundation/theme/fonts";
import { ListCell } from "@/foundation/ui/lists/ListCell";
import { BareBubble } from "./BareBubble";

/** Put into the page before it loads: what can be tapped, and what asks the service for its messages. */
const { benchIds, benchHeaders } = globalThis as unknown as {
  benchIds: string[];
  benchHeaders: Record<string, string>;
};

/** As many messages at a time as in the app. */
const FIRST_DRAWING = { initialDrawBatchSize: 6 };

const QUERY = `query ($id: ID, $pageSize: Int) {
  getAllMessagesPaginated(conversationId: $id, lastEvaluatedKey: null, pageSize: $pageSize) {
    messages { id type ... on Text { mediaType mediaValue senderType } }
  }
}`;

async function load(id: string): Promise<ConversationMessage[]> {
  const answer = await fetch("/helpdesk-agent", {
    method: "POST",
    headers: benchHeaders,
    body: JSON.stringify({ query: QUERY, variables: { id, pageSize: 10 } }),
  });
  return (await answer.json()).data.getAllMessagesPaginated.messages.reverse();
}

/**
 * The page that the conversation is measured against: a tap asks for as many messages, and a list draws
 * them with the plainest parts. There is no store, navigation, header or composer.
 */
export function App() {
  const [isReady, setReady] = useState(false);
  const [messages, setMessages] = useState<ConversationMessage[]>();
  useEffect(() => {
    loadFonts().then(() => setReady(true));
  }, []);
  if (!isReady) return null;
  if (!messages) {
    // As in the app, the first tap finds the list's library at work.
    return (
      <View style={styles.list}>
        <FlashList
          data={benchIds}
          renderItem={({ item: id }) => (
            <Pressable testID="conversation-row" onPress={() => load(id).then(setMessages)}>
              <Text>{id}</Text>
            </Pressable>
          )}
          CellRendererComponent={ListCell}
        />
      </View>
    );
  }
  return (
    <View>
      <Pressable role="button" onPress={() => setMessages(undefined)}>
        <Text>Back</Text>
      </Pressable>
      <View role="log" style={styles.list}>
        <FlashList
          inverted
          data={messages}
          keyExtractor={({ id }) => id}
          getItemType={({ type }) => `${type}`}
          renderItem={drawBubble}
          CellRendererComponent={ListCell}
          overrideProps={FIRST_DRAWING}
        />
      </View>
    </View>
  );
}

const drawBubble = ({ item }: { item: ConversationMessage }) => <BareBubble message={item} />;

const styles = StyleSheet.create({
  /** As much room as the app has between its tabs and its composer. */
  list: { width: 390, height: 697 },
});
