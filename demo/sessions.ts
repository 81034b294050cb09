import type { IncomingHttpHeaders } from "node:http";
import type { UserRecord } from "../src/foundation/records/workspace";
import { Problem, Refusal } from "./answers.ts";
import { readToken, signToken } from "./tokens.ts";

export interface Session {
  userId: string;
  tenantId: string;
}

interface Clock {
  now(): number;
  /** Milliseconds that an id token lasts. */
  tokenLifetime: number;
}

const POOL = "https://sign-in.tidewick.test/eu-west-1_Demo0Pool";

/** What some requests want in place of the workspace's own id. */
export const clientOf = (tenantId: string) => `client-of-${tenantId}`;

/**
 * Hands out the tokens of a session and checks them. The tokens carry all there is to know; kept
 * here is only until when each agent's tokens were called back.
 */
export class Sessions {
  private readonly clock: Clock;
  private readonly expired = new Map<string, number>();
  private readonly revoked = new Map<string, number>();

  constructor(clock: Clock) {
    this.clock = clock;
  }

  /** The id tokens handed out so far are answered 401; a refresh gives a new one. */
  expire(userId: string): void {
    this.expired.set(userId, this.clock.now());
  }

  /** The refresh tokens handed out so far are refused. */
  revoke(userId: string): void {
    this.revoked.set(userId, this.clock.now());
  }

  open(user: UserRecord, tenantId: string, deviceKey: string) {
    const issued = this.issueAfter(this.revoked, user.id);
    return {
      ...this.tokensFor(user, tenantId, deviceKey),
      clientId: clientOf(tenantId),
      refresh: signToken({ use: "refresh", sub: user.id, tenantId, deviceKey, issued }),
    };
  }

  /** The session that a refresh token belongs to. */
  fromRefreshToken(token: unknown): Session & { deviceKey: string } {
    const claims = readToken(String(token));
    if (claims?.use !== "refresh") throw new Problem("The refresh token was not made here", 400);
    const userId = String(claims.sub);
    if (Number(claims.issued) <= (this.revoked.get(userId) ?? 0)) {
      throw new Refusal("Refresh Token has been revoked", 400);
    }
    return { userId, tenantId: String(claims.tenantId), deviceKey: String(claims.deviceKey) };
  }

  tokensFor(user: UserRecord, tenantId: string, deviceKey: string) {
    const issued = this.issueAfter(this.expired, user.id);
    const common = {
      sub: user.id,
      iss: POOL,
      iat: Math.floor(issued / 1000),
      exp: Math.ceil((issued + this.clock.tokenLifetime) / 1000),
      issued,
    };
    const token = signToken({
      ...common,
      token_use: "id",
      "cognito:username": user.id,
      email: user.email,
      given_name: user.firstName,
      family_name: user.lastName,
      "custom:role": user.role,
      "custom:tenantId": tenantId,
    });
    const access = signToken({ ...common, token_use: "access", device_key: deviceKey });
    return { token, access };
  }

  /** Who sends a request, from its session headers. */
  fromHeaders(headers: IncomingHttpHeaders): Session {
    const [scheme, token] = (headers.authorization ?? "").split(" ");
    if (scheme !== "Bearer" || !token) throw new Problem("No session in Authorization", 401);
    const claims = readToken(token);
    if (claims?.token_use !== "id") throw new Problem("Authorization holds no id token", 401);

    const session = { userId: String(claims.sub), tenantId: String(claims["custom:tenantId"]) };
    if (headers["x-tenant"] !== session.tenantId) {
      throw new Problem(`x-tenant is "${headers["x-tenant"]}", not the session's workspace`, 403);
    }
    const refresh = readToken(String(headers["x-refresh"]));
    if (refresh?.sub !== session.userId || refresh.tenantId !== session.tenantId) {
      throw new Problem("x-refresh does not belong to the session", 403);
    }
    if (this.isOver(claims)) throw new Refusal("The incoming token has expired", 401);
    return session;
  }

  /** Two-step verification sends the access token in the body. */
  checkAccessToken(token: unknown, { userId }: Session): void {
    const claims = readToken(String(token));
    if (claims?.token_use !== "access" || claims.sub !== userId) {
      throw new Problem("accessToken is not the session's access token", 400);
    }
    if (this.isOver(claims)) throw new Refusal("Access Token has expired", 400);
  }

  private isOver(claims: Record<string, unknown>): boolean {
    const issued = Number(claims.issued);
    const calledBack = this.expired.get(String(claims.sub)) ?? 0;
    return issued <= calledBack || this.clock.now() >= issued + this.clock.tokenLifetime;
  }

  /** Later than the last call-back, also within the same millisecond. */
  private issueAfter(calledBack: Map<string, number>, userId: string): number {
    return Math.max(this.clock.now(), (calledBack.get(userId) ?? 0) + 1);
  }
}
