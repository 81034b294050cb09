/*
 * Gathers what the share panel needs for SMS, email and WhatsApp: whether each is possible, how
 * its load stands, which entry is selected and the link for its code. The store supplies the
 * entries, while the tab, the platform and the agent's picks are local state. Each render derives
 * the selection from the entries and the picks, and then the link from the selection, so nothing
 * has to be reset when entries arrive or change.
 */
import { useState } from "react";
import { getBrandDetailsFromBrandId } from "@/foundation/brands/brands";
import {
  CONVERSATION_TYPE_EMAIL,
  CONVERSATION_TYPE_PHONE,
  CONVERSATION_TYPE_WHATSAPP,
  channelsObject,
  EMAIL_INSTRUCTIONS,
  SMS_INSTRUCTIONS,
  WHATSAPP_INSTRUCTIONS,
} from "@/foundation/constants";
import type { PickListItem } from "@/foundation/ui/lists/pickList";
import { useAppSelector } from "@/store/hooks";
import { configLoad } from "@/store/session/authSlice";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import {
  smsLoad,
  useGetEmailIntegrations,
  useGetSmsIntegrations,
  useGetWhatsappIntegrations,
  whatsappLoad,
} from "@/store/workspace/integrations";
import { type QrKind, qrValue } from "./qrValues";

/** A number or an address that customers can write to. */
interface Entry {
  channelId?: string;
  emailId?: string;
  brandId?: string;
  businessBrandId?: string;
}

export type PhonePlatform = "ios" | "android";

/**
 * The channel id goes before the email address. An entry with neither gives an empty string, for
 * which no link is made.
 */
const idOf = ({ channelId, emailId }: Entry) => channelId || emailId || "";

/**
 * Made once, outside the hook, so that every render hands over the same load.
 */
const mailLoad = configLoad("get/emails");

/** The channels of the panel in the order of their tabs, each with its own selection. */
export function useShareContactDetails() {
  const agent = useAppSelector(({ auth }) => auth.currentUser);
  const config = useAppSelector(({ auth }) => auth.config);
  const { allValidSmsNumbers, isSmsPossible } = useGetSmsIntegrations();
  const { allValidEmails, isEmailPossible } = useGetEmailIntegrations();
  const { allValidWhatsappChannels, isWhatsappPossible } = useGetWhatsappIntegrations();

  const sms = useStartupLoad(smsLoad);
  const mail = useStartupLoad(mailLoad);
  const whatsapp = useStartupLoad(whatsappLoad);

  // The panel opens on the second tab, which is email.
  const [activeTab, setActiveTab] = useState(1);
  const [platform, setPlatform] = useState<PhonePlatform>("ios");
  // Picks are stored by the place of the channel in the array below. A channel without a pick has
  // no entry.
  const [picked, setPicked] = useState<Record<number, string>>({});

  // The order matters beyond the tabs: ShareContact takes key 0 for the SMS channel when it shows
  // the choice of platform. That channel's link also changes with the platform, while the other
  // two have a fixed kind.
  const channels = [
    {
      type: CONVERSATION_TYPE_PHONE,
      code: platform as QrKind,
      listHeading: "Select phone number",
      instructions: SMS_INSTRUCTIONS,
      isPossible: isSmsPossible,
      load: sms,
      entries: allValidSmsNumbers as Entry[],
    },
    {
      type: CONVERSATION_TYPE_EMAIL,
      code: "email" as const,
      listHeading: "Select Email id",
      instructions: EMAIL_INSTRUCTIONS,
      isPossible: isEmailPossible,
      load: mail,
      entries: allValidEmails as Entry[],
    },
    {
      type: CONVERSATION_TYPE_WHATSAPP,
      code: "whatsapp" as const,
      listHeading: "Select Whatsapp number",
      instructions: WHATSAPP_INSTRUCTIONS,
      isPossible: isWhatsappPossible,
      load: whatsapp,
      entries: allValidWhatsappChannels as Entry[],
    },
  ].map(({ type, code, entries, ...channel }, key) => {
    // A channel that is not possible gets no ids, so its selection is undefined and its link
    // empty, whatever entries it has.
    const ids = channel.isPossible ? entries.map(idOf) : [];
    // The first one stands in until the agent picks, also where the workspace's entries come late.
    const selected = ids.find((id) => id === picked[key]) ?? ids[0];
    // The type, code and entries are used up here. The heading, instructions, possibility and load
    // pass through unchanged.
    return {
      ...channel,
      key,
      title: channelsObject[type]?.label,
      selected,
      qrValue: qrValue(code, selected, agent),
      list: entries.map((entry): PickListItem => {
        const id = idOf(entry);
        // An entry may name its brand in either of two fields, and the first that is filled is
        // used. Without a known brand the line under the id stays empty.
        const brand = getBrandDetailsFromBrandId(config, entry.brandId || entry.businessBrandId);
        return {
          id,
          key: id,
          heading: id,
          subHeading: brand?.brandName ?? "",
          isSelected: id === selected,
        };
      }),
      // Merges into the latest picks, so the other channels keep theirs. Picking "b" on tab 2
      // turns {0: "a"} into {0: "a", 2: "b"}.
      pick: (id: string) => setPicked((choices) => ({ ...choices, [key]: id })),
    };
  });
  return { channels, activeTab, setActiveTab, platform, setPlatform };
}

/**
 * Taken from what the hook returns, so a field added to the channels above reaches the panel's
 * components without a second declaration.
 */
export type ShareChannel = ReturnType<typeof useShareContactDetails>["channels"][number];
