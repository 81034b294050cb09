/*
 * Ticks a hidden entry in the open list and checks what Done hands over. The insets are given by
 * hand, as no provider measures a screen here.
 */
import { expect, jest, test } from "@jest/globals";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { SafeAreaInsetsContext } from "react-native-safe-area-context";
import { DraggableList } from "@/customer/DraggableList";

test("what is ticked moves to the shown ones, and the whole list is handed over", async () => {
  const onEditModalSubmit = jest.fn();
  await render(
    <SafeAreaInsetsContext value={{ top: 47, bottom: 34, left: 0, right: 0 }}>
      <DraggableList
        heading="Widgets"
        isModalVisible
        loading={false}
        onModalClose={() => {}}
        visibleList={[{ label: "Orders", visible: true, data: 1 }]}
        hiddenList={[
          { label: "Notes", visible: false, data: 2 },
          { label: "Smile", visible: false, data: 3 },
        ]}
        onEditModalSubmit={onEditModalSubmit}
      />
    </SafeAreaInsetsContext>,
  );
  await fireEvent.press(screen.getByRole("checkbox", { name: "Smile" }));
  await fireEvent.press(screen.getByRole("button", { name: "Done" }));
  // The result is one list, with the shown entries before the hidden ones. Smile joins the end of
  // the shown ones and so passes Notes, which stood before it. Each entry keeps its data, so the
  // caller can still tell them apart.
  expect(onEditModalSubmit).toHaveBeenCalledWith([
    expect.objectContaining({ label: "Orders", visible: true, data: 1 }),
    expect.objectContaining({ label: "Smile", visible: true, data: 3 }),
    expect.objectContaining({ label: "Notes", visible: false, data: 2 }),
  ]);
});
