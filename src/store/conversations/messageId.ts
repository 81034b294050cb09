import { randomUUID } from "expo-crypto";

/** The id that the app gives a message, a note or a draft. */
export const newMessageId = (): string => randomUUID();
