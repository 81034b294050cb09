/*
 * Fills the tokens of a signature by handing parsePropertyTagsV2 a resolver built from the agent
 * and the brand. Texts are escaped on the way, while the brand's icon becomes an image element and
 * so must not be.
 */
import { COMMAN_IMAGE_URL } from "../constants";
import type { AuthToken } from "../records/session";
import type { BrandRecord } from "../records/workspace";
import { escapeHtml } from "./cleanHtml";
import { parsePropertyTagsV2 } from "./propertyTokens";

type Agent = Partial<Pick<AuthToken, "operatorName" | "operatorEmail">> & { email?: string };

function textValue(name: string, agent: Agent, brand?: BrandRecord): string | undefined {
  switch (name) {
    case "agentFirstName":
      return agent.operatorName?.split(" ")[0];
    case "agentFullName":
      return agent.operatorName;
    case "agentEmail":
      // An empty address also falls through to the operator's, which "??" would not do.
      return agent.email || agent.operatorEmail;
    case "brandName":
      return brand?.brandName;
  }
}

function brandImage(icon: string | undefined): string {
  // An empty result makes the token stay in the signature.
  if (!icon || icon === "NA") return "";
  return `<img src="${escapeHtml(COMMAN_IMAGE_URL + icon)}" height="15" width="15">`;
}

/** The signature as customers get it; nothing when there is none. Tokens without a value stay. */
export function parseSignatureContent(
  signature: string | null | undefined,
  agent: Agent,
  brand: BrandRecord | undefined,
): string | undefined {
  if (!signature) return undefined;
  try {
    return parsePropertyTagsV2(signature, (name) =>
      name === "brandIcon"
        ? brandImage(brand?.brandIcon)
        : escapeHtml(textValue(name, agent, brand) ?? ""),
    );
  } catch {
    // A failure gives an empty text, which differs from the undefined of no signature.
    return "";
  }
}
