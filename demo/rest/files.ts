import { Problem } from "../answers.ts";
import { drawPicture } from "../pictures.ts";
import { makeRecording } from "../recordings.ts";
import type { Row } from "../rows.ts";

/** Uploaded files, the drawn pictures of people, products and brands, recordings, the version file. */
export const fileRows: Row[] = [
  {
    method: "GET",
    path: "bucket/:path*",
    open: true,
    answer({ state, params: { path = "" } }) {
      const file = state.files.get(path) ?? drawPicture(path) ?? makeRecording(path);
      if (!file) throw new Problem(`There is no file ${path}`, 404);
      return file;
    },
  },
  {
    method: "GET",
    path: "v0/b/:bucket/o/:file",
    open: true,
    query: ["alt", "token?"],
    answer: ({ state }) => state.appVersions,
  },
];
