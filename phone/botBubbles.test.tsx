/** The bot's reports and the card of an order, as the phones draw them. */
import { expect, jest, test } from "@jest/globals";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { navigate } from "@/foundation/navigation/navigationRef";
import { LoneBubble } from "./bubble";

// The module is mocked, so navigate is a mock function that records its calls, and no navigation
// container has to stand around the bubble.
jest.mock("@/foundation/navigation/navigationRef");

/**
 * The record travels as JSON in the item's text, while type and mediaType stand both on the item
 * and in otherDetails. The same otherDetails object is handed back, so a caller can compare it
 * with what the press passes on.
 */
async function draw(type: string, mediaType: string, record: object) {
  const otherDetails = { id: "1", conversationId: "c", type, mediaType };
  const text = JSON.stringify(record);
  await render(
    <LoneBubble item={{ _id: "1", type, mediaType, text, user: { _id: 1 }, otherDetails }} />,
  );
  return otherDetails;
}

test("a failure is told in words too, not by its colour alone", async () => {
  await draw("bca", "text", { actionName: "UNABLE_TO_ORDER_CANCEL", value: 1042, apiError: true });
  expect(screen.getByText("Order #1042 : Cancel")).toBeTruthy();
  expect(screen.getByRole("img", { name: "Not done" })).toBeTruthy();
});

test("an order opens with its record and its message", async () => {
  const orderDetails = {
    orderLabel: "Order",
    orderId: 7,
    orderDbId: "order-7",
    appClientId: "shop",
  };
  const messageDetails = await draw("text", "order", orderDetails);
  await fireEvent.press(screen.getByText("Order #7"));
  // The card has parsed its record from JSON again, so the match is by content and not by
  // identity.
  expect(navigate).toHaveBeenCalledWith("OrderModal", { orderDetails, messageDetails });
});

test("a card that names no order opens nothing", async () => {
  // The mock is shared by the tests of this file, and the press in the test before would otherwise
  // count here.
  jest.mocked(navigate).mockClear();
  // This record lacks the orderDbId and appClientId of the one above, yet its card is still drawn
  // as "Order #8" and can be pressed.
  await draw("text", "order", { orderLabel: "Order", orderId: 8 });
  await fireEvent.press(screen.getByText("Order #8"));
  expect(navigate).not.toHaveBeenCalled();
});
