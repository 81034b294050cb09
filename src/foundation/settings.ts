/**
 * The settings of a deployment, read from the environment when the app is built.
 *
 * The bundler replaces each `process.env.…` by its value, so every one stands here in full.
 * The browser form needs none of them: it talks to the origin that served it.
 * A phone build needs those marked "phone", or the one that comes first.
 */
const environment = {
  /**
   * Origin of a demo workspace, "http://192.168.1.20:8080". A phone's development build talks to it alone,
   * whatever deployment is named below; a release build ignores it.
   */
  EXPO_PUBLIC_DEMO_ORIGIN: process.env.EXPO_PUBLIC_DEMO_ORIGIN,
  /** phone: origin of the helpdesk web service, "https://host" */
  EXPO_PUBLIC_WS_ORIGIN: process.env.EXPO_PUBLIC_WS_ORIGIN,
  /** phone: origin of the API service (token refresh, shop connectors) */
  EXPO_PUBLIC_API_ORIGIN: process.env.EXPO_PUBLIC_API_ORIGIN,
  /** phone: origin of the AI reply service */
  EXPO_PUBLIC_AI_ORIGIN: process.env.EXPO_PUBLIC_AI_ORIGIN,
  /** phone: origin of the agents' web app */
  EXPO_PUBLIC_APP_ORIGIN: process.env.EXPO_PUBLIC_APP_ORIGIN,
  /** phone: address of the bucket with customers' attachments, ending in "/" */
  EXPO_PUBLIC_DATA_BUCKET: process.env.EXPO_PUBLIC_DATA_BUCKET,
  /** phone: the same bucket at its own host, for images, ending in "/" */
  EXPO_PUBLIC_IMAGE_BUCKET: process.env.EXPO_PUBLIC_IMAGE_BUCKET,
  /** phone: address of the bucket with public assets (brand icons and logos), ending in "/" */
  EXPO_PUBLIC_COMMON_BUCKET: process.env.EXPO_PUBLIC_COMMON_BUCKET,
  /** phone: address of the JSON file that names the newest app versions, with its download token */
  EXPO_PUBLIC_VERSION_CHECK_URL: process.env.EXPO_PUBLIC_VERSION_CHECK_URL,
  /** Prefix of the short links, "https://host/"; without it a phone does not open them */
  EXPO_PUBLIC_SHORT_URL: process.env.EXPO_PUBLIC_SHORT_URL,
  /** Origins of the other forms of the web app, whose links open here too */
  EXPO_PUBLIC_V1_APP_ORIGIN: process.env.EXPO_PUBLIC_V1_APP_ORIGIN,
  EXPO_PUBLIC_BETA_APP_ORIGIN: process.env.EXPO_PUBLIC_BETA_APP_ORIGIN,
  EXPO_PUBLIC_NEW_INBOX_ORIGIN: process.env.EXPO_PUBLIC_NEW_INBOX_ORIGIN,
  /** Identifier of the app in the iOS App Store, digits */
  EXPO_PUBLIC_IOS_STORE_ID: process.env.EXPO_PUBLIC_IOS_STORE_ID,
  /** Google sign-in: the OAuth web client id; without it the Google button is not shown */
  EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID: process.env.EXPO_PUBLIC_GOOGLE_WEB_CLIENT_ID,
  /** The same for iOS: the reversed client id, "com.googleusercontent.apps.…"; without it an iPhone has no Google button */
  EXPO_PUBLIC_GOOGLE_IOS_URL_SCHEME: process.env.EXPO_PUBLIC_GOOGLE_IOS_URL_SCHEME,
  /** Product analytics: project key and endpoint; without the key nothing is recorded */
  EXPO_PUBLIC_POSTHOG_KEY: process.env.EXPO_PUBLIC_POSTHOG_KEY,
  EXPO_PUBLIC_POSTHOG_HOST: process.env.EXPO_PUBLIC_POSTHOG_HOST,
  /** Crash reports: address of the project; without it nothing is sent */
  EXPO_PUBLIC_SENTRY_DSN: process.env.EXPO_PUBLIC_SENTRY_DSN,
  /** Label of the release, sent with crash reports */
  EXPO_PUBLIC_RELEASE: process.env.EXPO_PUBLIC_RELEASE,
  /** Domain of the maker's own mail, "example.com"; without it no agent counts as the maker's */
  EXPO_PUBLIC_MAKER_MAIL_DOMAIN: process.env.EXPO_PUBLIC_MAKER_MAIL_DOMAIN,
  /** Where an editor that asks for it finds its engine's files, ending in "/"; without it they are built in */
  EXPO_PUBLIC_EDITOR_ENGINE_URL: process.env.EXPO_PUBLIC_EDITOR_ENGINE_URL,
  /** The subscription partners' own sites, "https://host", where agents change a subscription; without one its screen has no way there */
  EXPO_PUBLIC_RECHARGE_ADMIN_URL: process.env.EXPO_PUBLIC_RECHARGE_ADMIN_URL,
  EXPO_PUBLIC_RETEXTION_APP_URL: process.env.EXPO_PUBLIC_RETEXTION_APP_URL,
  /** Where a link into WhatsApp begins, ending in "/"; without it the public address */
  EXPO_PUBLIC_WHATSAPP_URL: process.env.EXPO_PUBLIC_WHATSAPP_URL,
  /** Identifier of the maker's Facebook app */
  EXPO_PUBLIC_FACEBOOK_APP_ID: process.env.EXPO_PUBLIC_FACEBOOK_APP_ID,
};

type SettingName = keyof typeof environment;

const NEEDED_ON_PHONE: SettingName[] = [
  "EXPO_PUBLIC_WS_ORIGIN",
  "EXPO_PUBLIC_API_ORIGIN",
  "EXPO_PUBLIC_AI_ORIGIN",
  "EXPO_PUBLIC_APP_ORIGIN",
  "EXPO_PUBLIC_DATA_BUCKET",
  "EXPO_PUBLIC_IMAGE_BUCKET",
  "EXPO_PUBLIC_COMMON_BUCKET",
  "EXPO_PUBLIC_VERSION_CHECK_URL",
];

export const withoutSlash = (origin: string) => origin.replace(/\/+$/, "");

/** The settings without which a phone build cannot work and that this build lacks. */
export function missingPhoneSettings(isDevelopment: boolean): string[] {
  if (isDevelopment && environment.EXPO_PUBLIC_DEMO_ORIGIN) return [];
  return NEEDED_ON_PHONE.filter((name) => !environment[name]);
}

/** Where the browser form was served from; empty on a phone. */
const servedFrom = globalThis.location?.origin ?? "";

const isDevelopment = process.env.NODE_ENV === "development";
const demo =
  isDevelopment && !servedFrom ? withoutSlash(environment.EXPO_PUBLIC_DEMO_ORIGIN ?? "") : "";

/** One that has a path at the origin that served the browser form has the same at the demo's. */
export function setting(name: SettingName, path = ""): string {
  if (demo && path) return demo + path;
  return environment[name] || (servedFrom && path && servedFrom + path) || "";
}

/** The same for an origin: no path, no closing slash. */
export function originSetting(name: SettingName): string {
  return withoutSlash(demo || environment[name] || servedFrom);
}
