/*
 * Maps a workspace's channel operations, for Facebook, Instagram and others, onto REST requests,
 * and adds short links. Most operations are rows built by the inherited rest, which yields the
 * whole response; methods are written out where a failure has to become an answer or no row fits.
 * Moderation calls that go out by GET share `change`, which marks them as more than reads, so that
 * a lost answer does not lead to a second request. For deletion and blocking, isSoAlready compares
 * the wording of a refusal with the patterns to tell an acceptable outcome from a failure.
 */
import { Config } from "@/foundation/config";
import { openAddress } from "@/foundation/openAddress";
import type { ChannelRecord } from "@/foundation/records/workspace";
import { path, RequestFailure } from "../http/transport";
import { ActiveModel } from "./ActiveModel";

/**
 * The list is optional, so a caller must expect an answer without `data`.
 */
type ChannelList = { data?: ChannelRecord[] };

interface Comment {
  channelId: string;
  commentId: string;
}
interface PageUser {
  channelId: string;
  userId: string;
}

export interface FacebookPost {
  id?: string;
  message?: string;
  from?: { name?: string };
  full_picture?: string;
  permalink_url?: string;
  created_time?: string;
  reactions?: { data?: unknown[] };
  comments?: { data?: unknown[] };
}

export interface InstagramPost {
  id?: string;
  media_url?: string;
  caption?: string;
  media_type?: string;
  permalink?: string;
  like_count?: number;
  comments_count?: number;
  owner?: { id?: string };
  timestamp?: string;
}

export interface InstagramProfile {
  name?: string;
  profile_picture_url?: string;
}

/**
 * Holds either the details or, after a failure, a message with `error` set to true, so test
 * `error` before relying on `data`.
 */
export interface LinkDetails {
  data?: { originalURL?: string };
  message?: string;
  error?: boolean;
}

/** The moderation of comments changes something although it is asked for by GET. */
const change = { isRead: false };

/** What Facebook says of a user whom it has blocked, and of a comment that is gone. */
const BLOCKED_LATELY = /To soon reblocking the user/;
/**
 * Matches "already blocked" as well as "already been blocked", in upper or lower case. The refusal
 * of a block that comes too soon contains neither, so it is left for BLOCKED_LATELY.
 */
const IS_BLOCKED = /already (?:been )?blocked/i;
/**
 * Accepts both "no longer exist" and "no longer exists". It matters for refusals with status 400,
 * as a 404 counts as gone whatever its text.
 */
const IS_GONE = /not found|no longer exists?|does not exist/i;

/** Whether a request was refused because what it asks for is so already. */
function isSoAlready(failure: unknown, words: RegExp): boolean {
  // A failure that is no RequestFailure, or that came without a response, leaves `status`
  // undefined and so yields false. A lost connection is therefore not taken for a finished change.
  const { status, data } = (failure instanceof RequestFailure && failure.response) || {};
  // The body is searched as JSON text, so the wording is found in whichever field holds it. A body
  // with the message "This user is already blocked" counts for IS_BLOCKED with status 400, but not
  // with status 500.
  return status === 400 && words.test(JSON.stringify(data));
}

/** The channels through which a workspace talks to its customers, and short links. */
export class Channels extends ActiveModel {
  /**
   * Serves the operations inherited from ActiveModel alone: the paths below spell out `channel/`
   * themselves and do not follow a change made here.
   */
  static override API_URL = "channel";

  static fetchAllWhatsappChannels = this.rest<ChannelList, [tenantId: string]>(
    "GET",
    (tenantId) => path`channel/whatsapp/getall/${tenantId}`,
  );
  /**
   * With no row given, the argument is typed as any object, and nothing here checks or renames its
   * fields.
   */
  static createNewWhatsappChannel = this.rest("POST", "channel/whatsapp/register");
  static updateWhatsappChannel = this.rest("PUT", "channel/whatsapp/register/app");

  static fetchAllFacebookChannel = this.rest<ChannelList, [tenantId: string]>(
    "GET",
    (tenantId) => path`channel/facebook/getall/${tenantId}`,
  );
  static createNewFacebookChannel = this.rest("POST", "channel/facebook/register");
  static disconnectFacebookChannelPage = this.rest("PUT", "channel/facebook/disconnect");
  static deleteFacebookChannelPage = this.rest("PUT", "channel/facebook/page/delete");
  static disconnectFacebookUser = this.rest<unknown, [{ tenantId: string; userId: string }]>(
    "DELETE",
    ({ tenantId, userId }) => path`channel/facebook/user?tenant=${tenantId}&id=${userId}`,
  );
  static fetchFacebookPageOwners = this.rest<unknown, [id: string]>(
    "GET",
    (id) => path`channel/facebook/users/${id}`,
  );
  /**
   * In this query `id` is the workspace and `user` the user, unlike disconnectFacebookUser, where
   * `id` is the user. All are texts, so the compiler does not notice a swap.
   */
  static fetchFacebookPagesByUserId = this.rest<unknown, [{ userId: string; tenantId: string }]>(
    "GET",
    ({ userId, tenantId }) => path`channel/facebook/pages/?id=${tenantId}&user=${userId}`,
  );
  static fetchFacebookPageByChannelId = this.rest<
    unknown,
    [{ channelId: string; tenantId: string }]
  >(
    "GET",
    ({ channelId, tenantId }) =>
      path`channel/facebook/page/?tenantId=${tenantId}&channelId=${channelId}`,
  );
  /**
   * Sends `payload` under the name `data`, while updateFacebookPageData keeps the name `payload`
   * and sends the channel's id as `id`. The two bodies are not interchangeable.
   */
  static updateFacebookUserData = this.rest<
    unknown,
    [{ tenantId: string; id: string; payload: unknown }]
  >("PUT", "channel/facebook/user", {
    body: ({ tenantId, id, payload }) => ({ tenantId, id, data: payload }),
  });
  static updateFacebookPageData = this.rest<
    unknown,
    [{ tenantId: string; channelId: string; payload: unknown }]
  >("PUT", "channel/facebook/page", {
    body: ({ tenantId, channelId, payload }) => ({ tenantId, id: channelId, payload }),
  });
  static createFacebookPageSubscriptions = this.rest<
    unknown,
    [{ tenantId: string; channels: unknown; operation: unknown }]
  >("PUT", "channel/facebook/pages/subscribe", {
    // The body is built field by field, so further properties of the object passed in are not
    // sent.
    body: ({ tenantId, channels, operation }) => ({ tenantId, channels, operation }),
  });
  static changeFacebookPageTenant = this.rest<unknown, [{ tenantId: string; channels: unknown }]>(
    "PUT",
    "channel/facebook/pages/tenant",
    { body: ({ tenantId, channels }) => ({ tenantId, channels }) },
  );
  /**
   * Asks a question although it goes out by POST, hence `isRead: true`, the reverse of `change`.
   */
  static checkPageSubscriptionStatusWithOtherTenant = this.rest<
    unknown,
    [{ tenantId: string; channelId: string }]
  >("POST", "channel/facebook/page/subscription/check", {
    isRead: true,
    answersStatus: () => true,
    body: ({ tenantId, channelId }) => ({ tenantId, id: channelId }),
  });

  /**
   * The address is put together once, when the class is defined, so Config must hold its value by
   * then.
   */
  static loadFacebookPostUrlPreviewData = this.rest<unknown, [{ link: string }]>(
    "POST",
    `${Config.HELPDESK_SERVICE_URL}/preview/link`,
    { isRead: true, body: ({ link }) => ({ link }) },
  );
  static loadFacebookPostData = this.rest<
    { data?: FacebookPost },
    [{ channelId: string; postId: string }]
  >("GET", ({ channelId, postId }) => path`channel/facebook/post/${channelId}/${postId}`);
  static facebookLikeComment = this.rest<unknown, [Comment]>(
    "GET",
    ({ channelId, commentId }) => path`channel/facebook/likeComment/${channelId}/${commentId}`,
    change,
  );
  static facebookUnlikeComment = this.rest<unknown, [Comment]>(
    "GET",
    ({ channelId, commentId }) => path`channel/facebook/unlikeComment/${channelId}/${commentId}`,
    change,
  );
  /** One that is gone counts as deleted: the answer to an earlier request may have got lost. */
  static async facebookDeleteComment({ channelId, commentId }: Comment): Promise<void> {
    try {
      await this.axios.get(path`channel/facebook/deleteComment/${channelId}/${commentId}`, change);
    } catch (failure) {
      const isUnknown = failure instanceof RequestFailure && failure.response?.status === 404;
      // A 404 suffices whatever its text, but a 400 needs the wording of IS_GONE. Everything else,
      // such as a 500 or a lost connection, is thrown on, because the comment may still be there.
      if (!isUnknown && !isSoAlready(failure, IS_GONE)) throw failure;
    }
  }
  /** One who is blocked already counts as blocked. That it happened lately is an answer of its own. */
  static async facebookBlockUser({ channelId, userId }: PageUser): Promise<{ status: number }> {
    try {
      const to = path`channel/facebook/blockUser/${channelId}/${userId}`;
      // The await is needed: without it a rejected request would leave the try block before the
      // catch could look at it.
      return await this.axios.get(to, change);
    } catch (failure) {
      // The caller gets a bare status in place of a response: "This user is already blocked"
      // becomes 200, the refusal that speaks of reblocking too soon becomes 400, and other
      // failures are thrown on.
      if (isSoAlready(failure, IS_BLOCKED)) return { status: 200 };
      if (isSoAlready(failure, BLOCKED_LATELY)) return { status: 400 };
      throw failure;
    }
  }
  static facebookUnblockUser = this.rest<unknown, [PageUser]>(
    "GET",
    ({ channelId, userId }) => path`channel/facebook/unblockUser/${channelId}/${userId}`,
    change,
  );
  /**
   * The two ids go into the path and `isHidden` alone into the body.
   */
  static facebookToggleHideComment = this.rest<unknown, [Comment & { isHidden: boolean }]>(
    "POST",
    ({ channelId, commentId }) =>
      path`channel/facebook/toggleHideComment/${channelId}/${commentId}`,
    { body: ({ isHidden }) => ({ isHidden }) },
  );
  static instagramToggleHideComment = this.rest<unknown, [Comment & { isHidden: boolean }]>(
    "POST",
    ({ channelId, commentId }) =>
      path`channel/instagram/toggleHideComment/${channelId}/${commentId}`,
    { body: ({ isHidden }) => ({ isHidden }) },
  );
  static loadInstagramPostData = this.rest<
    { data?: InstagramPost },
    [{ channelId: string; postId: string }]
  >("GET", ({ channelId, postId }) => path`channel/instagram/post/${channelId}/${postId}`);
  static loadFacebookProfile = this.rest<unknown, [{ channelId: string; pageId: string }]>(
    "GET",
    ({ channelId, pageId }) => path`channel/facebook/profile/${channelId}/${pageId}`,
  );
  static loadInstagramProfile = this.rest<
    { data?: InstagramProfile },
    [{ channelId: string; instagramId: string }]
  >(
    "GET",
    ({ channelId, instagramId }) => path`channel/instagram/profile/${channelId}/${instagramId}`,
  );
  static checkInstagramPermission = this.rest<unknown, [{ channelId: string }]>(
    "GET",
    ({ channelId }) => path`channel/instagram/check_insta_access/${channelId}`,
    { answersStatus: () => true },
  );

  /** Opens the installation page of the web app. */
  static async aircallInstall(_ignored?: unknown): Promise<void> {
    // Sends no request through the client. It resolves when openAddress does, which says nothing
    // about whether the installation was completed.
    await openAddress(`${Config.URL._APP_URL}/channel/aircall/oauth/install`);
  }
  static fetchAllAircallChannels = this.rest<ChannelList, [tenantId: string]>(
    "GET",
    (tenantId) => path`channel/aircall/getall/${tenantId}`,
  );
  static createNewAircallChannel = this.rest("POST", "channel/aircall/registerV2");
  static updateAircallNumberStatus = this.rest<
    unknown,
    [{ channelId: string; tenantId: string; status: unknown }]
  >("PUT", "channel/aircall/status", {
    body: ({ channelId, tenantId, status }) => ({ channelId, tenantId, status }),
  });
  static updateAircallData = this.rest("PUT", "channel/aircall");
  static deleteAircallChannel = this.rest<unknown, [{ channelId: string }]>(
    "DELETE",
    ({ channelId }) => path`channel/aircall/${channelId}`,
  );
  /**
   * The code travels in the body, so it does not appear in the request's address.
   */
  static getAircallNumbersForOAuth = this.rest<unknown, [{ authCode: string }]>(
    "POST",
    "channel/aircall/getNumbersForOAuth",
    { body: ({ authCode }) => ({ authCode }) },
  );

  static createAttentiveChannel = this.rest("POST", "channel/attentive");
  static fetchSingleAttentiveChannel = this.rest<{ data?: ChannelRecord }, [id: string]>(
    "GET",
    (id) => path`channel/attentive/${id}`,
  );
  /**
   * Takes no argument, unlike the other channel lists here, which need the workspace's id in the
   * path.
   */
  static fetchAllAttentiveChannel = this.rest<ChannelList, []>("GET", "channel/attentive");
  static updateAttentiveChannel = this.rest("PUT", "channel/attentive");
  static deleteAttentiveChannel = this.rest<unknown, [id: string]>(
    "DELETE",
    (id) => path`channel/attentive/${id}`,
  );

  /** The long address itself where it cannot be shortened. */
  static async getshortURL({ url }: { url: string }): Promise<{ shortURL?: string } | null> {
    try {
      // Awaited inside the try so that a failed request reaches the catch; the caller then gets
      // the address it passed in and no rejection.
      return (await this.axios.post<{ shortURL?: string }>("channel/general/short-url", { url }))
        .data;
    } catch (failure) {
      console.error(failure);
      return { shortURL: url };
    }
  }
  static async getshortURLDetails(link: { domain: string; path: string }): Promise<LinkDetails> {
    try {
      const to = path`channel/general/short-url-details?domain=${link.domain}&path=${link.path}`;
      return (await this.axios.get<LinkDetails>(to)).data;
    } catch (failure) {
      console.error(failure);
      // Resolves instead of rejecting, so callers learn of the failure only from the returned
      // object.
      return { message: "Could not get link details", error: true };
    }
  }
}
