/*
 * Checks and applies agents' edits to conversations in the workspace of the call. Most resolvers
 * validate their arguments first, then hand change the fields to set and, where the timeline
 * should show something, an activity pair. Bad values throw before anything is written by the
 * single-conversation edits. Order details and the unread count bypass change and are written
 * directly, and some resolvers also emit an event naming the conversations concerned.
 */
import { Problem, Refusal } from "../answers.ts";
import type { Body, Call } from "../rows.ts";
import { change, conversationOf, merge } from "../timeline.ts";
import type { Subject } from "./subject.ts";

/**
 * Builds an argument type in which every given name holds a string: Text<"id" | "tag"> is { id:
 * string; tag: string }. It exists for the compiler only, so arguments the schema leaves nullable
 * are not checked by it at run time.
 */
type Text<Name extends string> = Record<Name, string>;
interface Merge {
  masterConversationId: string;
  mergeableConversationIds: string[];
}

/**
 * The format getter of Intl.DateTimeFormat returns a function already bound to its formatter,
 * which is why it can be taken out and called alone. No timeZone is given, so times appear in the
 * zone of the machine running this.
 */
const { format: formatTime } = new Intl.DateTimeFormat("en-US", {
  dateStyle: "medium",
  timeStyle: "short",
});
const activity = (activityType: string, activityValue: string) => ({ activityType, activityValue });

/**
 * Matches exactly, case included: "open" fails against OPEN and CLOSED. A missing value fails too,
 * since undefined is in none of the lists. Call it before the first write or event.
 */
function oneOf(value: string, allowed: string[]): void {
  if (!allowed.includes(value)) throw new Problem(`"${value}" is none of ${allowed.join(", ")}`);
}

/**
 * Throws a Refusal, not a Problem, so the client gets an unknown tag as an ordinary GraphQL error
 * instead of having the whole request fail in answerQuery.
 */
function tagNamed(workspace: Call["workspace"], id: string) {
  const tag = workspace.tags.find(({ tagId }) => tagId === id);
  if (!tag) throw new Refusal(`There is no tag ${id}`);
  return tag;
}

/**
 * Returns the full list of tag ids, whether or not the tag was new. The label is looked up first,
 * so an unknown tag is refused before the conversation is touched.
 */
function addTag(call: Call, id: string, tagId: string): string[] {
  const { label } = tagNamed(call.workspace, tagId);
  const { tags = [] } = conversationOf(call.workspace, id);
  // Adding a tag twice must not duplicate it or put a second entry in the timeline, so this leaves
  // before change is called.
  if (tags.includes(tagId)) return tags;
  // Builds a new array instead of pushing, so the conversation's current list stays as it was
  // until change receives the new one.
  const all = [...tags, tagId];
  change(call, id, { tags: all }, activity("tag", `added the tag: ${label}`));
  return all;
}

function mergedFrom({ workspace }: Call, args: Merge) {
  const { masterConversationId, mergeableConversationIds } = args;
  return {
    master: conversationOf(workspace, masterConversationId),
    others: mergeableConversationIds.map((id) => conversationOf(workspace, id)),
  };
}

/** What agents change about a conversation. Each change stands in its timeline. */
export const conversationChanges: Subject = {
  typeDefs: `
    extend type Mutation {
      updateConversationStatus(
        id: ID
        operatorId: ID
        status: String
        askForRating: Boolean
      ): ChangedConversation
      updateConversationArchiveStatus(
        conversationIds: [ID]
        operatorId: ID
        status: String
      ): [ArchivedConversation!]
      updateConversationPriority(id: ID, operatorId: ID, priority: String): ChangedConversation
      updateConversationAssignee(addAssignee: AssigneeInput!): ChangedConversation
      updateConversationMessage(
        id: ID
        time: Float
        text: String
        lastMessageSenderId: ID
        lastMessageSenderType: String
      ): ChangedConversation
      updateConversationFirstResponseTime(id: ID!, time: Float!): Conversation
      updateConversationScenario(id: ID!, scenarioId: ID, scenarioName: String): Conversation
      updateOrderInConversation(conversationId: ID!, orderData: String): LinkedOrder
      updateConversationProperty(
        conversationId: ID!
        key: String
        value: String
      ): ChangedConversation
      updateSubject(id: ID!, subject: String!): Conversation
      updateConversationRating(id: ID!, rating: Int!): ChangedConversation
      triggerHTTPTargets(conversationId: ID!, httpTargets: [String]): JSON
      updateTags(id: ID!, tag: String!, operatorId: String): AddedTag
      bulkAddTags(conversationIds: [ID], tags: [String]): JSON
      removeTagFromConversation(id: ID!, tagId: String!, operatorId: String): TagsLeft
      deleteTenantTag(id: ID, tagId: String!, operatorId: String): ChangedTag
      updateTenantTag(
        tagId: String!
        name: String
        conversationId: String
        operatorId: String
      ): ChangedTag
      checkForMergeConversations(
        masterConversationId: ID!
        mergeableConversationIds: [ID]!
        type: String
      ): MergeCheck
      mergeConversations(
        masterConversationId: ID!
        mergeableConversationIds: [ID]!
        operatorId: ID
      ): ChangedConversation
      updateSnooze(conversationId: ID!, snoozedTill: String, snoozedBy: String): ChangedConversation
      removeSnooze(conversationId: ID!, unsnoozedBy: String): ChangedConversation
      updateConversationUserUnReadMessagesCount(
        id: ID
        time: Float
        senderType: String
        type: String
        clearUnread: Boolean
        markAsUnread: Boolean
      ): ChangedConversation
    }
    type ChangedConversation { id: ID! }
    type ArchivedConversation { id: ID! isArchived: Boolean! }
    type LinkedOrder { orderData: String }
    type AddedTag { tags: [String!]! newTag: TagName }
    type TagName { tagId: String! label: String }
    type TagsLeft { tags: [String!]! }
    type ChangedTag { tagId: String! }
    type MergeCheck { id: ID error: Boolean message: String email: [String!] }
    input AssigneeInput {
      id: ID!
      createdAt: Float
      assignee: String!
      subject: String
      lastMessageText: String
      type: String
      status: String
      operatorId: String
      operatorName: String
      cookieId: String
      ordersCount: String
      ltv: String
      firstSeen: Float
      creatorId: String
      creatorType: String
      previousAssignee: String
    }
  `,
  resolvers: {
    Mutation: {
      // An explicit OPEN or CLOSED also ends a snooze, hence the cleared snoozedTill. SNOOZED is
      // not accepted here because it needs an end time, which updateSnooze supplies.
      updateConversationStatus(_, { id, status }: Text<"id" | "status">, call) {
        oneOf(status, ["OPEN", "CLOSED"]);
        return change(call, id, { status, snoozedTill: "" }, activity("status", status));
      },
      updateConversationArchiveStatus(
        _,
        { conversationIds, status }: { conversationIds: string[]; status: string },
        call,
      ) {
        oneOf(status, ["archive", "unarchive"]);
        // The check above leaves two possible values, so false can only mean "unarchive".
        const isArchived = status === "archive";
        // One event covers the whole list and goes out before the conversations are changed one by
        // one below.
        call.emit("CONVERSATIONS_ARCHIVED_UPDATE", { conversationIds, status });
        return conversationIds.map((id) =>
          change(call, id, { isArchived }, activity("archive", status)),
        );
      },
      updateConversationPriority(_, { id, priority }: Text<"id" | "priority">, call) {
        oneOf(priority, ["LOW", "HIGH"]);
        return change(call, id, { priority }, activity("priority", priority));
      },
      updateConversationAssignee(
        _,
        { addAssignee: { id, assignee } }: { addAssignee: Text<"id" | "assignee"> },
        call,
      ) {
        const { users, teams } = call.workspace;
        // An assignee may be a user, named by its key in users, a team, named by its teamId, or
        // the literal "unassigned".
        oneOf(assignee, [
          ...Object.keys(users),
          ...teams.map(({ teamId }) => teamId),
          "unassigned",
        ]);
        return change(call, id, { assignee }, activity("assignment", assignee));
      },
      // Passes no activity to change, unlike the status, priority and assignee edits; the
      // scenario, subject and property edits below do the same.
      updateConversationFirstResponseTime: (_, { id, time }: { id: string; time: number }, call) =>
        change(call, id, { firstResponseTime: time }),
      // The rest object holds what remains after id, and GraphQL rejects undeclared arguments, so
      // only scenarioId and scenarioName can reach change. One that the query omits is absent from
      // the object.
      updateConversationScenario: (
        _,
        { id, ...topic }: Text<"id" | "scenarioId" | "scenarioName">,
        call,
      ) => change(call, id, topic),
      updateSubject: (_, { id, subject }: Text<"id" | "subject">, call) =>
        change(call, id, { subject }),
      // The key argument picks the field: key "city" with value "Rome" hands change { city: "Rome"
      // }.
      updateConversationProperty: (
        _,
        { conversationId, key, value }: Text<"conversationId" | "key" | "value">,
        call,
      ) => change(call, conversationId, { [key]: value }),

      updateOrderInConversation(
        _,
        { conversationId, orderData }: Text<"conversationId" | "orderData">,
        { workspace },
      ) {
        conversationOf(workspace, conversationId);
        // Order data lives in a map beside the conversations, keyed by conversation id. A first
        // write starts from an empty object, which joins the map only through the set below.
        const details = workspace.details.get(conversationId) ?? {};
        // updateFields says what to do with the rest and is split off so that it is not stored as
        // part of the order.
        const { updateFields, ...order } = JSON.parse(orderData);
        // "products" replaces just the product list and keeps the order; "deleteOrder" clears the
        // order and keeps the products; any other value stores the remaining object as the order.
        if (updateFields === "products") details.products = order.selectedItems.items;
        else details.order = updateFields === "deleteOrder" ? undefined : order;
        workspace.details.set(conversationId, details);
        return { orderData };
      },
      // Answers true once each id is found among the workspace's targets. The first unknown id
      // throws, and an empty list passes.
      triggerHTTPTargets(_, { httpTargets }: { httpTargets: string[] }, { workspace }) {
        const known = workspace.httpTargets.map(({ id }) => id);
        for (const id of httpTargets) oneOf(id, known);
        return true;
      },

      // addTag has to run first: its list becomes the answer, and it refuses an unknown tag.
      // newTag is filled even when the conversation already had the tag.
      updateTags(_, { id, tag }: Text<"id" | "tag">, call) {
        return { tags: addTag(call, id, tag), newTag: tagNamed(call.workspace, tag) };
      },
      bulkAddTags(_, args: { conversationIds: string[]; tags: string[] }, call) {
        // Two conversations and three tags make six addTag calls; pairs that already exist change
        // nothing. The event below follows once, after the last pair.
        for (const id of args.conversationIds) for (const tag of args.tags) addTag(call, id, tag);
        call.emit("CONVERSATION_BULK_TAGS_UPDATE", args);
        return true;
      },
      // TagsLeft reads its tags from whatever change returns, so that result has to carry the
      // updated list.
      removeTagFromConversation(_, { id, tagId }: Text<"id" | "tagId">, call) {
        const { label } = tagNamed(call.workspace, tagId);
        const { tags = [] } = conversationOf(call.workspace, id);
        const left = tags.filter((one) => one !== tagId);
        return change(call, id, { tags: left }, activity("tag", `removed the tag: ${label}`));
      },

      checkForMergeConversations(_, args: Merge, call) {
        const { master, others } = mergedFrom(call, args);
        // A creator without an email counts as unknown, not as different: the blank is filtered
        // out below. Two conversations sharing one email plus a third with none leave a single
        // entry, so error is false; a second distinct email makes it true.
        const addresses = [master, ...others].map(({ creator }) => creator?.email ?? "");
        const email = [...new Set(addresses.filter(Boolean))];
        return { id: master.id, error: email.length > 1, message: "", email };
      },
      // Does not consult checkForMergeConversations, so differing emails do not stop it. The merge
      // comes before the event, and the closing change, with no fields and no activity, supplies
      // the master conversation's answer.
      mergeConversations(_, args: Merge, call) {
        const { masterConversationId: id, mergeableConversationIds } = args;
        merge(call.workspace, id, mergeableConversationIds);
        call.emit("CONVERSATIONS_MERGED", { mergeableConversationIds });
        return change(call, id, {});
      },

      updateSnooze(_, args: Text<"conversationId" | "snoozedTill">, call) {
        const { conversationId, snoozedTill } = args;
        // "0" stands for a snooze without an end time. Anything else must be exactly what toJSON
        // prints: a date without a time parses but comes back longer, so it is rejected.
        // Unparsable text gives null from toJSON, so it too ends in this Problem.
        if (snoozedTill !== "0" && new Date(snoozedTill).toJSON() !== snoozedTill) {
          throw new Problem(`Nobody can snooze till "${snoozedTill}"`);
        }
        // "0" must be handled before formatting, because new Date("0") would parse as a real date
        // and show up in the timeline.
        const end =
          snoozedTill === "0" ? "the customer replies" : formatTime(new Date(snoozedTill));
        const snoozed = activity("snoozed-conversation", `snoozed this conversation until ${end}`);
        // SNOOZED and snoozedTill are set together; removeSnooze and updateConversationStatus
        // reset both, so keep the pair in step.
        return change(call, conversationId, { status: "SNOOZED", snoozedTill }, snoozed);
      },
      removeSnooze: (_, { conversationId }: Text<"conversationId">, call) =>
        change(
          call,
          conversationId,
          { status: "OPEN", snoozedTill: "" },
          activity("snoozed-conversation", "ended the snooze"),
        ),

      updateConversationUserUnReadMessagesCount(_, args: Body & { id: string }, call) {
        const { id, clearUnread, markAsUnread } = args;
        const conversation = conversationOf(call.workspace, id);
        // Equal flags say nothing about which way to go, so both true, both false or both absent
        // are rejected.
        if (clearUnread === markAsUnread) throw new Problem("Read or unread?");
        // Works as a flag more than a count: marking as unread gives 1, however many messages
        // there are.
        const agentUnReadMessagesCount = markAsUnread ? 1 : 0;
        // Set on the conversation directly, without change, so no activity is passed along for
        // reading or unreading.
        conversation.agentUnReadMessagesCount = agentUnReadMessagesCount;
        call.emit("AGENT_UNREAD_MESSAGES_COUNT_CONVERSATION", { id, agentUnReadMessagesCount });
        return conversation;
      },
    },
  },
};
