/** Every agent sees the view. */
export const SHARING_TYPE_PUBLIC = "PUBLIC";
/** The agents and teams in `sharing.sharedWith` see it. */
export const SHARING_TYPE_SHARED = "SHARED";
/** Only the agents in `sharing.sharedWith` see it. */
export const SHARING_TYPE_PRIVATE = "PRIVATE";
export const SHARING_TYPES = {
  SHARING_TYPE_PUBLIC,
  SHARING_TYPE_SHARED,
  SHARING_TYPE_PRIVATE,
} as const;

/** Fields of the agent's user record that hold the view ids of a section in the agent's order. */
export const PREFERRED_VIEWS_ORDER_KEY = "viewOrder";
export const DEFAULT_VIEWS_ORDER_KEY = "defaultViewOrder";
export const CHANNEL_VIEWS_ORDER_KEY = "channelViewOrder";
export const SHARED_VIEWS_ORDER_KEY = "sharedViewOrder";
export const PRIVATE_VIEWS_ORDER_KEY = "privateViewOrder";
