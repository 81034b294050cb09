/** What the two tokens of a session say about the agent. */
export interface SessionClaims {
  operatorId: string;
  operatorEmail: string;
  operatorName: string;
  operatorRole: string;
  userPoolId: string;
  tenantId: string;
  isOperatorAuthenticated: true;
  deviceKey: string;
}

/** The session: the sign-in answer with the claims laid over it. */
export interface AuthToken extends SessionClaims {
  /** id token */
  token: string;
  /** access token */
  access: string;
  /** refresh token */
  refresh: string;
  clientId?: string;
}
