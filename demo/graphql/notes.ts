/*
 * Keeps the notes that agents write about a customer, held in an array on the customer's own
 * record. Creating starts from the person's id, whereas updating and deleting know only the note's
 * id and find its customer through ownerOf. Notes leave through entryOf, which copies them and
 * adds what the timeline types need.
 */
import { randomUUID } from "node:crypto";
import { Problem, Refusal } from "../answers.ts";
import type { Note } from "../data/customers.ts";
import type { Workspace } from "../data/workspace.ts";
import { clientOf } from "../sessions.ts";
import { customerOf } from "./people.ts";
import type { Subject } from "./subject.ts";

/** The notes of a customer, part of what the service calls their timeline. */
export const notes: Subject = {
  typeDefs: `
    extend type Query {
      timelinesByUID(uid: ID!, createdAt: Float!, direction: Int!): [TimelineData!]
      timelinesByCookie(id: ID!, createdAt: Float!, direction: Int!): [TimelineData!]
      eventsBySessionId(
        sessionId: ID!, createdAt: Float!, direction: Int!, upperTimeBound: Float!
        appClientId: String!
      ): [TimelineData!]
      reminders(updatedAt: Float!): [Reminder!]
      reminder(id: ID!): Reminder
      conversationsByPersonId(
        personId: ID!, createdAt: Float!, direction: Int!
      ): [Conversation!]
      getNotesByPerson(id: ID!, velmarionAppId: ID!): [Note!]!
    }
    extend type Mutation {
      createNote(note: NoteInput): TimelineEntry
      updateNote(note: NoteInput): TimelineEntry
      deleteNote(id: ID!): Int
      toggleReminder(id: ID!, value: Boolean!): JSON
    }
    input NoteInput {
      id: ID, text: String, date: Float, time: Float, personId: ID, operatorId: ID
      velmarionAppId: ID, noteType: String, subject: String
    }
    type TimelineData { data: String }
    interface TimelineEntry {
      id: ID!, appClientId: ID, updatedAt: Float, createdAt: Float, type: String
    }
    type Session implements TimelineEntry {
      id: ID!, appClientId: ID, updatedAt: Float, createdAt: Float, type: String
      summary: String, deviceType: String, osName: String, browserName: String, platform: String
      isBackend: Boolean
    }
    type Conversation implements TimelineEntry {
      id: ID!, appClientId: ID, updatedAt: Float, createdAt: Float, type: String
      operatorName: String, operatorId: ID, cookieId: ID, subject: String
    }
    type Note implements TimelineEntry {
      id: ID!, appClientId: ID, updatedAt: Float, createdAt: Float, type: String
      text: String, operatorId: ID
    }
    type Reminder implements TimelineEntry {
      id: ID!, appClientId: ID, updatedAt: Float, createdAt: Float, type: String
      text: String, date: Float, time: Float, isCompleted: Boolean, operatorId: ID, person: Person
    }
  `,
  resolvers: {
    Query: {
      getNotesByPerson(
        _,
        { id, velmarionAppId }: { id: string; velmarionAppId: string },
        { workspace },
      ) {
        // Reading expects the workspace's id, while createNote below expects its client id.
        expectAppId(velmarionAppId, workspace.id);
        // An unknown customer has no notes, so the answer is an empty list; writing to one is
        // refused instead.
        return customerOf(workspace, id)?.notes.map(entryOf) ?? [];
      },
    },
    Mutation: {
      createNote(_, { note }: Given, { workspace, state }) {
        expectAppId(note.velmarionAppId, clientOf(workspace.id));
        const customer = customerOf(workspace, note.personId);
        if (!customer) throw new Refusal("There is no such customer.");
        const now = state.clock.now();
        const { text, operatorId } = note;
        // The note gets its own id, whatever the input holds, and of the input only the text and
        // the operator are kept.
        const created = { id: randomUUID(), createdAt: now, updatedAt: now, text, operatorId };
        // Put in front, so that the latest note created comes first in getNotesByPerson.
        customer.notes.unshift(created);
        return entryOf(created);
      },
      updateNote(_, { note }: Given, { workspace, state }) {
        const customer = ownerOf(workspace, note.id);
        // ownerOf has already thrown if no customer has the note, so this search finds it; the
        // check of known below satisfies the type of find.
        const known = customer.notes.find(({ id }) => id === note.id);
        const { text, operatorId } = note;
        // Written into the stored note, which keeps its id, createdAt and place in the list. Text
        // and operator are both replaced, so the caller has to send both even to change one.
        const changes = { text, operatorId, updatedAt: state.clock.now() };
        return known && entryOf(Object.assign(known, changes));
      },
      deleteNote(_, { id }: { id: string }, { workspace }) {
        const customer = ownerOf(workspace, id);
        // Puts a new array on the customer, so an array of notes taken earlier still shows the
        // deleted one. An unknown id does not get this far, because ownerOf throws.
        customer.notes = customer.notes.filter((note) => note.id !== id);
        return 200;
      },
    },
  },
};

interface Given {
  note: { id: string; personId: string; text: string; operatorId: string; velmarionAppId: string };
}

/** Reading and writing mean different ids by the same name. */
function expectAppId(given: unknown, expected: string): void {
  if (given !== expected) throw new Problem(`velmarionAppId is "${given}", not "${expected}"`);
}

/**
 * __typename tells GraphQL which type stands behind the TimelineEntry interface that createNote
 * and updateNote return. It is added to a copy, so the stored note goes without it.
 */
const entryOf = (note: Note) => ({ ...note, type: "note", __typename: "Note" });

/**
 * Looks through the notes of each customer until one matches, as a note holds no reference to its
 * customer.
 */
function ownerOf({ customers }: Workspace, noteId: string) {
  const customer = [...customers.values()].find(({ notes }) =>
    notes.some(({ id }) => id === noteId),
  );
  if (!customer) throw new Refusal("There is no such note.");
  return customer;
}
