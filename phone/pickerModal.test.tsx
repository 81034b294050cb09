/*
 * Renders PickerModal with a bottom inset of 34 points and checks that its content keeps exactly
 * that distance.
 */
import { expect, test } from "@jest/globals";
import { render, screen } from "@testing-library/react-native";
import { StyleSheet, Text } from "react-native";
import { SafeAreaInsetsContext } from "react-native-safe-area-context";
import { PickerModal } from "@/conversation/pickers/PickerModal";

test("a picker ends above the system's bar", async () => {
  await render(
    <SafeAreaInsetsContext value={{ top: 47, bottom: 34, left: 0, right: 0 }}>
      <PickerModal isOpen onClose={() => {}}>
        <Text>Last row</Text>
      </PickerModal>
    </SafeAreaInsetsContext>,
  );
  let below = 0;
  // Sums the bottom padding of all views around the row: 0 would mean the inset was forgotten, 68
  // that two layers added it.
  for (let view = screen.getByText("Last row").parent; view; view = view.parent) {
    below += StyleSheet.flatten(view.props.style)?.paddingBottom ?? 0;
  }
  expect(below).toBe(34);
});
