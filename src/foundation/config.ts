import { originSetting, setting } from "./settings";

const wsOrigin = originSetting("EXPO_PUBLIC_WS_ORIGIN");
const apiOrigin = originSetting("EXPO_PUBLIC_API_ORIGIN");
const appOrigin = originSetting("EXPO_PUBLIC_APP_ORIGIN");
const namespace = "/operator";

/**
 * The addresses of the backend. Those under `URL` that end in "/" take a path without a leading
 * one; `_APP_URL` and `KS_URL` take a path with it.
 */
export const Config = {
  env: "production",
  URL: {
    WS_URL: `${wsOrigin}/`,
    API_URL: `${apiOrigin}/`,
    API_URL_V2: `${apiOrigin}/v2/`,
    _APP_URL: appOrigin,
    _HELPDESK_SOCKET_URL: wsOrigin,
    _STATIC_ASSETS_URL: `${appOrigin}/static/images`,
    COMMAN_IMG_URL: setting("EXPO_PUBLIC_COMMON_BUCKET", "/bucket/common/"),
    VELMARION_DATA: setting("EXPO_PUBLIC_DATA_BUCKET", "/bucket/data/"),
    VELMARION_IMG_URL: setting("EXPO_PUBLIC_IMAGE_BUCKET", "/bucket/data/"),
  },
  WEBSOCKET_ENDPOINT: "/websocket/socket.io",
  WEBSOCKET_SERVER_NAMESPACE: namespace,
  HELPDESK_SOCKET_URL: wsOrigin + namespace,
  HELPDESK_SERVICE_URL: "helpdesk-agent",
  AUTH_MANAGER_URL: "auth",
  USERS_URL: "users",
  TENANT_MANAGER_URL: "tenant",
  KS_URL: `${originSetting("EXPO_PUBLIC_AI_ORIGIN")}/brevanto`,
} as const;
