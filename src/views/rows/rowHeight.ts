import { touchTarget } from "@/foundation/theme/tokens";

/** Of a view's row and of a group's heading. */
export const ROW_HEIGHT = touchTarget;
