import { useEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { colors } from "../../theme/tokens";
import { DOUBLE_TAP_MS } from "../DoubleTapGuard";
import { Overlay } from "../overlays/Overlay";
import { LoaderDots } from "./LoaderDots";

interface VMLoaderProps {
  isLoading: boolean;
  /** Called with false when the agent dismisses the dialog. */
  setisLoading?: (isLoading: boolean) => void;
}

/** Blocks the screen while a request runs. */
export function VMLoader({ isLoading, setisLoading }: VMLoaderProps) {
  const openedAt = useRef(0);
  useEffect(() => {
    if (isLoading) openedAt.current = Date.now();
  }, [isLoading]);
  // Not by the second half of the double tap that has opened it.
  const dismiss = () => {
    if (Date.now() - openedAt.current > DOUBLE_TAP_MS) setisLoading?.(false);
  };
  return (
    <Overlay isOpen={isLoading} onClose={setisLoading && dismiss} align="center">
      <View style={styles.box}>
        <LoaderDots width={100} />
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  box: { paddingVertical: 24, borderRadius: 5, backgroundColor: colors.background },
});
