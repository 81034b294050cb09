import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { usePushConversation } from "@/customer/conversations/usePushConversation";
import { getBrandIdAndDetails } from "@/foundation/brands/brands";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import { useFormattedConversationData } from "@/foundation/summaries";
import { colors, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { GenericAvatar } from "@/foundation/ui/avatars/GenericAvatar";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Divider } from "@/foundation/ui/Divider";
import { GreenBanner } from "@/foundation/ui/marks/CustomBanner";
import { GetConversationIcon } from "@/foundation/ui/marks/GetConversationIcon";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { Attribute } from "@/foundation/ui/widgets/attributeRows";
import { WidgetContainer, WidgetLinkButton } from "@/foundation/ui/widgets/parts";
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
  const properties = useProperties(id);
  const [isExpanded, setIsExpanded] = useState(false);
  const pushConversation = usePushConversation(creatorData, onClose);
  const open = isOnScreen ? undefined : () => void pushConversation(id);
  return (
    <WidgetContainer>
      <View>
        {open ? (
          <Tappable onPress={open} style={styles.summary}>
            <Summary conversation={conversation} />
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
          {properties ? (
            <Details conversation={conversation} properties={properties} open={open} />
          ) : (
            <ContentLoader />
          )}
        </>
      )}
    </WidgetContainer>
  );
}

type Properties = Record<string, unknown>;

/** The values of the conversation's properties; nothing while they are loading. */
function useProperties(id: string): Properties | undefined {
  const [properties, setProperties] = useState<Properties>();
  useEffect(() => {
    ConversationProperties.getConversationProperties({ id }).then(
      ({ data }) => setProperties(data?.[0] ?? {}),
      () => setProperties({}),
    );
  }, [id]);
  return properties;
}

function Summary({ conversation }: { conversation: ConversationRecord }) {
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
  const creator: CreatorRecord = Object(properties.creator);
  // The list leaves out what chooses the forms and, for a chat, the brand.
  const record = { appClientId: creator.appClientId, ...properties, ...conversation };
  const { assignedTeamName, assignedAgentName, allAttributesWithValues } = useGetDetailsWidgetData(
    record,
    properties,
    creator,
  );
  const brandName = useAppSelector(
    ({ auth, channels }) =>
      getBrandIdAndDetails(record, auth.config, channels).brandDetails?.brandName,
  );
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

const LONGEST_NAME = 10;

const styles = StyleSheet.create({
  summary: { gap: spacing.xs, padding: spacing.md, paddingBottom: 0 },
  line: { flexDirection: "row", alignItems: "center", gap: spacing.sm },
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
