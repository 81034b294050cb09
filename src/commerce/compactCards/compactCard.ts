import { getBgColor } from "@/foundation/orders/orderLabels";
import { capitalize } from "@/foundation/people";

/** What a compact card says of its record. What is missing draws nothing. */
export interface CompactCardData {
  sectionOne?: {
    valueOne?: string;
    valueTwo?: string;
    valueThree?: string;
    statusText?: string;
    statusBackgroundColor?: string;
  };
  sectionTwo?: {
    firstItemHeading?: string;
    firstItemValue?: string;
    secondItemHeading?: string;
    secondItemValue?: string;
  };
}

/** The chip of a status on a card. */
export const statusChipOf = (status: string | null | undefined) => ({
  statusText: capitalize(status ?? ""),
  statusBackgroundColor: getBgColor(status).background,
});
