/*
 * Draws the first page of the view form: emoji, name, the choice of who sees the view and, for a
 * shared one, a row that leads to the list of agents. Values come in through props and changes go
 * out through the setters, so the page keeps no state. The emoji picker and the sheet of agents
 * belong to the caller, and this page just asks for them to be opened.
 */
import { Keyboard, Pressable, StyleSheet, TextInput, View } from "react-native";
import { Assignees } from "@/foundation/assignees";
import { SHARING_TYPE_SHARED } from "@/foundation/constants";
import { fontFace } from "@/foundation/theme/fontFace";
import { colors, fontSizes, radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { AppIcon } from "@/foundation/ui/AppIcon";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { RadioGroup } from "@/foundation/ui/inputs/RadioGroup";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { iconImage } from "../icons/viewEmoji";
import { visibilities } from "./viewDraft";

interface CreateViewLandingPageProps {
  viewEmoji: string;
  setEmojiPickerVisible: (isVisible: boolean) => void;
  viewName: string;
  setViewName: (name: string) => void;
  /**
   * May be a value that is not among `visibilities`, in which case no radio button is chosen.
   */
  visibility: string;
  setvisibility: (visibility: string) => void;
  shareViewWith: string[];
  setOpenBottomSheet: (isOpen: boolean) => void;
}

/** What a view is called, and who sees it. */
export function CreateViewLandingPage({
  viewEmoji,
  setEmojiPickerVisible,
  viewName,
  setViewName,
  visibility,
  setvisibility,
  shareViewWith,
  setOpenBottomSheet,
}: CreateViewLandingPageProps) {
  // Where the text stands for an icon, its image is drawn. Otherwise the text itself is shown as a
  // character.
  const image = iconImage(viewEmoji);
  const [first, ...others] = shareViewWith;
  // Names the first agent and counts the rest: three ids give the name of the first and "+ 2", a
  // single one gives "+ 0". With no ids `first` is undefined, and nothing follows "Share with".
  const shares = first && `${Assignees.getTeamMateName(first)} + ${others.length}`;
  // A tap beside the fields puts the keyboard away. The wrapper is neither an accessible element
  // nor a tab stop, as it would otherwise stand before screen readers as one big button around the
  // fields.
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={Keyboard.dismiss} style={styles.page}>
      <View style={styles.head}>
        <Tappable
          accessibilityLabel="Choose an emoji"
          onPress={() => setEmojiPickerVisible(true)}
          style={styles.emoji}
        >
          {image ? (
            <SvgIcon xml={image} size={24} />
          ) : (
            <Text size={24} allowFontScaling={false}>
              {viewEmoji}
            </Text>
          )}
        </Tappable>
        <TextInput
          accessibilityLabel="Name"
          placeholder="Name"
          placeholderTextColor={colors.placeholder}
          value={viewName}
          onChangeText={setViewName}
          style={styles.name}
        />
      </View>
      <Text weight={500} style={styles.caption}>
        Who all can see this ?
      </Text>
      <RadioGroup
        label="Who all can see this ?"
        options={visibilities}
        value={visibilities.find(({ value }) => value === visibility)?.value}
        onChange={setvisibility}
      />
      {visibility === SHARING_TYPE_SHARED && (
        <Tappable
          onPress={() => {
            // The name field may still hold the keyboard open at this point, so it is dismissed
            // before the sheet is asked for.
            Keyboard.dismiss();
            setOpenBottomSheet(true);
          }}
          style={styles.sharing}
        >
          <AppIcon name="people-outline" size={20} color={colors.icon} />
          <Text style={styles.agents}>Share with {shares}</Text>
          <AppIcon name="chevron-down" size={20} color={colors.icon} />
        </Tappable>
      )}
    </Pressable>
  );
}

/**
 * On the web, `minWidth: 0` lets the name field shrink beside the emoji, and the outline without
 * width takes away the browser's focus ring.
 */
const styles = StyleSheet.create({
  page: { flex: 1, padding: spacing.lg, backgroundColor: colors.background },
  head: { flexDirection: "row", alignItems: "center", gap: spacing.md },
  emoji: {
    width: 48,
    height: 48,
    alignItems: "center",
    justifyContent: "center",
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.sm,
  },
  name: {
    flex: 1,
    minWidth: 0,
    minHeight: 48,
    borderBottomWidth: 1,
    borderColor: colors.border,
    fontFamily: fontFace(),
    fontSize: fontSizes.md,
    color: colors.text,
    outlineStyle: "solid",
    outlineWidth: 0,
  },
  caption: { marginTop: spacing.xl, marginBottom: spacing.xs },
  sharing: {
    minHeight: touchTarget + 4,
    flexDirection: "row",
    alignItems: "center",
    gap: spacing.sm,
    marginTop: spacing.sm,
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radii.sm,
  },
  agents: { flex: 1 },
});
