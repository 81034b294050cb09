/*
 * Shows one conversation as a card: a summary that opens it when pressed, and a details part that
 * can be unfolded. The card asks for the conversation's properties itself and hands them to
 * Details once it is unfolded. A single open callback, absent for the conversation on screen,
 * decides both whether the summary can be pressed and whether Details offers its link. Whether
 * this card is busy opening comes from openingConversation, which is shared outside the component.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import {
  openingConversation,
  usePushConversation,
} from "@/customer/conversations/usePushConversation";
import { getBrandIdAndDetails } from "@/foundation/brands/brands";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { useFormattedConversationData } from "@/foundation/summaries";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { GenericAvatar } from "@/foundation/ui/avatars/GenericAvatar";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Divider } from "@/foundation/ui/Divider";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useFirstLoad } from "@/foundation/ui/lists/useFirstLoad";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { GreenBanner } from "@/foundation/ui/marks/CustomBanner";
import { GetConversationIcon } from "@/foundation/ui/marks/GetConversationIcon";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { Attribute } from "@/foundation/ui/widgets/attributeRows";
import { LoadFailure, WidgetContainer, WidgetLinkButton } from "@/foundation/ui/widgets/parts";
import { ContentLoader } from "@/foundation/ui/widgets/placeholders";
import { ConversationProperties } from "@/services/models/conversationProperties";
import { useAppSelector } from "@/store/hooks";
import { getPropertyVal, inWords } from "../../forms/formAttributes";
import { useGetDetailsWidgetData } from "../../forms/useGetDetailsWidgetData";
import { calendarIconXml, detailsIconXml } from "./icons";

interface ConvoWidgetCardProps {
  conversation: ConversationRecord;
  creatorData: CreatorRecord;
  /** It is open already, and cannot be opened from here. */
  isOnScreen?: boolean;
  onClose?: () => void;
}

/** A conversation in short, with its details on request. */
export function ConvoWidgetCard({
  conversation,
  creatorData,
  isOnScreen = false,
  onClose,
}: ConvoWidgetCardProps) {
  const { id } = conversation;
  // Kept in the card and not in Details, which is unmounted on folding, so the loaded values
  // outlast it. An empty answer becomes {}, which is truthy: Details then still appears, with the
  // conversation's own fields, where undefined would leave the unfolded part blank.
  const properties = useFirstLoad(async (): Promise<Properties> => {
    const { data } = await ConversationProperties.getConversationProperties({ id });
    return data?.[0] ?? {};
  });
  const [isExpanded, setIsExpanded] = useState(false);
  const pushConversation = usePushConversation(creatorData, onClose);
  // Reduced to a boolean for this id, so that of several cards the one being opened shows the
  // spinner.
  const isOpening = useObservable(openingConversation, (opening) => opening?.id === id);
  const open = isOnScreen ? undefined : () => void pushConversation(id);
  // The toggle is a sibling of the summary, laid over its lower right corner, and not its child: a
  // press on it unfolds the card without opening the conversation. It has to come after the
  // summary to lie on top.
  return (
    <WidgetContainer>
      <View>
        {open ? (
          <Tappable onPress={open} aria-busy={isOpening} style={styles.summary}>
            <Summary conversation={conversation} isOpening={isOpening} />
          </Tappable>
        ) : (
          <View style={styles.summary}>
            <Summary conversation={conversation} />
          </View>
        )}
        <Tappable
          aria-expanded={isExpanded}
          onPress={() => setIsExpanded(!isExpanded)}
          style={styles.toggleArea}
        >
          <View style={styles.toggle}>
            <Text size={11}>{isExpanded ? "View Less" : "Show Details"}</Text>
            <AppIcon name={isExpanded ? "chevron-up" : "chevron-down"} size={12} />
          </View>
        </Tappable>
      </View>
      {isExpanded && (
        <>
          <Divider />
          {properties.isLoading && <ContentLoader />}
          {properties.hasFailed && (
            <View style={styles.failure}>
              <LoadFailure />
            </View>
          )}
          {properties.result && (
            <Details conversation={conversation} properties={properties.result} open={open} />
          )}
        </>
      )}
    </WidgetContainer>
  );
}

/** The values of a conversation's properties. */
type Properties = Record<string, unknown>;

interface SummaryProps {
  conversation: ConversationRecord;
  isOpening?: boolean;
}

/**
 * Returns a fragment, so its lines become direct children of the Tappable or View around it and
 * get their gap from styles.summary.
 */
function Summary({ conversation, isOpening = false }: SummaryProps) {
  const { parsedTime, status, statusIcon, isRecent, lastMessage, assignee, assigneeImage } =
    useFormattedConversationData(conversation);
  return (
    <>
      <View style={styles.line}>
        <SvgIcon xml={calendarIconXml} size={20} />
        <Text size={11} weight={600}>
          {parsedTime}
        </Text>
        {statusIcon && <SvgIcon xml={statusIcon} size={18} />}
        <Text size={11}>{status}</Text>
        {isRecent && <GreenBanner text="Recent" />}
        {isOpening && <Spinner size="small" style={styles.busy} />}
      </View>
      <Text size="xs" weight={600} numberOfLines={1}>
        {lastMessage}
      </Text>
      <View style={[styles.line, styles.lastLine]}>
        <GenericAvatar assigneeImage={assigneeImage} assigneeName={assignee} size={6} />
        <Text size="xs">
          {`${assignee.slice(0, LONGEST_NAME)} ${assignee.length > LONGEST_NAME ? "..." : ""}`}
        </Text>
        <GetConversationIcon conversationType={conversation.type} size={18} color="#5c5f62" />
      </View>
    </>
  );
}

interface DetailsProps {
  conversation: ConversationRecord;
  properties: Properties;
  open?: () => void;
}

function Details({ conversation, properties, open }: DetailsProps) {
  // Object() turns a missing or null creator into {}, so the reads below give undefined instead of
  // throwing.
  const creator: CreatorRecord = Object(properties.creator);
  // The list leaves out what chooses the forms and, for a chat, the brand.
  const record = { appClientId: creator.appClientId, ...properties, ...conversation };
  // In record the later spreads win: a status in both properties and conversation comes from
  // conversation, and the creator's appClientId stays just where neither of them has that key.
  const { assignedTeamName, assignedAgentName, allAttributesWithValues } = useGetDetailsWidgetData(
    record,
    properties,
    creator,
  );
  // Picks the name inside the selector, so what it gives back is a plain value and not the details
  // object. A missing or empty name is shown as a dash below.
  const brandName = useAppSelector(
    ({ auth, channels }) =>
      getBrandIdAndDetails(record, auth.config, channels).brandDetails?.brandName,
  );
  // Rows are keyed by propertyName, which therefore has to be unique among the attributes; it also
  // serves as the label where displayName is null or undefined.
  return (
    <View style={styles.details}>
      <View style={styles.detailsHeader}>
        <SvgIcon xml={detailsIconXml} size={20} />
        <Text size={11} weight={600} style={styles.fill}>
          DETAILS
        </Text>
        {open && <WidgetLinkButton text="View full thread" onPress={open} />}
      </View>
      <Attribute keyName="Team" keyValue={assignedTeamName} />
      <Attribute keyName="Assignee" keyValue={assignedAgentName} />
      <Attribute keyName="Brand" keyValue={brandName || "-"} />
      {allAttributesWithValues.map((attribute) => (
        <Attribute
          key={attribute.propertyName}
          keyName={`${attribute.displayName ?? attribute.propertyName} `}
          keyValue={inWords(
            // The service keeps a topic by its id, with the name beside it.
            attribute.name === "scenarioId"
              ? properties.scenarioName
              : getPropertyVal(attribute, properties, creator),
          )}
        />
      ))}
    </View>
  );
}

/**
 * A name of 11 letters, "Christopher", is cut to "Christophe ...", while "Anna" stays whole and
 * gets a trailing space.
 */
const LONGEST_NAME = 10;

/**
 * toggleArea and lastLine both take their height from touchTarget, and summary has no bottom
 * padding, so the toggle lines up with the assignee's line. Changing one of the three moves them
 * apart.
 */
const styles = StyleSheet.create({
  summary: { gap: spacing.xs, padding: spacing.md, paddingBottom: 0 },
  line: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
  // It comes and goes without moving the others.
  busy: { position: "absolute", right: 0 },
  lastLine: { minHeight: touchTarget },
  toggleArea: {
    position: "absolute",
    right: 0,
    bottom: 0,
    height: touchTarget,
    justifyContent: "center",
    paddingHorizontal: spacing.md,
  },
  toggle: {
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.xs,
    paddingHorizontal: spacing.sm,
    paddingVertical: spacing.xs,
    borderWidth: 1,
    borderColor: "#E7E8E9",
    borderRadius: radii.sm,
    backgroundColor: colors.background,
  },
  failure: { paddingHorizontal: spacing.md },
  details: { paddingBottom: spacing.sm },
  detailsHeader: {
    minHeight: touchTarget,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    paddingHorizontal: spacing.md,
  },
  fill: { flex: 1 },
});
