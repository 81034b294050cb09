import { TYPE_USER } from "@/foundation/constants";
import type { ConversationRecord, CreatorRecord } from "@/foundation/records/conversation";
import type { PropertyDefinition } from "@/foundation/records/workspace";
import { isSameValue } from "@/foundation/takeNewer";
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

/** Whether the last load of it has failed: what a colleague has made of it would be written over unseen. */
export const isLatestUnknown = (state: RootState, { kind, id = "" }: AttributeOwner): boolean =>
  Boolean(
    (kind === "conversation" ? state.conversationAttributes : state.creatorProperties)[id]?.error,
  );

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

interface Property {
  name: string;
  value: unknown;
}

function write({ kind, id = "" }: AttributeOwner, property: Property, state: RootState) {
  if (kind === "conversation")
    return ConversationProperties.updateConversationProperties({ id, properties: [property] });
  if (kind === "customer") {
    const { clientId: appClientId } = agentOf(state);
    return SourcePerson.updateProperty({ id, property, appClientId });
  }
  return Cookie.updateProperty({ id, property });
}

/** Stores a value, and then shows it everywhere. Fails where the service does not take it. */
export const saveAttribute =
  (owner: AttributeOwner, property: Property): Thunk<Promise<void>> =>
  async (dispatch, getState) => {
    const { kind, id } = owner;
    const { name, value } = property;
    if (!id) throw new Error(`There is no ${kind} to keep ${name}`);
    try {
      await write(owner, property, getState());
    } catch (failure) {
      // Perhaps only the answer got lost.
      if (!isSameValue(await dispatch(loadValue(owner, name)), value)) throw failure;
    }
    if (kind === "conversation") {
      dispatch(updateConversationProperty({ id, name, value }));
      // The store lets no change make the first value of a conversation.
      const entry = getState().conversationAttributes[id];
      if (entry && !entry.attributes) await dispatch(fetchCurrentConversationProperties({ id }));
      return;
    }
    dispatch(updateCreatorProperty({ creatorId: id, name, value }));
    // Open conversations and the inbox take it as if a colleague had told of it.
    if (IN_CONVERSATIONS.includes(name)) {
      const eventData = { id, properties: { [name]: value } };
      dispatch(relayEvent({ eventType: "UPDATE_LEAD", eventData }));
    }
  };
