/*
 * Runs one order through the formatter twice, first with nothing selected and then with a
 * selection whose keys differ in order from the products. Both cases spread the shared `order` and
 * add only the selection, so a change to it reaches both.
 */
import { expect, test } from "vitest";
import { getTheFormattedOrderData } from "./formattedOrder";

const order = {
  orderInfo: {
    id: "o1",
    appClientId: "shop",
    orderNumber: 1001,
    status: "fulfilled",
    amount: "59.90",
    itemsCount: 3,
  },
  storeLogoUrl: "https://assets.example/logo.png",
};

// The order names no currency, so "$" is filled in.
test("an order is linked without a selection", () => {
  expect(
    getTheFormattedOrderData({ ...order, selectedProducts: [], quantities: {}, products: [] }),
  ).toEqual({
    storeLogoURL: "https://assets.example/logo.png",
    orderLabel: "Order",
    orderId: 1001,
    status: "fulfilled",
    currency: "$",
    orderDbId: "o1",
    appClientId: "shop",
    amount: { label: "AMT", value: "59.90" },
    qty: { label: "ITEMS", value: 3, measureLabel: "items" },
    selectedItems: { header: "Selected items", items: [] },
  });
});

test("the selected products come in the order of the selection, without unknown ones", () => {
  const { selectedItems } = getTheFormattedOrderData({
    ...order,
    selectedProducts: ["2:20", "9:90", "1:10"],
    quantities: { "2:20": 3, "1:10": 1 },
    products: [
      { id: "1", productId: "10", name: "Mug", price: 8 },
      { id: "2", productId: "20", name: "Tea", price: "4.5", imageURL: ["tea.png"] },
    ],
  });
  // The key "9:90" matches no product and leaves no gap. Tea's price is text, yet 3 × "4.5" gives
  // 13.5. Mug has no picture: `toEqual` treats its undefined `imageURL` as absent.
  expect(selectedItems.items).toEqual([
    {
      itemId: "2",
      productId: "20",
      itemLabel: "Tea",
      imageURL: ["tea.png"],
      selectedCount: 3,
      calculatedPrice: 13.5,
    },
    { itemId: "1", productId: "10", itemLabel: "Mug", selectedCount: 1, calculatedPrice: 8 },
  ]);
});
