/** Ids of the nodes that the knowledge-base panel builds around the backend's topics; never sent. */
export const INITIAL_PAGE = "INITIAL_PAGE";
export const HOME_SCENARIO = "HOME";
export const POPULAR_TOPICS_SCENARIO = "POPULAR_TOPICS";
export const SUGGESTED_SCENARIOS = "SUGGESTED_SCENARIOS";
export const ORDER_SCENARIOS = "ORDER_SCENARIOS";
export const YOUR_ORDERS = "YOUR_ORDERS";
