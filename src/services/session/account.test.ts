import { beforeEach, expect, test, vi } from "vitest";
import { fakeBackend } from "@/testing/fakeBackend";
import { uploadDisplayPicture } from "./account";

const picture = { uri: "data:,unused", fileName: "me.png", type: "image/png", base64: "aGVsbG8=" };

beforeEach(() => {
  vi.spyOn(console, "log").mockImplementation(() => {});
  vi.spyOn(console, "error").mockImplementation(() => {});
});

test.each([
  ["signature", "signature"],
  ["profile", "profile"],
  [undefined, "profile"],
])("a picture for %s is stored as one for the %s", async (initiator, purpose) => {
  const requests = fakeBackend([{ status: true, data: { id: "p1" } }]);
  const answer = await uploadDisplayPicture("u 1", picture, initiator);
  expect(answer).toEqual({ status: true, data: { id: "p1" } });
  expect(requests).toMatchObject([
    {
      method: "POST",
      path: `/users/attachment/u%201?initiator=${purpose}&userId=u%201`,
      headers: {},
      body: { file: { name: "me.png", type: "image/png", size: 5 } },
    },
  ]);
});

test("a picture that cannot be sent fails", async () => {
  fakeBackend([new TypeError("offline")]);
  await expect(uploadDisplayPicture("u1", picture)).rejects.toThrow("offline");
});
