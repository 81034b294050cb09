/*
 * Reads and replaces the order of the workspace's conversation tags, with a GET and a POST to the
 * same address.
 */
import { Config } from "@/foundation/config";
import type { TagOrderNode } from "@/foundation/records/tag";
import { ActiveModel } from "./ActiveModel";

interface TagsOrderAnswer {
  status?: boolean;
  data?: TagOrderNode[];
}

export class ConversationTags extends ActiveModel {
  static override API_URL = `${Config.TENANT_MANAGER_URL}/conversation-tag`;
  /**
   * Static fields are set from top to bottom, so this one must stay below `API_URL`; above it,
   * `this.API_URL` would still be the inherited value.
   */
  private static ORDER_URL = `${this.API_URL}/order`;

  static getTagsOrder = this.restBody<TagsOrderAnswer, []>("GET", this.ORDER_URL, {
    answersStatus: () => true,
  });

  static async updateTagsOrder(tagsOrder?: TagOrderNode[]) {
    // An empty order would wipe the one that the whole workspace has arranged.
    if (!tagsOrder?.length) throw new Error("Invalid tagsOrder");
    return (await this.axios.post<TagsOrderAnswer>(this.ORDER_URL, { tagsOrder })).data;
  }
}
