/*
 * Lists a customer's conversations a page at a time and offers to merge the open ones. A page
 * comes from fetchConversationsOf through loadPage as one item, which holds both the cards to show
 * and the ids that decide whether merging is offered. Live events and a return to this screen
 * reload the pages, so the list follows what has changed elsewhere. MergeModal is mounted while
 * isMerging is set, so opening it again starts with fresh state.
 */
import { useIsFocused } from "@react-navigation/native";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useStore } from "react-redux";
import { STATUS_TYPE_OPEN_VALUE } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { colors, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { usePagedLoad } from "@/foundation/ui/lists/usePagedLoad";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { PagedCards } from "@/foundation/ui/widgets/PagedCards";
import { WidgetHeading } from "@/foundation/ui/widgets/parts";
import {
  type CustomerConversationsPage,
  fetchConversationsOf,
} from "@/services/models/inboxConversation";
import { isMergingHere } from "@/store/conversations/merging";
import { useLiveEvents } from "@/store/live/liveEvents";
import type { RootState } from "@/store/store";
import { ConvoWidgetCard } from "./ConvoWidgetCard";
import { mergeIconXml } from "./icons";
import { MergeModal } from "./MergeModal";

interface ConversationsWidgetProps {
  creator?: CreatorRecord;
  /** The conversation on screen. */
  conversationDetails?: Partial<ConversationRecord>;
  /** Closes the sheet around the widget before a conversation opens. */
  onClose?: () => void;
}

/** All conversations of a customer, and the way to make one of those that are open. */
export function ConversationsWidget({
  creator = {},
  conversationDetails = {},
  onClose,
}: ConversationsWidgetProps) {
  // An empty creator.id counts as missing, because of ||, and the conversation's cookieId takes
  // its place. With neither, the loader gives an empty list and no request goes out.
  const customerId = creator.id || conversationDetails.cookieId;
  // The answer to a page is its only item: it holds more than conversations.
  const pages = usePagedLoad<CustomerConversationsPage>((page) =>
    customerId ? loadPage({ id: customerId, type: creator.type }, page) : [],
  );
  const [isMerging, setIsMerging] = useState(false);
  const { allConversationId, conversation } = pages.data[0] ?? {};
  const openIds = allConversationId ?? [];
  // Reloads when a changed conversation is among the open ids or the cards shown, unless this app
  // is merging it. With open ids a and b and cards a and c, a change to c reloads and one to z
  // does not.
  const reloadFor = (changed: string[]) => {
    const known = [...openIds, ...(conversation ?? []).map(({ id }) => id)];
    if (known.some((id) => changed.includes(id) && !isMergingHere(id))) pages.reload();
  };
  useLiveEvents({
    CONVERSATIONS_MERGED: ({ mergeableConversationIds = [] }) =>
      reloadFor(mergeableConversationIds),
    conversation_status_updated: ({ id }) => reloadFor([id]),
    CONVERSATION_SNOOZE_EVENT: ({ conversationId }) => reloadFor([conversationId]),
  });
  const { getState } = useStore<RootState>();
  const isFocused = useIsFocused();
  useOnChange(isFocused, () => {
    // Back from another one: it may be closed by now, and must not be merged any more.
    const { id } = getState().conversations.selectedConversationData ?? {};
    if (isFocused && id !== conversationDetails.id) pages.reload();
  });
  const canMerge = conversationDetails.status === STATUS_TYPE_OPEN_VALUE && openIds.length > 1;
  return (
    <View testID="conversations-widget">
      <View style={styles.header}>
        <WidgetHeading value="Conversations" />
        {canMerge && (
          <Tappable
            hitSlop={(touchTarget - BUTTON_HEIGHT) / 2}
            onPress={() => setIsMerging(true)}
            style={styles.merge}
          >
            <SvgIcon xml={mergeIconXml} size={14} />
            <Text size={10} weight={600} color={colors.icon} allowFontScaling={false}>
              Merge Conversations
            </Text>
          </Tappable>
        )}
      </View>
      <PagedCards pages={pages}>
        {conversation?.map((one) => (
          <ConvoWidgetCard
            key={one.id}
            conversation={one}
            creatorData={creator}
            isOnScreen={one.id === conversationDetails.id}
            onClose={onClose}
          />
        ))}
      </PagedCards>
      {isMerging && (
        <MergeModal
          isModalOpen
          openConversationIds={openIds}
          conversationDetails={conversationDetails}
          onClose={() => setIsMerging(false)}
        />
      )}
    </View>
  );
}

/**
 * The service is given one less than the list's page number: page 3 here asks for 2. An empty
 * answer becomes an item without fields, for which the component has fallbacks. The second promise
 * waits for the first and turns its failure into an empty data list instead of rejecting.
 */
function loadPage(customer: CreatorRecord, page: number) {
  const answer = fetchConversationsOf(customer, page - 1, 2, "ALL").then((found) => ({
    data: [found ?? {}],
    count: found?.conversationCount ?? 0,
  }));
  // A page that cannot be loaded has no cards.
  return [
    answer,
    answer.then(
      () => ({}),
      () => ({ data: [] }),
    ),
  ];
}

/**
 * Also sets how far the touch area reaches: with a touchTarget of 44, say, hitSlop is (44 - 28) /
 * 2 = 8 on each side. It must stand above styles, which reads it as the module loads.
 */
const BUTTON_HEIGHT = 28;

const styles = StyleSheet.create({
  header: { flexDirection: "row", justifyContent: "space-between" },
  merge: {
    height: BUTTON_HEIGHT,
    // The heading's line stands in its middle.
    marginTop: -4,
    marginBottom: spacing.sm,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    borderWidth: 0.8,
    borderColor: colors.icon,
    borderRadius: 6,
  },
});
