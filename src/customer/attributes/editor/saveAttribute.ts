import { TYPE_USER } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import type { PropertyDefinition } from "@/foundation/records/workspace";
import { ConversationProperties } from "@/services/models/conversationProperties";
import { Cookie } from "@/services/models/cookie";
import { SourcePerson } from "@/services/models/sourcePerson";
import { relayEvent } from "@/store/live/liveEvents";
import { customerIdOf } from "@/store/properties/creator";
import {
  fetchCurrentConversationProperties,
  getCreatorProperties,
  updateConversationProperty,
  updateCreatorProperty,
} from "@/store/properties/propertyCaches";
import { agentOf } from "@/store/session/agent";
import type { RootState, Thunk } from "@/store/store";

/** Whose attribute it is. */
export interface AttributeOwner {
  kind: "conversation" | "customer" | "visitor";
  id?: string;
  /** The customer's or visitor's. */
  type?: string;
}

/** The attribute's group alone decides, wherever the editor has been opened. */
export function ownerOf(
  { groupName }: Pick<PropertyDefinition, "groupName">,
  conversation: Partial<ConversationRecord> = {},
  creator: Partial<CreatorRecord> | undefined = conversation.creator,
): AttributeOwner {
  if (groupName === "Conversation Data") return { kind: "conversation", id: conversation.id };
  // A visitor may have no record yet, or one without an id.
  const id = customerIdOf(conversation) || creator?.id;
  const type = creator?.type;
  return { kind: type === TYPE_USER ? "customer" : "visitor", id, type };
}

/** The value as it is known by now: another save may have ended since a row was tapped. */
export function storedValue(state: RootState, { kind, id = "" }: AttributeOwner, name: string) {
  const values =
    kind === "conversation"
      ? state.conversationAttributes[id]?.attributes
      : state.creatorProperties[id]?.data;
  return values?.[name];
}

/** Nobody tells of a colleague's changes: what is added to a value must be added to the latest. */
export const loadValue =
  (owner: AttributeOwner, name: string): Thunk<Promise<unknown>> =>
  async (dispatch, getState) => {
    const { kind, id = "", type } = owner;
    if (kind === "conversation")
      await dispatch(fetchCurrentConversationProperties({ id })).unwrap();
    else await dispatch(getCreatorProperties({ id, type })).unwrap();
    return storedValue(getState(), owner, name);
  };

/** What conversations repeat of their customer: the composer addresses a mail by it. */
const IN_CONVERSATIONS = ["email", "phone", "firstName", "lastName"];

/** Stores a value, and then shows it everywhere. Fails where the service does not take it. */
export const saveAttribute =
  (
    { kind, id }: AttributeOwner,
    property: { name: string; value: unknown },
  ): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    if (!id) throw new Error(`There is no ${kind} to keep ${property.name}`);
    const { name, value } = property;
    if (kind === "conversation") {
      await ConversationProperties.updateConversationProperties({ id, properties: [property] });
      dispatch(updateConversationProperty({ id, name, value }));
      // The store lets no change make the first value of a conversation.
      const entry = getState().conversationAttributes[id];
      if (entry && !entry.attributes) await dispatch(fetchCurrentConversationProperties({ id }));
      return;
    }
    if (kind === "customer") {
      const { clientId: appClientId } = agentOf(getState());
      await SourcePerson.updateProperty({ id, property, appClientId });
    } else await Cookie.updateProperty({ id, property });
    dispatch(updateCreatorProperty({ creatorId: id, name, value }));
    // Open conversations and the inbox take it as if a colleague had told of it.
    if (IN_CONVERSATIONS.includes(name)) {
      const eventData = { id, properties: { [name]: value } };
      dispatch(relayEvent({ eventType: "UPDATE_LEAD", eventData }));
    }
  };
