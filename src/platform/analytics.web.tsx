/*
 * The functions do nothing and borrow their types from the phone's form through an import that is
 * erased, so PostHog is not loaded here; the provider hands its children through.
 */
import type { ReactNode } from "react";
import type * as phone from "./analytics";

/** The browser form is for development and records nothing. */
export const startAnalytics: typeof phone.startAnalytics = () => {};
export const AnalyticsProvider = ({ children }: { children: ReactNode }) => children;
export const captureEvent: typeof phone.captureEvent = () => {};
export const captureScreen: typeof phone.captureScreen = () => {};
export const identifyAgent: typeof phone.identifyAgent = () => {};
export const resetIdentity: typeof phone.resetIdentity = () => {};
