import { createHmac } from "node:crypto";

type Claims = Record<string, unknown>;

/**
 * Guards nothing: it only shows whether a token was changed on its way. It stays the same over
 * restarts, so that a signed-in browser stays signed in.
 */
const KEY = "demo";

const encode = (part: Claims) => Buffer.from(JSON.stringify(part)).toString("base64url");
const signatureOf = (text: string) => createHmac("sha256", KEY).update(text).digest("base64url");

export function signToken(claims: Claims): string {
  const text = `${encode({ alg: "HS256", typ: "JWT" })}.${encode(claims)}`;
  return `${text}.${signatureOf(text)}`;
}

/** The claims of a token that was made here; nothing for any other text. */
export function readToken(token = ""): Claims | undefined {
  const [header, payload = "", signature] = token.split(".");
  if (signatureOf(`${header}.${payload}`) !== signature) return undefined;
  return JSON.parse(Buffer.from(payload, "base64url").toString());
}
