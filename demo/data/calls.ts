/*
 * Builds the message fields of a phone call, either answered and with a recording or missed and
 * without one.
 */
import type { CallInfo } from "../../src/foundation/records/message";
import { recordingKey } from "../recordings.ts";

const CALL = { type: "call", mediaType: "text" };

/** The fields of a call that lasted so many seconds, with its recording. */
export function answeredCall(call: CallInfo, duration: number) {
  const start = Number(call.startedAt);
  // A call of 60 seconds is answered 8 seconds after its start and ends 60 seconds after it.
  // Without startedAt both times are left out.
  const times = start ? { answeredAt: start + 8000, endedAt: start + duration * 1000 } : {};
  return {
    ...CALL,
    attachments: [recordingKey(call.rawDigits ?? "", duration)],
    callInfo: { ...call, ...times, duration, status: "done" },
  };
}

export function missedCall(call: CallInfo) {
  return {
    ...CALL,
    attachments: [],
    callInfo: { ...call, duration: 0, status: "done", missedCallReason: "no_available_agent" },
  };
}
