/*
 * The stack inside the Search tab; it names no initial route, so it opens on the first screen
 * listed, ConversationSearch, from which CustomerSearch can be reached.
 */
import type { SearchRoutes } from "@/foundation/navigation/routes";
import { ConversationSearch } from "@/inbox/search/ConversationSearch";
import { CustomerSearch } from "@/inbox/search/CustomerSearch";
import { createHomeStack } from "./homeStack";

const Stack = createHomeStack<SearchRoutes>();

export function SearchStack() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="ConversationSearch" component={ConversationSearch} />
      <Stack.Screen name="CustomerSearch" getComponent={() => CustomerSearch} />
    </Stack.Navigator>
  );
}
