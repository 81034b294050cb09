import { parseJson } from "@/foundation/json";
import type { PersonRecord } from "@/foundation/records/person";
import { UCPGraphQL } from "./graphql";

interface Entry {
  id: string;
  appClientId?: string;
  updatedAt?: number;
  createdAt?: number;
  type?: string;
}

/** What an agent keeps in mind about a customer. */
export interface NoteRecord extends Entry {
  /** Plain text or HTML. */
  text?: string;
  operatorId?: string;
}

interface ReminderRecord extends NoteRecord {
  date?: number;
  time?: number;
  isCompleted?: boolean;
  person?: Pick<PersonRecord, "id" | "firstName" | "lastName" | "email"> | null;
}

interface ConversationEntry extends Entry {
  operatorId?: string;
  subject?: string;
}

interface NewNote {
  text: string;
  date: number;
  time: number;
  personId: string;
  operatorId: string;
  /** Here the workspace's `clientId`; notes are read by its `tenantId`. */
  velmarionAppId?: string;
  noteType: "note";
  subject: string;
}
type NoteChange = Pick<NewNote, "text" | "operatorId" | "noteType"> & { id: string };

type Page = [id: string, createdAt: number, direction?: number];
interface EventsPage {
  sessionId: string;
  createdAt: number;
  direction?: number;
  upperTimeBound: number;
  appClientId: string;
}
/** The entries are JSON texts. */
type Stored = { data?: string }[] | null;

const ENTRY = "id appClientId updatedAt createdAt type";
const REMINDER = "text date time isCompleted operatorId";
const ANY_ENTRY = `${ENTRY}
  ... on Session { summary deviceType osName browserName platform isBackend }
  ... on Conversation { operatorName operatorId cookieId subject }
  ... on Note { text operatorId }
  ... on Reminder { ${REMINDER} }`;
const REMINDER_OF_PERSON = `${ENTRY} ${REMINDER} person { id firstName lastName email }`;

const readEntries = (stored: Stored): unknown[] =>
  (stored ?? []).flatMap(({ data }) => parseJson(data) ?? []);

/** What has happened with a customer: visits, conversations, notes and reminders. */
export class Timeline extends UCPGraphQL {
  private static ofPerson = this.query<Stored, Page>({
    name: "timelines",
    field: "timelinesByUID",
    variables: { uid: "ID!", createdAt: "Float!", direction: "Int!" },
    selection: "data",
    values: "inOrder",
  });
  static async getAll(...[uid, createdAt, direction = 1]: Page) {
    return readEntries(await this.ofPerson(uid, createdAt, direction));
  }
  private static ofVisitor = this.query<Stored, Page>({
    name: "timelines",
    field: "timelinesByCookie",
    variables: { id: "ID!", createdAt: "Float!", direction: "Int!" },
    selection: "data",
    values: "inOrder",
  });
  static async getAllByCookie(...[id, createdAt, direction = 1]: Page) {
    return readEntries(await this.ofVisitor(id, createdAt, direction));
  }
  private static ofSession = this.query<Stored, [EventsPage]>({
    name: "events",
    field: "eventsBySessionId",
    variables: {
      sessionId: "ID!",
      createdAt: "Float!",
      direction: "Int!",
      upperTimeBound: "Float!",
      appClientId: "String!",
    },
    selection: "data",
  });
  static async getEvents({ direction = 1, ...page }: EventsPage) {
    return readEntries(await this.ofSession({ direction, ...page }));
  }

  static createNote = this.mutation<NoteRecord | null, [note: NewNote]>({
    name: "createNote",
    variables: { note: "NoteInput" },
    selection: ANY_ENTRY,
    values: "inOrder",
  });
  static updateNote = this.mutation<NoteRecord | null, [note: NoteChange]>({
    name: "updateNote",
    variables: { note: "NoteInput" },
    selection: ANY_ENTRY,
    values: "inOrder",
  });
  /** Yields a status: 200 means that the note is gone. */
  static deleteNote = this.mutation<number | null, [id: string]>({
    name: "deleteNote",
    variables: { id: "ID!" },
    values: "inOrder",
  });

  static toggleReminder = this.mutation<unknown, [{ id: string; value: boolean }]>({
    name: "toggleReminder",
    variables: { id: "ID!", value: "Boolean!" },
  });
  static getReminders = this.query<ReminderRecord[] | null, [updatedAt: number]>({
    name: "getReminders",
    field: "reminders",
    variables: { updatedAt: "Float!" },
    selection: REMINDER_OF_PERSON,
    values: "inOrder",
  });
  static getReminder = this.query<ReminderRecord | null, [id: string]>({
    name: "getReminder",
    field: "reminder",
    variables: { id: "ID!" },
    selection: REMINDER_OF_PERSON,
    values: "inOrder",
  });

  static getAllConversations = this.query<ConversationEntry[] | null, Page>({
    name: "",
    field: "conversationsByPersonId",
    variables: { personId: "ID!", createdAt: "Float!", direction: "Int!" },
    selection: `${ENTRY} operatorId subject`,
    values: (personId, createdAt, direction = 1) => ({ personId, createdAt, direction }),
  });
  static getNotesByPerson = this.query<NoteRecord[] | null, [id: string, velmarionAppId: string]>({
    name: "getNotesByPerson",
    variables: { id: "ID!", velmarionAppId: "ID!" },
    selection: `${ENTRY} text operatorId`,
    values: "inOrder",
  });
}
