import type { SearchRoutes } from "@/foundation/navigation/routes";
import { createHomeStack } from "./homeStack";
import { Placeholder, PlaceholderModal } from "./Placeholder";

const Stack = createHomeStack<SearchRoutes>();

export function SearchStack() {
  return (
    <Stack.Navigator screenOptions={{ headerShown: false }}>
      <Stack.Screen name="ConversationSearch" component={Placeholder} />
      <Stack.Screen name="CustomerSearch" component={PlaceholderModal} />
    </Stack.Navigator>
  );
}
