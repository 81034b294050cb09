import { Config } from "../config";
import { setting, withoutSlash } from "../settings";

const shortUrl = setting("EXPO_PUBLIC_SHORT_URL", "/s/");
/** Prefix of the short links. It ends with "/", so that no longer host name begins with it. */
export const SHORT_URL = shortUrl && `${withoutSlash(shortUrl)}/`;
export const APP_VELMARION = Config.URL._APP_URL;
export const APP_V1_VELMARION = withoutSlash(setting("EXPO_PUBLIC_V1_APP_ORIGIN"));
export const BETA_VELMARION = withoutSlash(setting("EXPO_PUBLIC_BETA_APP_ORIGIN"));
export const NEW_INBOX_VELMARION = withoutSlash(setting("EXPO_PUBLIC_NEW_INBOX_ORIGIN"));

/** Links to these open here. An absent setting is left out. */
export const SUPPORTED_DEEP_LINKS: readonly string[] = [
  SHORT_URL,
  APP_VELMARION,
  APP_V1_VELMARION,
  BETA_VELMARION,
  NEW_INBOX_VELMARION,
].filter(Boolean);

/** Its query holds a download token: keep it out of logs. */
export const VERSION_CHECK_URL = setting(
  "EXPO_PUBLIC_VERSION_CHECK_URL",
  "/v0/b/velmarion/o/app-resources%2Fapp-versioning.json?alt=media",
);

const storeId = setting("EXPO_PUBLIC_IOS_STORE_ID");
export const IOS_APP_STORE_URL = `https://apps.apple.com/app/velmarion/id${storeId}`;
export const IOS_APP_STORE_REVIEW_FORM_URL = `https://apps.apple.com/app/id${storeId}?action=write-review`;
/** The id is `android.package` of app.config.ts. */
export const ANDROID_PLAY_STORE_URL =
  "https://play.google.com/store/apps/details?id=com.velmarion.app";

/** Base of brand icons and logos; file names are appended as they are. */
export const COMMAN_IMAGE_URL = Config.URL.COMMAN_IMG_URL;
export const DEFAULT_TASK_BOT = `${Config.URL.VELMARION_DATA}MessengerAttachments/ca66d74d-5b5d-47ba-93a0-87e165bec9d9/robo.png`;

/** A phone number follows, and the customer's WhatsApp opens a chat with it. */
export const WHATSAPP_URL = setting("EXPO_PUBLIC_WHATSAPP_URL") || "https://wa.me/";

export const FACEBOOK_APP_ID = setting("EXPO_PUBLIC_FACEBOOK_APP_ID");
/** A server's secret: it never ships with the app. */
export const FACEBOOK_APP_SECRET = "";

export const POSTHOG_API_KEY = setting("EXPO_PUBLIC_POSTHOG_KEY");
export const POSTHOG_OPTIONS = { host: setting("EXPO_PUBLIC_POSTHOG_HOST") };

export const GOOGLE_LOGIN_CONFIG = {
  scopes: [
    "https://www.googleapis.com/auth/userinfo.profile",
    "openid",
    "https://www.googleapis.com/auth/userinfo.email",
  ],
  webClientId: setting("EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID"),
  // The scheme by which Google returns to the app is this identifier, backwards.
  iosClientId: setting("EXPO_PUBLIC_GOOGLE_IOS_URL_SCHEME").split(".").reverse().join("."),
  offlineAccess: true,
  openIdRealm: "",
  forceCodeForRefreshToken: true,
};
