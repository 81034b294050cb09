import { base64 } from "./base64";
import { parseJson } from "./json";
import type { SessionClaims } from "./records/session";

function decodeUtf8(bytes: string): string {
  return decodeURIComponent(
    bytes.replace(/[\s\S]/g, (byte) => `%${byte.charCodeAt(0).toString(16).padStart(2, "0")}`),
  );
}

function readPayload(token: string): unknown {
  const [, payload, signature, ...more] = token.split(".");
  if (!payload || signature === undefined || more.length > 0) return undefined;
  try {
    return parseJson(decodeUtf8(base64.atob(payload.replace(/-/g, "+").replace(/_/g, "/"))));
  } catch {
    return undefined;
  }
}

/** Gives the claims of a token by name, "" for one that it lacks. */
function claimsOf(token: string): (name: string) => string {
  const claims = readPayload(token);
  if (typeof claims !== "object" || claims === null || Array.isArray(claims)) {
    // Says nothing of the token: this message may reach a log.
    throw new Error("The session token cannot be read.");
  }
  return (name) => String(Reflect.get(claims, name) ?? "");
}

/** Who the agent is, by the tokens of a session. Signatures are the backend's business. */
export function setDataFromJWTToken(idToken: string, accessToken: string): SessionClaims {
  const identity = claimsOf(idToken);
  const access = claimsOf(accessToken);
  return {
    operatorId: identity("cognito:username"),
    operatorEmail: identity("email"),
    operatorName: `${identity("given_name")} ${identity("family_name")}`.trim(),
    operatorRole: identity("custom:role"),
    userPoolId: identity("iss").split("/")[3] ?? "",
    tenantId: identity("custom:tenantId"),
    isOperatorAuthenticated: true,
    deviceKey: access("device_key"),
  };
}
