/*
 * Prints the filters as the store holds them at the start; it asserts nothing.
 */
import { beforeEach, expect, test } from "vitest";
import type { AuthToken } from "@/foundation/records/session";
import { fakeBackend, type SentRequest } from "@/services/testing/fakeBackend";
import { store } from "../store";

test("x", () => {
  console.log(store.getState().filters);
});
