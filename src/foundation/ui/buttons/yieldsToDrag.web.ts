/** In a browser a press begins after a delay, and the moves until then go unnoticed. */
export const yieldsToDrag = { delayPressIn: 0, delayLongPress: 500 };
