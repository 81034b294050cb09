/*
 * Draws the list that a tool has opened as a scrolling strip of buttons with a cross at its end.
 * The provider's context supplies the format's name and the entries; each entry becomes a toggle
 * for that one format, and the cross asks the provider to close the list.
 */
import { ScrollView, View } from "react-native";
import { radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { Text } from "@/foundation/ui/Text";
import { formatType } from "./formats";
import { useToolbar } from "./ToolbarProvider";
import { restyled } from "./toolbarTheme";
import { ToggleColorButton, ToggleIconButton, ToggleTextButton } from "./tools";

/** The entries of the open list. It lies under the row of tools until the area has grown. */
export function SelectionBar() {
  const { theme, styles, selectionName, options, hide } = useToolbar();
  // The name outlasts the closing motion, so the bar stays until the area has shrunk and the
  // provider clears the list.
  if (!selectionName) return null;

  const look = styles?.selection;
  const bar = restyled(look?.root, {
    position: "absolute",
    top: 0,
    width: "100%",
    height: theme.size + 4,
    flexDirection: "row",
    backgroundColor: theme.overlay,
  });
  // By default the border has the bar's own colour, so it takes up room without showing.
  const closeBox = restyled(look?.close?.view, {
    height: theme.size - 6,
    justifyContent: "center",
    paddingHorizontal: spacing.sm,
    borderWidth: 1,
    borderColor: theme.overlay,
    borderRadius: radii.sm,
  });
  return (
    <View style={bar}>
      <ScrollView
        horizontal
        bounces={false}
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="always"
        contentContainerStyle={restyled(look?.scroll, { flexGrow: 1, justifyContent: "center" })}
      >
        {options.map(({ name, type, source, valueOn, valueOff }) => {
          const toggle = { name: selectionName, valueOn, valueOff };
          // A colour button needs a colour to show. An entry of the colour type whose value is
          // `true` or a number falls through to a text button with its name, while "#f00" gets the
          // colour button.
          if (type === formatType.color && valueOn !== true && typeof valueOn !== "number")
            return <ToggleColorButton key={name} {...toggle} />;
          if (type === formatType.icon)
            return <ToggleIconButton key={name} {...toggle} source={source} />;
          return <ToggleTextButton key={name} {...toggle} valueName={name} />;
        })}
      </ScrollView>
      <Tappable
        accessibilityLabel="Close list"
        onPress={hide}
        style={{ width: touchTarget, alignItems: "center", justifyContent: "center" }}
      >
        <View style={closeBox}>
          <Text weight={700} style={restyled(look?.close?.text, { color: theme.color })}>
            ×
          </Text>
        </View>
      </Tappable>
    </View>
  );
}
