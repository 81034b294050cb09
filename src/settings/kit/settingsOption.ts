import type { ReactNode } from "react";

/** One choice of a list. */
export interface SettingsOption {
  /** Also tells the choice from the others of its list. */
  buttonText?: string;
  isSelected?: boolean;
  onPress?: () => void;
  /** Drawn under the label. */
  image?: ReactNode;
}
