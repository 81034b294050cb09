/*
 * Lets an agent choose the inbox tabs, the look of the conversation cards and whether a sent mail
 * can be undone. SettingsScreen gets the first values from firstChoices and hands the current
 * choices and a change function to the children, which report one field at a time. Writing goes to
 * two places: the tab filter and the undo flag are saved with the account, the layout as an agent
 * attribute. The groups of options are plain data, so a further option needs no new markup.
 */
import { Dimensions, View } from "react-native";
import {
  CHATS_TICKETS_TAB_TYPE,
  DETAILED_LAYOUT,
  FOCUSED_LAYOUT,
  SNOOZED_CLOSED_TAB_TYPE,
} from "@/foundation/constants";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { UCPWidgets } from "@/services/models/ucpWidgets";
import { saveDetails } from "@/services/session/account";
import { useAppSelector } from "@/store/hooks";
import { Section, SettingsScreen } from "../kit";
import { InboxOptionCards } from "./InboxOptionCards";
import {
  basicCardIllustrationXml,
  channelTabsIllustrationXml,
  detailedCardIllustrationXml,
  statusTabsIllustrationXml,
} from "./illustrations";
import { firstChoices } from "./inboxChoices";
import { UndoMessageSection } from "./UndoMessageSection";

/**
 * Read once when the module loads, so the picture boxes keep their size if the window changes
 * later.
 */
const screen = Dimensions.get("window");
/**
 * On a window of 390 by 844 this gives a box of 310 by about 65.
 */
const tabsBox = { width: screen.width - 80, height: screen.height / 13 };

interface OptionGroup {
  header: string;
  subHeader: string;
  /**
   * Names the choice that the group reads and changes, and serves as the React key of the group,
   * so two groups must not share a field.
   */
  field: "activeTabFilterType" | "layout";
  /**
   * The value is compared with the current choice and is also what gets saved; the box is the size
   * at which the picture is shown.
   */
  options: { label: string; value: string; xml: string; box: { width: number; height: number } }[];
}

const optionGroups: OptionGroup[] = [
  {
    header: "Inbox tabs",
    subHeader: "Choose how you would like to filter your conversations in Inbox",
    field: "activeTabFilterType",
    options: [
      {
        label: "Status in tabs (recommended)",
        value: SNOOZED_CLOSED_TAB_TYPE,
        xml: statusTabsIllustrationXml,
        box: tabsBox,
      },
      {
        label: "Channel type in tabs",
        value: CHATS_TICKETS_TAB_TYPE,
        xml: channelTabsIllustrationXml,
        box: tabsBox,
      },
    ],
  },
  {
    header: "Conversation list",
    subHeader: "Choose between a compact and detailed view of conversation cards",
    field: "layout",
    options: [
      {
        label: "Basic Cards",
        value: FOCUSED_LAYOUT,
        xml: basicCardIllustrationXml,
        box: { width: screen.width - 65, height: screen.height / 8 },
      },
      {
        label: "Detailed Cards",
        value: DETAILED_LAYOUT,
        xml: detailedCardIllustrationXml,
        box: { width: screen.width - 68, height: screen.height / 5 },
      },
    ],
  },
];

/** Of two writes one may fail alone: the log tells which. */
const logged = (write: Promise<unknown>) =>
  write.catch((failure: unknown) => {
    // The failure is thrown again after logging. If it were swallowed here, the promise would
    // resolve and the screen would take a failed write for a success.
    console.error("error", failure);
    throw failure;
  });

/** How the inbox is split and drawn, and whether a sent mail can be taken back. */
export function InboxSettings() {
  // The workspace goes into firstChoices along with the agent. The results offersTabs and
  // offersUndo decide which parts appear below. They only hide controls: the write passes on the
  // tab filter and the undo flag whether or not they were offered.
  const workspace = useAppSelector(({ auth }) => auth.currentTenant);
  return (
    <SettingsScreen
      title="Inbox Settings"
      firstValues={(agent) => firstChoices(agent, workspace)}
      write={({ activeTabFilterType, layout, undoMessage }, id, { email, role }) => [
        logged(saveDetails(id, { userEmail: email, role, activeTabFilterType, undoMessage, id })),
        logged(UCPWidgets.setAgentAttribute(id, "layout", layout)),
      ]}
    >
      {(choices, change) => (
        <>
          {optionGroups
            .filter(({ field }) => field !== "activeTabFilterType" || choices.offersTabs)
            .map(({ header, subHeader, field, options }) => (
              <View key={field}>
                <Section headerText={header} subHeaderText={subHeader} />
                <InboxOptionCards
                  label={header}
                  optionsList={options.map(({ label, value, xml, box }) => ({
                    buttonText: label,
                    isSelected: choices[field] === value,
                    // The computed key sends just this group's field, for example { layout:
                    // DETAILED_LAYOUT }, so the other choices are not named in the change.
                    onPress: () => change({ [field]: value }),
                    image: <SvgIcon xml={xml} {...box} />,
                  }))}
                />
              </View>
            ))}
          {choices.offersUndo && (
            <>
              <Section
                headerText="Undo sent message"
                subHeaderText="Choose if you want to undo a sent message"
              />
              <UndoMessageSection
                undoMessage={choices.undoMessage}
                onToggle={(undoMessage) => change({ undoMessage })}
              />
            </>
          )}
        </>
      )}
    </SettingsScreen>
  );
}
