import { SYSTEM_ADMIN, TENANT_ADMIN, TENANT_OWNER } from "@/foundation/constants";

/** What they arrange for themselves, they arrange for the whole workspace. */
const ARRANGE_FOR_ALL: readonly string[] = [TENANT_ADMIN, TENANT_OWNER, SYSTEM_ADMIN];

export const arrangesForAll = (role = "") => ARRANGE_FOR_ALL.includes(role);

/** Fails where a write was refused; one that was accepted stays. */
export async function writeLayout(
  role: string | undefined,
  writeOwn: () => Promise<unknown>,
  writeForAll: () => Promise<unknown>,
): Promise<void> {
  const writes = [writeOwn()];
  if (arrangesForAll(role)) writes.push(writeForAll());
  // A failed one must not end the save while the other is still under way.
  await Promise.allSettled(writes);
  await Promise.all(writes);
}
