/*
 * Takes one file from a multipart GraphQL request, keeps it in the state's files and answers with
 * its key.
 */
import { randomUUID } from "node:crypto";
import { parse, validate } from "graphql";
import { Media, Problem, Refusal } from "../answers.ts";
import { schemas } from "../graphql/index.ts";
import type { Row } from "../rows.ts";

/** A GraphQL mutation with a file. Like the pictures of people it comes without a session. */
export const uploadRows: Row[] = [
  {
    method: "POST",
    path: "helpdesk-agent",
    isUpload: true,
    open: true,
    body: ["operations", "map", "0"],
    async answer({ state, body: { operations, map, 0: file } }) {
      const { query } = JSON.parse(String(operations));
      const schema = schemas["helpdesk-agent"];
      const mistakes = schema ? validate(schema, parse(query)) : [];
      const name = /\bfileUpload(Public)?\b/.exec(query)?.[0];
      // The map must be exactly this text: a single file, part "0", bound to the variable file.
      if (mistakes.length || !name || map !== '{"0":["variables.file"]}') {
        throw new Problem(`This is no upload: ${query} ${map} ${mistakes.join("\n")}`);
      }
      if (!(file instanceof File)) throw new Refusal("There is no file in the upload.");
      // The random part keeps two files of the same name apart.
      const key = `attachments/${randomUUID()}/${file.name}`;
      // Stored under "data/" plus the key, while the answer holds the key without that prefix.
      state.files.set(`data/${key}`, new Media(file.type, await file.bytes()));
      return { data: { [name]: key } };
    },
  },
];
