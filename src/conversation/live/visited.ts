/** The conversations whose screen is open. */
export const visited = new Set<{ id: string }>();

export const isVisited = (id: string) => [...visited].some((one) => one.id === id);
