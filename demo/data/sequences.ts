import type { MacroRecord } from "../../src/foundation/records/macro";
import { REVIEW } from "./macros.ts";
import type { Workspace } from "./workspace.ts";

/** A macro of several steps in which a customer is enrolled, as the agent has sent it. */
export interface Sequence {
  id: string;
  enrolledBy: string;
  macro: MacroRecord;
}

/** A customer is in one sequence at most, and all their conversations say so. */
export function setSequence(
  { sequences, conversations }: Workspace,
  customerId: string,
  sequence: Sequence | undefined,
): void {
  if (sequence) sequences.set(customerId, sequence);
  else sequences.delete(customerId);
  for (const { creator } of conversations.values()) {
    if (creator?.id !== customerId) continue;
    if (sequence) creator.enrolledSeqId = sequence.id;
    else delete creator.enrolledSeqId;
  }
}

/** Who has sent "Photos of the crack". */
const ENROLLED = "customer-247";

export function seedSequence(workspace: Workspace): void {
  if (!workspace.customers.has(ENROLLED)) return;
  const replies = REVIEW.replies?.map((reply, place) =>
    place ? { ...reply, sendAt: { suffix: "WEEKS", value: "2" } } : reply,
  );
  const macro = { ...REVIEW, replies };
  setSequence(workspace, ENROLLED, { id: "sequence-review", enrolledBy: "agent-ben", macro });
}
