import { Config } from "@/foundation/config";
import type { UserRecord } from "@/foundation/records/workspace";
import { storedSignature } from "./signature";

/** What the profile's screen edits. */
export interface AgentProfile {
  firstName: string;
  lastName: string;
  /** The picture's address. */
  imageURL: string;
  /** As the editor last gave it or, until then, as it is stored. */
  signatureText: string;
  /** Pictures that nobody needs once the profile is saved. */
  removedPictures: string[];
}

export const firstProfile = (agent: Partial<UserRecord>): AgentProfile => ({
  firstName: agent.firstName || "",
  lastName: agent.lastName || "",
  imageURL: agent.imageURL || "",
  signatureText: agent.signatureText || "",
  removedPictures: [],
});

/** The change of the agent's record. */
export const profileUpdate = (profile: AgentProfile, agent: Partial<UserRecord>) => ({
  userEmail: agent.email,
  name: `${profile.firstName} ${profile.lastName}`,
  firstName: profile.firstName,
  lastName: profile.lastName,
  imageURL: profile.imageURL,
  isSignatureEnabled: true,
  signatureText: storedSignature(profile.signatureText),
  role: agent.role,
  language: agent.language,
});

const EXTENSIONS: Record<string, string | undefined> = {
  "image/jpeg": ".jpg",
  "image/jpg": ".jpg",
  "image/png": ".png",
};

/** Where an uploaded picture is found; nowhere if it is of another kind than these. */
export function pictureAddress(id: string, type: string): string | undefined {
  const extension = EXTENSIONS[type];
  return extension && `${Config.URL.COMMAN_IMG_URL}pictures-Prod/${id}${extension}`;
}

export const pictureName = (address: string) => address.slice(address.lastIndexOf("/") + 1);
