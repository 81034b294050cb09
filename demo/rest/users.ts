/*
 * Reads and changes agents' records, and keeps their pictures and push tokens in the state. A
 * profile change takes the longest path: the record is found, the right to change it is checked,
 * the body is matched against the field list of one screen, and what remains is merged into the
 * record. Picture uploads and the lookup of an agent's name need no session, so they work from the
 * state alone.
 */
import { randomUUID } from "node:crypto";
import { done, Media, Refusal } from "../answers.ts";
import { checkFields, type Row } from "../rows.ts";

const PICTURES = "common/pictures-Prod/";
const ADMINS = ["SYSTEM_ADMIN", "TENANT_OWNER", "TENANT_ADMIN"];

/** What an agent's record is changed with: each of these fields belongs to one screen of the app. */
const CHANGES: Record<string, string[]> = {
  notificationSettings: ["userEmail", "role", "notificationSettings", "id"],
  undoMessage: ["userEmail", "role", "activeTabFilterType", "undoMessage", "id"],
  signatureText: [
    ...["userEmail", "name", "firstName", "lastName", "imageURL", "isSignatureEnabled"],
    ...["signatureText", "role", "language?"],
  ],
};
/**
 * The list for a body that has no key of CHANGES.
 */
const AVAILABILITY = [
  ...["awayMode?", "id", "userEmail", "role", "canAcceptTicketChannels?"],
  "canAcceptLiveChannels?",
];

/** The workspace's agents and their own records. */
export const userRows: Row[] = [
  { method: "GET", path: "users", answer: ({ workspace }) => done(workspace.users) },
  {
    method: "GET",
    path: "users/user/:id/:tenantId?",
    open: true,
    answer({ state, params: { id = "", tenantId } }) {
      const [home] = state.workspacesOf(id);
      // An absent tenantId arrives as an empty string, so || is needed to fall back to the agent's
      // first workspace; ?? would keep the empty one.
      const user = state.agentOf({ userId: id, tenantId: tenantId || (home?.id ?? "") });
      return done({ firstName: user.firstName, lastName: user.lastName });
    },
  },
  {
    method: "PUT",
    path: "users/set-fcm-token/:id",
    body: ["fcmToken", "deviceId", "action"],
    answer({ state, session, params, body }) {
      if (params.id !== session.userId) throw new Refusal("This is another agent's device.", 403);
      // Tokens are kept by device, so a device that registers again replaces its old token.
      const devices = state.pushTokens.get(session.userId) ?? new Map<string, string>();
      if (body.action === "remove") devices.delete(String(body.deviceId));
      else devices.set(String(body.deviceId), String(body.fcmToken));
      // Needed for an agent's first device, whose map was just made and is not yet in pushTokens.
      state.pushTokens.set(session.userId, devices);
      return done();
    },
  },
  {
    method: "POST",
    path: "users/update-notifications/",
    answer({ agent, body }) {
      // The id comes last, so an id in the body cannot replace the agent's own.
      Object.assign(agent, body, { id: agent.id });
      return done(agent);
    },
  },
  {
    method: "POST",
    path: "users/attachment/:id",
    // Pictures are uploaded without the session headers.
    open: true,
    query: ["initiator", "userId"],
    body: ["file"],
    async answer({ state, body: { file } }) {
      if (!(file instanceof File)) throw new Refusal("There is no picture in the upload.");
      const id = randomUUID();
      // Any type but PNG gets the ending jpg, while Media is given the type that was sent.
      const extension = file.type === "image/png" ? "png" : "jpg";
      state.files.set(`${PICTURES}${id}.${extension}`, new Media(file.type, await file.bytes()));
      return done({ id });
    },
  },
  {
    method: "DELETE",
    path: "users/attachment/:name",
    query: ["initiator"],
    answer({ state, params }) {
      // The name includes the ending here, unlike the id that the upload returns.
      state.files.delete(PICTURES + params.name);
      return done();
    },
  },
  {
    method: "GET",
    path: "users/:id",
    answer({ workspace, params }) {
      const user = workspace.users[params.id ?? ""];
      if (!user) throw new Refusal("There is no such user.", 404);
      return done(user);
    },
  },
  {
    method: "PUT",
    path: "users/:id",
    answer({ agent, workspace, params, body }) {
      const user = workspace.users[params.id ?? ""];
      if (!user) throw new Refusal("There is no such user.", 404);
      if (user !== agent && !ADMINS.includes(agent.role ?? "")) {
        throw new Refusal("You may change only your own profile.", 403);
      }
      // The first key of CHANGES found in the body picks the list. With signatureText the body
      // must also have firstName and the others of that list, and awayMode next to it is then
      // unknown.
      const screen = Object.keys(CHANGES).find((field) => field in body);
      checkFields("body", body, screen ? (CHANGES[screen] ?? []) : AVAILABILITY);
      // These fields are accepted but not saved; a new name gets in through firstName and
      // lastName.
      const { userEmail: _userEmail, name: _name, id: _id, role: _role, ...changed } = body;
      Object.assign(user, changed);
      // Rebuilt after the merge, as either part may have changed; trim drops the space that an
      // empty last name leaves.
      user.fullName = `${user.firstName} ${user.lastName}`.trim();
      return done(user);
    },
  },
];
