import type { CallInfo } from "@/foundation/records/message";

export const isIncoming = ({ direction }: CallInfo): boolean => direction === "inbound";

/** A call of ours that nobody took is no missed call. */
export function callTitle(call: CallInfo): string {
  const incoming = call.missedCallReason ? "Missed call " : "Incoming call ";
  return `${isIncoming(call) ? incoming : "Outgoing call "} ${call.rawDigits ?? ""}`;
}

/** 3725 seconds read "01:02:05". */
export function callLength(seconds: number): string {
  const clock = new Date(seconds > 0 ? (seconds % 86_400) * 1000 : 0);
  return clock.toISOString().slice(11, 19);
}
