import { useNavigation } from "@react-navigation/native";
import { type ReactNode, useRef, useState } from "react";
import { KeyboardAvoidingView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { colors, spacing } from "@/foundation/theme/tokens";
import { ContainerHeader } from "@/foundation/ui/ContainerHeader";
import { useObservable } from "@/foundation/ui/hooks/useObservable";
import { useOnChange } from "@/foundation/ui/hooks/useOnChange";
import { useTouched } from "@/foundation/ui/hooks/useTouched";
import { NothingFound } from "@/foundation/ui/lists/NothingFound";
import { FormScroller } from "@/foundation/ui/overlays/FormScroller";
import { runningTasks } from "@/foundation/unlessRunning";
import { ownerOf } from "@/store/editor/owner";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { isAgentKnown } from "@/store/session/agent";
import { useStartupLoad } from "@/store/startup/useStartupLoad";
import { SettingsPrimaryButton } from "./SettingsPrimaryButton";
import { SETTINGS_SAVE, type SettingsPlace, saveSettings } from "./saveSettings";

interface SettingsScreenProps<Values extends object> extends SettingsPlace<Values> {
  title: string;
  /** What is typed here waits for the next visit where a link closes the screen. Choices don't. */
  typed?: readonly (keyof Values)[];
  /** The screen's sections. */
  children: (values: Values, change: (changed: Partial<Values>) => void) => ReactNode;
}

/** What the save that runs now has taken from which form: the agent may leave and look again. */
const beingSaved = new Map<string, object>();

/**
 * The frame of the screens that edit the agent's own record. It reads the values as the record is there, since
 * no save may write blanks over it, and after a save. What the agent has not touched is saved as it is by then.
 */
export function SettingsScreen<Values extends object>(props: SettingsScreenProps<Values>) {
  const hasRecord = useAppSelector(isAgentKnown);
  return hasRecord ? <SettingsForm {...props} /> : <UnknownAgent title={props.title} />;
}

function UnknownAgent({ title }: { title: string }) {
  const navigation = useNavigation();
  const { hasFailed } = useStartupLoad(({ auth }) => auth.getCurrentUser);
  return (
    <SafeAreaView edges={["top", "bottom"]} style={styles.page}>
      <ContainerHeader
        leftButtonText="Cancel"
        leftButtonOnPress={() => navigation.goBack()}
        headerText={title}
      />
      <NothingFound load={{ isLoading: !hasFailed, hasFailed }} />
    </SafeAreaView>
  );
}

function SettingsForm<Values extends object>({
  title,
  typed = [],
  children,
  ...place
}: SettingsScreenProps<Values>) {
  const agent = useAppSelector(({ auth }) => auth.currentUser);
  const name = `${useAppSelector(ownerOf)}/${title}`;
  const [opened, setOpened] = useState(() => ({
    ...place.firstValues(agent),
    ...beingSaved.get(name),
  }));
  const { values, touched, touch, settle } = useTouched(opened, name, typed);
  /** Whether the last save, if any, is without the agent's latest edits. */
  const isBehind = useRef(false);
  const isSaving = useObservable(runningTasks, (tasks) => tasks.has(SETTINGS_SAVE));
  // By now the record has what was being saved, or never will.
  useOnChange(isSaving, () => isSaving || setOpened(place.firstValues(agent)));
  const dispatch = useAppDispatch();
  const navigation = useNavigation();
  // The agent may have left before a save ends, or before the screen has slid out.
  const close = () => {
    if (navigation.isFocused()) navigation.goBack();
  };
  const change = (changed: Partial<Values>) => {
    isBehind.current = true;
    touch(() => changed);
  };
  const save = async () => {
    isBehind.current = false;
    beingSaved.set(name, touched);
    const isSaved = await dispatch(saveSettings(place, touched));
    beingSaved.delete(name);
    // What was typed while it ran would go with the screen.
    if (!isSaved || isBehind.current) return;
    settle();
    close();
  };
  return (
    <SafeAreaView edges={["top", "bottom"]} style={styles.page}>
      <KeyboardAvoidingView behavior="padding" style={styles.page}>
        <ContainerHeader leftButtonText="Cancel" leftButtonOnPress={close} headerText={title} />
        <View style={styles.area}>
          <FormScroller>
            <View style={styles.sections}>{children(values, change)}</View>
          </FormScroller>
        </View>
        <View style={styles.footer}>
          <SettingsPrimaryButton buttonText="Save Settings" onPress={save} isLoading={isSaving} />
        </View>
      </KeyboardAvoidingView>
    </SafeAreaView>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: colors.background },
  area: { flex: 1, backgroundColor: "#f3f3f3" },
  sections: { paddingHorizontal: spacing.lg, paddingBottom: spacing.xl },
  footer: { paddingHorizontal: spacing.lg, paddingVertical: spacing.md },
});
