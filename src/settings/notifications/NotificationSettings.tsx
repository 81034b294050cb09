/*
 * Builds the notifications screen from the `choiceGroups` table. `SettingsScreen` takes its
 * opening values from `firstChoices` and hands the current choices and `change` to the render
 * function, which draws a caption and a radio list for each group. A tap changes one field, while
 * `write` sends the whole set of choices.
 */
import { View } from "react-native";
import { NOTHING } from "@/foundation/constants/agentSettings";
import { saveDetails } from "@/services/session/account";
import { Section, SettingsScreen } from "../kit";
import { NotificationOptionList } from "./NotificationOptionList";
import { choiceGroups, firstChoices } from "./notificationChoices";

/** What notifies the agent, where and when. */
export const NotificationSettings = () => (
  <SettingsScreen
    title="Notifications"
    firstValues={firstChoices}
    write={(notificationSettings, id, { email, role }) => [
      saveDetails(id, { userEmail: email, role, notificationSettings, id }),
    ]}
  >
    {(choices, change) =>
      choiceGroups.map(({ caption, field, options, needsNotifications }) => {
        // At `NOTHING` the groups that need notifications are dimmed and locked, but their own
        // choices are kept and return with them.
        const isOff = needsNotifications && choices.notifyUserOn === NOTHING;
        return (
          <View key={caption} style={isOff && { opacity: 0.5 }}>
            <Section subHeaderText={caption} />
            <NotificationOptionList
              label={caption}
              disableSection={isOff}
              optionsList={options.map(({ label, value }) => ({
                buttonText: label,
                isSelected: choices[field] === value,
                onPress: () => change({ [field]: value }),
              }))}
            />
          </View>
        );
      })
    }
  </SettingsScreen>
);
