/*
 * Tests the phone's upload with a fake request, form and file system, under fake timers. Each
 * upload leaves its request in FakeRequest.current, through which a test plays the server's
 * answer, progress or a lost connection. A test with several uploads has to pick up each request
 * before it starts the next.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
// The phone's form; the browser's would be taken without the ending.
import { uploadFile } from "./upload.ts";

const file = { uri: "file:///crack.jpg", name: "crack.jpg", type: "image/jpeg" };
const parts: unknown[] = [];

vi.mock("react-native", () => ({ Platform: { OS: "ios" } }));
// The mock is hoisted above the constants, which works because `file` is read only when a File is
// constructed. Any other address counts as missing.
vi.mock("expo-file-system", () => ({
  File: class {
    exists: boolean;
    constructor(uri: string) {
      this.exists = uri === file.uri;
    }
  },
}));

/** A request as React Native makes it: every end, also a timeout, reports `loadend`. */
class FakeRequest {
  static current: FakeRequest;
  status = 0;
  responseText = "";
  upload = { onprogress: () => {} };
  onload = () => {};
  onloadend = () => {};
  open = vi.fn();
  send = vi.fn();
  /**
   * Reports the end as a real abort does, so code that waits for `loadend` also settles after a
   * cancel or a timeout.
   */
  abort = vi.fn(() => this.onloadend());

  constructor() {
    FakeRequest.current = this;
  }
  end(status: number, text?: string) {
    this.status = status;
    this.responseText = text ?? "";
    // Without a text there was no answer: `onload` is left out and only `loadend` comes, with
    // status 0.
    if (text !== undefined) this.onload();
    this.onloadend();
  }
}

afterEach(() => vi.useRealTimers());
beforeEach(() => {
  vi.useFakeTimers();
  parts.length = 0;
  vi.stubGlobal("XMLHttpRequest", FakeRequest);
  vi.stubGlobal(
    "FormData",
    class {
      append = (...part: unknown[]) => parts.push(part);
    },
  );
});

const start = (signal?: AbortSignal) =>
  uploadFile({ url: "https://ws.test/up", texts: { map: "{}" }, part: "0", file, signal });

test("the phone sends the file's address, after the text parts", async () => {
  const answer = start();
  expect(parts).toEqual([
    ["map", "{}"],
    ["0", file],
  ]);
  FakeRequest.current.end(200, "stored");
  expect(await answer).toBe("stored");
});

test.each<[string, () => void, string]>([
  ["refused", () => FakeRequest.current.end(500, "no"), "status code 500"],
  ["without an answer", () => FakeRequest.current.end(0), "Network Error"],
])("an upload that ends %s fails", async (_, end, reason) => {
  const answer = start();
  end();
  await expect(answer).rejects.toThrow(reason);
});

test("uploads go on while one of them moves, and fail after 30 s in which none has", async () => {
  const outcomes: string[] = [];
  // Each request is fetched right after its own start, before the next one replaces it as the
  // current.
  const [moving, waiting] = [1, 2].map(() => {
    start().catch(({ message }) => outcomes.push(message));
    return FakeRequest.current;
  });
  // Four steps of 29 s make 116 s, far beyond the limit of 30 s. The waiting upload never moves
  // itself, yet survives because the other one reports progress at the end of each step.
  for (let step = 0; step < 4; step++) {
    await vi.advanceTimersByTimeAsync(29_000);
    moving?.upload.onprogress();
  }
  expect(outcomes).toEqual([]);
  // The last progress came at 116 s, so at 146 s the limit is reached for both.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(outcomes).toEqual(["Network Error", "Network Error"]);
  expect(waiting?.abort).toHaveBeenCalled();
});

test("a file that has left the caches fails, though iOS would never answer", async () => {
  const gone = { ...file, uri: "file:///gone.jpg" };
  // No request is ended here, so the failure has to come from the check of the file alone.
  const answer = uploadFile({ url: "https://ws.test/up", part: "0", file: gone });
  await expect(answer).rejects.toThrow("no longer on this phone");
});

test("a cancelled upload stops, or never starts", async () => {
  const source = new AbortController();
  const answer = start(source.signal);
  source.abort();
  await expect(answer).rejects.toThrow("Upload cancelled");
  expect(FakeRequest.current.abort).toHaveBeenCalled();
  // The signal is already aborted at the start, so no abort event will follow; the upload has to
  // look at its state.
  await expect(start(source.signal)).rejects.toThrow("Upload cancelled");
});
