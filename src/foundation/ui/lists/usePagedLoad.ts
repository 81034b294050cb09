import { useEffect, useEffectEvent, useRef, useState } from "react";
import { useAttempts } from "./useAttempts";
import { usePaginationData } from "./usePaginationData";

/** What one request brings of a paged list. */
interface Part<Item> {
  data?: Item[];
  /** Some services count nothing as null. */
  count?: number | null;
}

/**
 * Fills the pages of a widget: `load` starts the requests of a page, when the widget first shows and
 * at each turn; `isFirst` until all of them have come once. Only the page that is shown takes answers.
 * A failed request is tried anew when the agent looks again, and only takes away what belongs to
 * another page; `isMissing` says that there is nothing to show meanwhile, or no count.
 * Key the widget by its customer, so that another one starts afresh.
 */
export function usePagedLoad<Item>(
  load: (page: number, isFirst: boolean) => Promise<Part<Item>>[],
) {
  const pages = usePaginationData<Item>();
  const { page, data: shownData, setData, setCount, setInitialLoading } = pages;
  const { attempt, retry, tellFailure } = useAttempts();
  const [hasAll, setHasAll] = useState(false);
  const filledPage = useRef<number>(undefined);
  const [hasFailed, setHasFailed] = useState(false);
  const isEmpty = shownData.length === 0;
  const start = useEffectEvent((shown: number, _attempt: number) => {
    if (hasFailed && isEmpty) setInitialLoading(true);
    return load(shown, !hasAll);
  });
  useEffect(() => {
    let isShown = true;
    const take = ({ data, count }: Part<Item>) => {
      if (!isShown) return;
      if (count !== undefined) setCount(count ?? 0);
      if (!data) return;
      filledPage.current = page;
      setData(data);
      setInitialLoading(false);
    };
    Promise.allSettled(start(page, attempt).map((part) => part.then(take))).then((outcomes) => {
      if (!isShown) return;
      const isRefused = outcomes.some(({ status }) => status === "rejected");
      if (isRefused) tellFailure();
      else setHasAll(true);
      if (isRefused && filledPage.current !== page) setData([]);
      setHasFailed(isRefused);
      setInitialLoading(false);
    });
    return () => {
      isShown = false;
    };
  }, [page, attempt, tellFailure, setData, setCount, setInitialLoading]);
  return {
    ...pages,
    isMissing: hasFailed && (isEmpty || !hasAll),
    /** Until then the count is no 0. */
    isCounted: hasAll || hasFailed,
    reload: retry,
  };
}
