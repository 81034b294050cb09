import { useEffect, useEffectEvent, useState } from "react";
import { usePaginationData } from "./usePaginationData";

/** What one request brings of a paged list. */
interface Part<Item> {
  data?: Item[];
  count?: number;
}

/**
 * Fills the pages of a widget: `load` starts the requests of a page, when the widget first shows and
 * at each turn. Only the page that is shown takes answers, and a failed request changes nothing.
 * Key the widget by its customer, so that another one starts afresh.
 */
export function usePagedLoad<Item>(
  load: (page: number, isFirst: boolean) => Promise<Part<Item>>[],
) {
  const pages = usePaginationData<Item>();
  const [reloads, setReloads] = useState(0);
  const { page, initialLoading, setData, setCount, setInitialLoading } = pages;
  const start = useEffectEvent((shown: number) => load(shown, initialLoading));
  // biome-ignore lint/correctness/useExhaustiveDependencies: a reload starts the page again
  useEffect(() => {
    let isShown = true;
    const take = ({ data, count }: Part<Item>) => {
      if (!isShown) return;
      if (count !== undefined) setCount(count);
      if (data) setData(data);
      if (data) setInitialLoading(false);
    };
    Promise.all(start(page).map((part) => part.then(take).catch(() => {}))).then(() => {
      if (isShown) setInitialLoading(false);
    });
    return () => {
      isShown = false;
    };
  }, [page, reloads, setData, setCount, setInitialLoading]);
  return { ...pages, reload: () => setReloads((count) => count + 1) };
}
