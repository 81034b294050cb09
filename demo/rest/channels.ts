/*
 * Builds one GET row for each entry of LISTS, answering with that list from the workspace's
 * channels.
 */
import type { ChannelLists } from "../../src/foundation/records/workspace";
import { done, Problem } from "../answers.ts";
import type { Row } from "../rows.ts";

/** The connected channels, as each of them is asked for. */
const LISTS: [path: string, list: keyof ChannelLists][] = [
  ["channel/facebook/getall/:tenantId", "facebookChannels"],
  ["channel/aircall/getall/:tenantId", "aircallChannels"],
  ["channel/whatsapp/getall/:tenantId", "whatsappChannels"],
  ["channel/attentive", "attentiveChannels"],
  ["channel/twilio-sms", "smsIntegrations"],
];

export const channelRows: Row[] = LISTS.map(([path, list]) => ({
  method: "GET",
  path,
  // Paths without :tenantId fall back to the workspace's own id and so pass the check. A path that
  // names another workspace is a Problem.
  answer({ workspace, params: { tenantId = workspace.id } }) {
    if (tenantId !== workspace.id) throw new Problem(`${path} asks for another workspace`);
    return done(workspace.channels[list]);
  },
}));
