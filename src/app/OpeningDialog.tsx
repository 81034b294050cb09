import { useIsFocused } from "@react-navigation/native";
import { VMLoader } from "@/foundation/ui/loaders/VMLoader";
import { useAppDispatch, useAppSelector } from "@/store/hooks";
import { setDeepLinkLoading } from "@/store/screens/deepLinkSlice";
import { homePhase } from "@/store/startup/homePhase";

/** Stands over every screen while a link or a notification waits for its conversation. */
export function OpeningDialog() {
  const dispatch = useAppDispatch();
  const isOpening = useAppSelector(({ deepLink }) => deepLink.loading);
  const isHomeLoading = useAppSelector((state) => homePhase(state) === "loading");
  // The home's own loader says it already, unless a modal screen covers that.
  const isSaid = useIsFocused() && isHomeLoading;
  return (
    <VMLoader
      isLoading={isOpening && !isSaid}
      setisLoading={(loading) => dispatch(setDeepLinkLoading({ loading }))}
    />
  );
}
