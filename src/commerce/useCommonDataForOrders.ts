import { useNavigation } from "@react-navigation/native";
import { usePagedLoad } from "@/foundation/ui/lists/usePagedLoad";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import { useAppSelector } from "@/store/hooks";

/** What the widgets with a customer's orders, drafts and subscriptions share; `load` is that of `usePagedLoad`. */
export function useCommonDataForOrders<Item>(load: Parameters<typeof usePagedLoad<Item>>[0]) {
  const pages = usePagedLoad(load);
  return {
    orderPage: pages.page,
    orders: pages.data,
    setOrders: pages.setData,
    orderCount: pages.count,
    setOrderCount: pages.setCount,
    initialLoading: pages.initialLoading,
    isMissing: pages.isMissing,
    setInitialLoading: pages.setInitialLoading,
    onPressPrevious: pages.onPressPrevious,
    onPressNext: pages.onPressNext,
    maxOrderPage: pages.maxPage,
    config: useAppSelector((state) => state.auth.config),
    navigation: useNavigation(),
    currencySymbol: useCurrencySymbol(),
  };
}
