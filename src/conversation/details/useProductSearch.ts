import { useState } from "react";
import { searchProducts } from "@/commerce/order/orderServices";
import { createTurns } from "@/foundation/newestRequest";
import type { ShopProduct } from "@/foundation/records/order";
import { renderErrorToast } from "@/foundation/toasts";
import { useRetry } from "@/foundation/ui/lists/useAttempts";

/** Searches a store at each change of the text. Another store counts from the next change on. */
export function useProductSearch(storeName = "") {
  const [query, setQuery] = useState("");
  /** Absent until something was searched for. */
  const [results, setResults] = useState<ShopProduct[]>();
  const [isSearching, setIsSearching] = useState(false);
  const [hasFailed, setHasFailed] = useState(false);
  const [takeTurn] = useState(createTurns);

  const search = async (text: string) => {
    setQuery(text);
    const isNewest = takeTurn();
    setIsSearching(text !== "");
    setHasFailed(false);
    if (!text) return setResults(undefined);
    try {
      const found = await findIn(storeName, text);
      if (isNewest()) setResults(found);
    } catch {
      if (isNewest()) {
        setHasFailed(true);
        renderErrorToast({ description: "Error while fetching products." });
      }
    }
    if (isNewest()) setIsSearching(false);
  };
  useRetry(hasFailed, () => void search(query));
  return { query, search, results, isSearching, hasFailed };
}

/** The search knows a store without the scheme that its connector may have. */
async function findIn(storeName: string, queryString: string): Promise<ShopProduct[]> {
  const name = storeName.replace("https://", "");
  return name ? searchProducts({ name, queryString, limit: 20 }) : [];
}
