import type { Time } from "@/foundation/records/conversation";

interface AnyMessage {
  createdAt?: Time;
  senderId?: string;
  /** The author of a note. */
  operatorId?: string;
  /** Stored files by their keys, or files of the device. */
  attachments?: (string | { name: string })[];
}

/**
 * Tells a message that the app or a live event brought from the one in the history: the service gives
 * it another id, but keeps its author, its time to the millisecond and the names of its files.
 */
export function isSameMessage(one: AnyMessage, other: AnyMessage): boolean {
  return marksOf(one) === marksOf(other);
}

function marksOf({ createdAt, senderId, operatorId, attachments }: AnyMessage): string {
  const names = attachments?.map((file) =>
    typeof file === "string" ? file.split("/")[2] : file.name,
  );
  return JSON.stringify([Number(createdAt), senderId || operatorId, names ?? []]);
}
