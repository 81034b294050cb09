export interface ArrangedItem {
  label: string;
  visible: boolean;
  key?: string;
}

export type Keyed<Item> = Item & { key: string };

/** Every visible item first, then the hidden ones, each group in its order. */
function regroup<Item extends ArrangedItem>(items: Item[]): Item[] {
  return [...items.filter(({ visible }) => visible), ...items.filter(({ visible }) => !visible)];
}

export function startArranging<Item extends ArrangedItem>(
  visibleList: readonly Item[],
  hiddenList: readonly Item[],
): Keyed<Item>[] {
  return [...visibleList, ...hiddenList].map((item, place) => ({
    ...item,
    key: item.key ?? `${item.label}-${place}`,
  }));
}

export function toggleVisible<Item extends ArrangedItem>(
  items: Keyed<Item>[],
  key: string,
): Keyed<Item>[] {
  return regroup(
    items.map((item) => (item.key === key ? { ...item, visible: !item.visible } : item)),
  );
}

/** Takes the order in which the keys stand after a drop. */
export function dropInOrder<Item extends ArrangedItem>(
  items: Keyed<Item>[],
  keys: readonly string[],
): Keyed<Item>[] {
  const places = new Map(keys.map((key, place) => [key, place]));
  const placeOf = ({ key }: Keyed<Item>) => places.get(key) ?? keys.length;
  return regroup([...items].sort((first, second) => placeOf(first) - placeOf(second)));
}
