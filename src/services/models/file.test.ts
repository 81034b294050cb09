/*
 * Follows an upload from its multipart form to the stored key, and through the ways in which it
 * can end without one. Whether the answer holds no key, is not JSON, is a refusal, never comes or
 * is cancelled, `upload` must reject, with a reason that the caller can show.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { fakeBackend, SILENCE } from "@/testing/fakeBackend";
import { File as StoredFile } from "./file";

/**
 * A data URI needs no file on a device; its content is five bytes long, the `size` that the first
 * test expects.
 */
const photo = { uri: "data:image/png;base64,aGVsbG8=", name: "crack.png", type: "image/png" };

test("an upload names its parts and yields the key", async () => {
  const requests = fakeBackend([{ data: { fileUploadPublic: "a/b/crack.png" } }]);
  const answer = await StoredFile.upload(photo, "fileUploadPublic");
  expect(answer.data.fileUploadPublic).toBe("a/b/crack.png");

  expect(requests).toMatchObject([{ method: "POST", path: "/helpdesk-agent", headers: {} }]);
  expect(requests[0]?.body).toEqual({
    operations: expect.stringContaining(`"variables":${JSON.stringify({ file: photo })}`),
    map: '{"0":["variables.file"]}',
    0: expect.objectContaining({ name: "crack.png", type: "image/png", size: 5 }),
  });
});

test.each<[string, unknown, string]>([
  ["no key", { data: { fileUpload: null } }, "The file was not stored"],
  ["errors", { errors: [{ message: "Too large" }] }, "Too large"],
  ["no JSON", new Response("<html>"), "JSON"],
  ["a refusal", new Response("", { status: 413 }), "status code 413"],
])("an upload that is answered with %s fails", async (_, answer, reason) => {
  fakeBackend([answer]);
  await expect(StoredFile.upload(photo)).rejects.toThrow(reason);
});

test("an upload that is never answered fails", async () => {
  // Only these two timers are faked; everything else that the upload waits for runs as usual.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  onTestFinished(() => void vi.useRealTimers());
  fakeBackend(() => {
    // Moves the clock while the request is pending, so the time limit runs out without a real
    // wait.
    vi.advanceTimersByTime(31_000);
    return SILENCE;
  });
  await expect(StoredFile.upload(photo)).rejects.toThrow("Network Error");
});

test("an upload can be cancelled", async () => {
  const source = StoredFile.createCancelTokenSource();
  fakeBackend(() => {
    // Cancels in the middle of the request; the caller must then see "Upload cancelled" and not
    // the transport's own "aborted".
    StoredFile.cancelFileUpload(source);
    return new Error("aborted");
  });
  await expect(StoredFile.upload(photo, "fileUpload", source)).rejects.toThrow("Upload cancelled");
});
