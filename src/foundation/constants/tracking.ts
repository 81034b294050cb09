interface AfterShipConfig {
  aftershipConfig?: {
    appUrl?: string;
    isEnabled?: boolean;
    applyToExistingTracking?: boolean;
  };
}

interface Tracking {
  trackingNumber?: string;
  trackingUrl?: string;
}

/** The base of the shop's tracking pages; empty unless they are on for existing shipments too. */
export function getAfterShipURL(config?: AfterShipConfig): string {
  const { appUrl, isEnabled, applyToExistingTracking } = config?.aftershipConfig ?? {};
  return appUrl && isEnabled && applyToExistingTracking ? appUrl.replace(/\/$/, "") : "";
}

/** Leads a shipment's links to the tracking pages under `base`. */
export function transformTrackingUrls<T extends Tracking>(
  { trackingNumber, trackingUrl, trackings }: Tracking & { trackings?: T[] },
  base?: string,
): { trackingUrl?: string; trackings?: T[] } {
  if (!base) return { trackingUrl, trackings };
  const urlOf = (tracking: Tracking) =>
    tracking.trackingNumber ? `${base}/${tracking.trackingNumber}` : tracking.trackingUrl;
  return {
    trackingUrl: urlOf({ trackingNumber, trackingUrl }),
    trackings: trackings?.map((tracking) => ({ ...tracking, trackingUrl: urlOf(tracking) })),
  };
}
