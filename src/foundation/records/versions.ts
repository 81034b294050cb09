/** The newest version in a platform's store. */
export interface StoreVersion {
  version?: string;
  /** Only the text "true" makes it mandatory. */
  isMandatory?: unknown;
  releaseNotes?: string[];
  releaseNotesUrl?: string;
}

/** By platform: "ios" and "android". */
export type VersionCheckFile = Partial<Record<string, StoreVersion>>;
