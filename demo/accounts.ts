import { AGENTS } from "./data/agents.ts";

/** What the sign-in service knows of an agent. */
export interface Account {
  userId: string;
  email: string;
  password: string;
  /** With a phone, two-step verification is on. */
  phone?: string;
  mustChangePassword?: boolean;
}

export const PASSWORD = "demo-demo";
/** Every code by SMS or e-mail. */
export const CODE = "123456";
/** What the browser form's Google button hands over, and whose account it is. */
export const GOOGLE_ACCOUNTS: Record<string, string> = { "demo-google-account": "ann@demo.test" };

const SPECIAL: Record<string, Partial<Account>> = {
  "mia@demo.test": { phone: "+15550142368" },
  "new@demo.test": { mustChangePassword: true },
};

export const createAccounts = (): Account[] =>
  AGENTS.map(({ id, email }) => ({ userId: id, email, password: PASSWORD, ...SPECIAL[email] }));
