import { spacing, touchTarget } from "@/foundation/theme/tokens";

/** The height of the collapsed panel with its border and margins, kept free until it comes. */
export const COLLAPSED_ROOM = touchTarget + 2 + 2 * spacing.xs;
