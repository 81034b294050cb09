/*
 * Draws one chat item through WhichBubbleToRender inside the app's store, so a test gets its
 * bubble without a list. The callbacks do nothing, and deleteMessage answers false, as if nothing
 * had been deleted.
 */
import { Provider } from "react-redux";
import type { ChatItem } from "@/foundation/records/message";
import { store } from "@/store/store";
import { WhichBubbleToRender } from "@/timeline/rows/WhichBubbleToRender";

const unused = () => {};

/** The bubble of an item, without a list around it. */
export function LoneBubble({ item }: { item: ChatItem }) {
  return (
    <Provider store={store}>
      <WhichBubbleToRender
        currentMessage={item}
        setCurrentMessage={unused}
        removeCurrentMessage={unused}
        onLongPressMessage={unused}
        deleteMessage={async () => false}
      />
    </Provider>
  );
}
