/** Values of `notifyUserOn` in the agent's `notificationSettings`. */
export const LIVE_MENTIONS_TICKETS = "live+mentions+tickets";
export const LIVE_MENTIONS = "live+mentions";
export const NOTHING = "nothing";

/** Values of its `notifyOnMobileWhen`, `notifyOnEmailWhen` and `notifyOnDesktopWhen`. */
export const NOT_ACTIVE_ON_DESKTOP = "not-active-on-desktop";
export const EVERYTIME = "everytime";
export const NEVER = "never";
export const ACTIVE_ON_DESKTOP = "active-on-desktop";

export const DEFAULT_NOTIFICATION_SETTINGS = {
  desktopNotifications: false,
  emailNotifications: false,
  directMessages: true,
  offlineEmailForDirectMessages: true,
  teamNotifications: true,
  offlineEmailForTeamNotifications: true,
  notifyUserOn: LIVE_MENTIONS,
} as const;

/** Fields of the agent's user record that the availability switches set. */
export const AWAY_MODE = "awayMode";
export const CAN_ACCEPT_LIVE_CHANNELS = "canAcceptLiveChannels";
export const CAN_ACCEPT_TICKET_CHANNELS = "canAcceptTicketChannels";
