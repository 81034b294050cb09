import { useState } from "react";

const PAGE_SIZE = 2;

export function maxPage(itemCount: number): number {
  return Math.max(1, Math.ceil(itemCount / PAGE_SIZE));
}

/** The state of a widget that shows its items two a page. */
export function usePaginationData<Item>() {
  const [page, setPage] = useState(1);
  const [data, setData] = useState<Item[]>([]);
  const [count, setCount] = useState(0);
  const [initialLoading, setInitialLoading] = useState(true);
  return {
    page,
    data,
    count,
    initialLoading,
    setData,
    setCount,
    setInitialLoading,
    onPressPrevious: () => setPage((current) => (current === 1 ? current : current - 1)),
    onPressNext: () => setPage((current) => (current === maxPage(count) ? current : current + 1)),
    maxPage,
  };
}
