import { useNavigation } from "@react-navigation/native";
import { usePagedLoad } from "@/foundation/ui/lists/usePagedLoad";
import { useCurrencySymbol } from "@/services/abilities/useAbilities";
import { useAppSelector } from "@/store/hooks";

/** What the widgets with compact cards share; `load` is that of `usePagedLoad`. */
export function useCommonDataForOrders<Item>(load: Parameters<typeof usePagedLoad<Item>>[0]) {
  return {
    pages: usePagedLoad(load),
    config: useAppSelector((state) => state.auth.config),
    navigation: useNavigation(),
    currencySymbol: useCurrencySymbol(),
  };
}
