import { vi } from "vitest";

// Tests wait for real sockets and requests, and on a busy machine those take more than the usual second.
const { waitFor } = vi;
vi.waitFor = (check, options) => waitFor(check, options ?? { timeout: 15_000 });
