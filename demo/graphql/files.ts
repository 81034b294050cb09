/*
 * Answers the content of a stored file as text, or refuses when the key is unknown.
 */
import { Refusal } from "../answers.ts";
import type { Subject } from "./subject.ts";

/** Stored files. The uploads themselves come as multipart requests, see rest/uploads.ts. */
export const files: Subject = {
  typeDefs: `
    scalar Upload
    extend type Query {
      fileDownload(Key: String): String
    }
    extend type Mutation {
      fileUpload(file: Upload): String
      fileUploadPublic(file: Upload): String
    }
  `,
  resolvers: {
    Query: {
      fileDownload(_, { Key }: { Key: string }, { state }) {
        // Stored names carry a "data/" prefix that callers leave out: Key "a.txt" reads
        // "data/a.txt".
        const file = state.files.get(`data/${Key}`);
        if (!file) throw new Refusal(`There is no file ${Key}`);
        return Buffer.from(file.content).toString();
      },
    },
  },
};
