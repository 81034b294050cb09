import { assistantRows } from "../assistant/rows.ts";
import type { Row } from "../rows.ts";
import { authRows } from "./auth.ts";
import { channelRows } from "./channels.ts";
import { conversationRows } from "./conversations.ts";
import { conversationWorkRows } from "./conversationWork.ts";
import { customerRows } from "./customers.ts";
import { fileRows } from "./files.ts";
import { moderationRows } from "./moderation.ts";
import { preferenceRows } from "./preferences.ts";
import { shopRows } from "./shop.ts";
import { socialRows } from "./social.ts";
import { uploadRows } from "./uploads.ts";
import { userRows } from "./users.ts";
import { viewRows } from "./views.ts";
import { workspaceRows } from "./workspace.ts";

/** Every REST request that the backend answers. */
export const restRows: Row[] = [
  ...authRows,
  ...userRows,
  ...workspaceRows,
  ...channelRows,
  ...conversationRows,
  ...conversationWorkRows,
  ...fileRows,
  ...uploadRows,
  ...customerRows,
  ...shopRows,
  ...preferenceRows,
  ...socialRows,
  ...moderationRows,
  ...viewRows,
  ...assistantRows,
];
