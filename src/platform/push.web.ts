import type * as phone from "./push";

/** The backend sends no pushes to a browser. */
export const readPushToken: typeof phone.readPushToken = async () => undefined;
export const discardPushToken: typeof phone.discardPushToken = async () => {};
