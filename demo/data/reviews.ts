import type { Customer } from "./customers.ts";
import type { Product } from "./products.ts";
import type { Fields } from "./showcases/showcase.ts";
import type { Turn } from "./talk.ts";

type Kind = "review" | "question" | "answer";

/** What a customer left on the review platform. It arrives by mail, and is none. */
export function yotpoItem(kind: Kind, values: Record<string, string>): Fields {
  const type = `yotpo-${kind}`;
  const props = Object.entries(values).map(([keyName, value]) => ({ keyName, value }));
  return { mediaType: type, htmlValue: undefined, yotpoData: { type, props } };
}

export const yotpoReply = (kind: Kind, values: Record<string, string>): Fields => ({
  ...yotpoItem(kind, values),
  mediaType: "yotpo-agent-reply",
});

interface Review {
  /** The stars, then the title. */
  subject: string;
  customer: Customer;
  product: Product;
  orderNumber: number;
}

/** Makes a review and its public replies of a story's turns. */
export function reviewFields(turns: Turn[], review: Review): Fields[] {
  const { subject, customer, product, orderNumber } = review;
  return turns.map(({ isAgent, text }) => ({
    mediaValue: text,
    ...(isAgent
      ? yotpoReply("review", { publicComment: text, canPublish: "yes" })
      : yotpoItem("review", {
          productUrl: `https://tidewick.test/products/${product.id}`,
          customerName: `${customer.firstName} ${customer.lastName}`,
          customerEmail: customer.email,
          reviewScore: String(subject.lastIndexOf("★") + 1),
          reviewTitle: subject.replace(/^[★☆ ]+/, ""),
          reviewBody: text,
          orderId: String(orderNumber),
        })),
  }));
}
