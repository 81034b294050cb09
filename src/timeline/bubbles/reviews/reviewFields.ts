import {
  MEDIA_TYPE_YOTPO_ANSWER as ANSWER,
  MEDIA_TYPE_YOTPO_QUESTION as QUESTION,
  MEDIA_TYPE_YOTPO_REVIEW as REVIEW,
} from "@/foundation/constants";
import type { ChatItem, YotpoProp } from "@/foundation/records/message";

export interface Field {
  label: string;
  value?: string;
}

interface Kind {
  title: string;
  titleLabel: string;
  /** Of the entries of an agent's reply, by their keys. */
  replyLabels: Record<string, string>;
}

const COMMENTS = { privateComment: "Direct Reply", publicComment: "Public Reply" };

const KINDS: Record<string, Kind> = {
  [REVIEW]: {
    title: "Review",
    titleLabel: "Review Title",
    replyLabels: { ...COMMENTS, canPublish: "Published" },
  },
  [QUESTION]: {
    title: "Question",
    titleLabel: "Question",
    replyLabels: { ...COMMENTS, canPublish: "Sent for past shoppers" },
  },
  [ANSWER]: {
    title: "Answer",
    titleLabel: "Answer",
    replyLabels: { canPublish: "Approved Answer" },
  },
};

/** Of two entries with the same key the later one holds. */
export function returnYotpoDataFormatted(props?: YotpoProp[]): Record<string, string | undefined> {
  return Object.fromEntries((props ?? []).map(({ keyName, value }) => [keyName, value]));
}

/** A customer's review, question or answer as it is shown; nothing without its record. */
export function reviewOf({ otherDetails, mediaType = "" }: ChatItem) {
  const yotpoData = otherDetails?.yotpoData;
  const kind = KINDS[yotpoData?.type ?? ""] ?? KINDS[mediaType];
  if (!yotpoData || !kind) return undefined;
  const { productUrl, customerName, customerEmail, reviewScore, reviewTitle, reviewBody, orderId } =
    returnYotpoDataFormatted(yotpoData.props);

  const customer =
    customerName && customerEmail
      ? `${customerName} (${customerEmail})`
      : customerName || customerEmail;
  const fields: Field[] = customer ? [{ label: "Customer", value: customer }] : [];
  if (reviewScore) fields.push({ label: "Rating", value: `${reviewScore} star` });
  fields.push({ label: kind.titleLabel, value: reviewTitle });
  if (reviewScore) fields.push({ label: "Review Body", value: reviewBody });
  if (reviewScore && orderId) fields.push({ label: "Related Order", value: `#${orderId}` });
  return { title: kind.title, productUrl, fields };
}

/** The entries of an agent's reply; nothing where it answers an unknown kind. */
export function replyFieldsOf({ otherDetails }: ChatItem): Field[] | undefined {
  const { type = "", props } = otherDetails?.yotpoData ?? {};
  const labels = KINDS[type]?.replyLabels;
  return (
    labels &&
    (props ?? []).map(({ keyName, value }) => ({
      label: labels[keyName] ?? "",
      // Other apps leave a line break for each tag of a reply.
      value: value?.replace(/\n{3,}/g, "\n\n").trim(),
    }))
  );
}
