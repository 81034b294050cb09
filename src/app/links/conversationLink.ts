import { base64 } from "@/foundation/base64";
import { SHORT_URL, SUPPORTED_DEEP_LINKS } from "@/foundation/constants";

/** What a link says of its conversation; the empty text where it says nothing. */
export interface LinkedConversation {
  conversationId: string;
  conversationNo: string;
  tenantId: string;
}

/** What the query key "code" holds. */
interface DeepLinkCode {
  conversationId?: string;
  conversationNo?: string | number;
  tenantId?: string;
}

/** Whose link it is. One of our addresses somewhere inside another site's link does not count. */
export function kindOfLink(link: string): "short" | "web app" | undefined {
  if (SHORT_URL && link.startsWith(SHORT_URL)) return "short";
  const origin = originOf(link);
  const isOurs = (address: string) => address !== SHORT_URL && originOf(address) === origin;
  return origin && SUPPORTED_DEEP_LINKS.some(isOurs) ? "web app" : undefined;
}

function originOf(address: string): string | undefined {
  try {
    const { protocol, host } = new URL(address);
    return `${protocol}//${host}`;
  } catch {
    return undefined;
  }
}

/** Reads the address behind a short link. */
export function readLongLink(link: string): LinkedConversation {
  const query = new URL(link).searchParams;
  return {
    conversationId: query.get("conversationId") ?? "",
    conversationNo: query.get("conversationNo") ?? "",
    tenantId: query.get("tenantId") ?? "",
  };
}

/** The web app's own links may also name the conversation by "id", or in a code, which wins. */
export function readWebAppLink(link: string): LinkedConversation {
  const query = new URL(link).searchParams;
  const plain = readLongLink(link);
  const linked = { ...plain, conversationId: query.get("id") || plain.conversationId };
  const decoded = getDecodedDataFromUrl(query.get("code") ?? "");
  const coded = getConversationParams(decoded);
  return coded ? { ...linked, ...coded, tenantId: String(decoded?.tenantId ?? "") } : linked;
}

function getDecodedDataFromUrl(code: string): DeepLinkCode | null {
  if (!code) return null;
  try {
    // A query reads a "+" that nobody has encoded as a blank.
    return JSON.parse(base64.atob(decodeURIComponent(code).replaceAll(" ", "+")));
  } catch (failure) {
    console.log("Error decoding data:", failure);
    return null;
  }
}

function getConversationParams(decoded: DeepLinkCode | null): Partial<LinkedConversation> | null {
  if (decoded?.conversationId) return { conversationId: String(decoded.conversationId) };
  if (decoded?.conversationNo) return { conversationNo: String(decoded.conversationNo) };
  return null;
}
