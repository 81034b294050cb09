/** One entry of the "Reply Via" list. */
export interface ChannelOption {
  label: string;
  /** The channel that it selects. */
  key: string;
  icon: "mail-outline" | "chatbubble-ellipses-outline";
  onClick: () => void;
}
