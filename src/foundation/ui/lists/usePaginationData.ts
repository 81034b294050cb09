import { useState } from "react";
import { maxPage } from "../../lists";

/** The state of a widget that shows its items two a page. */
export function usePaginationData<Item>() {
  const [chosenPage, setPage] = useState(1);
  const [data, setData] = useState<Item[]>([]);
  const [count, setCount] = useState(0);
  const [initialLoading, setInitialLoading] = useState(true);
  // What is deleted takes its page with it.
  const page = Math.min(chosenPage, maxPage(count));
  return {
    page,
    data,
    count,
    initialLoading,
    setPage,
    setData,
    setCount,
    setInitialLoading,
    onPressPrevious: () => setPage(Math.max(1, page - 1)),
    onPressNext: () => setPage(Math.min(maxPage(count), page + 1)),
    maxPage,
  };
}
