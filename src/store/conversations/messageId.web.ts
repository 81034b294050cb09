/**
 * On the web, the browser's own crypto makes the random id.
 */
export const newMessageId = (): string => crypto.randomUUID();
