import type { Row } from "../rows.ts";
import { authRows } from "./auth.ts";
import { channelRows } from "./channels.ts";
import { conversationRows } from "./conversations.ts";
import { fileRows } from "./files.ts";
import { userRows } from "./users.ts";
import { workspaceRows } from "./workspace.ts";

/** Every REST request that the backend answers. */
export const restRows: Row[] = [
  ...authRows,
  ...userRows,
  ...workspaceRows,
  ...channelRows,
  ...conversationRows,
  ...fileRows,
];
