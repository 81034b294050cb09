import { showAlert } from "@/platform/alert";

/** For an agent who may not write to this customer. The owner can give more rights. */
export function tellNotesOnly(ownerEmail = ""): void {
  showAlert(
    "You are only authorised to leave private notes.",
    `Please contact admin ${ownerEmail} to request additional permissions.`,
  );
}
