import { randomUUID } from "expo-crypto";

/** An id for what this phone makes: messages, drafts. */
export const randomId = (): string => randomUUID();
