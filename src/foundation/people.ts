import { Assignees, UNASSIGNED_ASSIGNEE } from "./assignees";
import { TYPE_CUSTOMER, TYPE_USER, TYPE_VISITOR } from "./constants";
import type { CreatorRecord } from "./records/conversation";

type Person = Pick<CreatorRecord, "firstName" | "lastName" | "fakeName" | "email" | "phone">;

/** The name under which a customer is shown. */
export function returnName(person: Person | undefined | null): string {
  if (!person) return "";
  const { firstName, lastName, fakeName, email, phone } = person;
  const name = (firstName ? `${firstName} ` : "") + (lastName ?? "");
  return name || fakeName || email || phone || "Visitor";
}

/** The name with which the form of a new customer starts. */
export function getDefaultName({
  firstName,
  lastName,
  fakeName,
}: Pick<Person, "firstName" | "lastName" | "fakeName">): string {
  if (!firstName && !lastName && !fakeName) return "";
  return `${firstName || ""} ${lastName || ""}${(!firstName && fakeName) || ""}`;
}

export function returnUserType(type: string | undefined): string {
  return type === TYPE_USER ? TYPE_CUSTOMER : TYPE_VISITOR;
}

/** Whether the shop's Facebook page has blocked a customer. The service may keep the flag as text. */
export function isBlocked(creator: unknown): boolean {
  const { blocked }: CreatorRecord = Object(creator);
  return blocked === true || blocked === "true";
}

/** A short label: a team's whole name, an agent's first name. */
export function assigneeName(id: string | undefined | null): string {
  if (!id || id === UNASSIGNED_ASSIGNEE.id) return UNASSIGNED_ASSIGNEE.name;
  const name = Assignees.getAssigneeName(id);
  if (!name) return "Agent";
  if (Assignees.getTeams().some((team) => team.name === name)) return name;
  return name.trim().split(" ", 1).join();
}

export function deletedByName(agentId: string | undefined): string {
  const name = Assignees.getAssigneeName(agentId);
  return name ? ` by ${name}` : "";
}

/** The subject of "… typing" and "… viewing this conversation". */
export function getActivityParticipants(agentIds: string[] | undefined): string {
  if (!agentIds?.length) return "";
  const name = Assignees.getAssigneeName(agentIds[0]) ?? "";
  if (agentIds.length > 1) return `${name}, ${agentIds.length - 1} others are`;
  return name === "You" ? "You are" : `${name} is`;
}

/** The part before the "@". */
export function nameFromEmail(address: string | undefined): string {
  return address?.split("@", 1)[0] ?? "";
}

export function capitalize(text: string | undefined): string {
  return text ? text.charAt(0).toUpperCase() + text.slice(1) : "";
}
export const capitalizeFirstLetter = capitalize;
