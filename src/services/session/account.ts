import { Config } from "@/foundation/config";
import type { UserRecord } from "@/foundation/records/workspace";
import { uploadFile } from "@/platform/upload";
import { axiosGetter } from "../http/sessionClient";
import { joinUrl, path } from "../http/transport";
import type { StatusAnswer } from "./signIn";

const { AUTH_MANAGER_URL: auth } = Config;

const saveUser = (id: string, body: object) =>
  axiosGetter().put<StatusAnswer>(path`/users/${id}`, body);

export const fetchDetails = (id: string) =>
  axiosGetter().get<{ data?: UserRecord }>(path`/users/${id}`);

export const saveDetails = (id: string, record: object) => saveUser(id, record);

/** What an agent takes. A flag that is absent stays as it is. */
export interface Availability {
  awayMode?: boolean;
  canAcceptTicketChannels?: boolean;
  canAcceptLiveChannels?: boolean;
}

export const saveAwayModeDetails = (
  id: string,
  {
    awayMode,
    userEmail,
    role,
    canAcceptTicketChannels,
    canAcceptLiveChannels,
  }: Availability & { userEmail: string; role: string },
) =>
  saveUser(id, { awayMode, id, userEmail, role, canAcceptTicketChannels, canAcceptLiveChannels });

export const saveOperatorData = (id: string, record: object) => saveUser(id, { ...record, id });

export const updateAuthenticatedConnectorData = (
  id: string,
  {
    authenticatedConnectorData,
    userEmail,
    role,
  }: { authenticatedConnectorData: unknown; userEmail: string; role: string },
) => saveUser(id, { authenticatedConnectorData, id, userEmail, role });

export const udpateNotifications = (id: string, record: object) =>
  axiosGetter().post<StatusAnswer>("/users/update-notifications/", { ...record, id });

export const deleteProfilePicture = (name: string) =>
  axiosGetter().delete<StatusAnswer>(path`/users/attachment/${name}?initiator=profile`);

export interface MfaStatus {
  isMFAenabled?: boolean;
  /** In full, with "+" and the calling code. */
  phone?: string;
}

export const getMFAStatus = () => axiosGetter().get<MfaStatus>(`${auth}/mfa-status`);

/** What the two-step verification calls send: their answers belong to the agent's phone number. */
const phoneNumberChange = (accessToken: string, phoneNumber: string) => ({
  accessToken,
  AttributeName: "phone_number",
  newNumber: phoneNumber,
});

interface PhoneNumber {
  phoneNumber: string;
  accessToken: string;
}

export const updateMFAPhoneNumber = ({ phoneNumber, accessToken }: PhoneNumber) =>
  axiosGetter().post<StatusAnswer>(
    `${auth}/get-verification-code`,
    phoneNumberChange(accessToken, phoneNumber),
  );

export const verifyMFACode = ({
  code,
  phoneNumber,
  action,
  accessToken,
}: PhoneNumber & { code: string; action: "enable" | "disable" }) =>
  axiosGetter().post<StatusAnswer>(`${auth}/verify-phone`, {
    ...phoneNumberChange(accessToken, phoneNumber),
    Code: code,
    action,
  });

export const getDisableMFACode = ({ phoneNumber, accessToken }: PhoneNumber) =>
  axiosGetter().post<StatusAnswer>(
    `${auth}/get-disable-code`,
    phoneNumberChange(accessToken, phoneNumber),
  );

export const resendMfaCode = ({ username, password }: { username: string; password: string }) =>
  axiosGetter().post<{ data?: { sessionId?: string } }>(`${auth}/resend`, { username, password });

/** A picture as the picker gives it. */
export interface PickedPicture {
  uri: string;
  fileName?: string | null;
  type: string;
  base64?: string | null;
}

/** Unlike the other calls it carries no session and is sent once. */
export async function uploadDisplayPicture(
  id: string,
  { uri, fileName, type, base64 }: PickedPicture,
  initiator?: string,
): Promise<StatusAnswer & { data?: { id?: string } }> {
  const purpose = initiator === "signature" ? "signature" : "profile";
  try {
    const answer = await uploadFile({
      url: joinUrl(
        Config.URL.WS_URL,
        path`users/attachment/${id}?initiator=${purpose}&userId=${id}`,
      ),
      part: "file",
      file: {
        uri: base64 ? `data:${type};base64,${base64}` : uri,
        name: fileName ?? "picture",
        type,
      },
    });
    console.log("uploadsuccess", answer);
    return JSON.parse(answer);
  } catch (failure) {
    console.error(failure);
    throw failure;
  }
}
