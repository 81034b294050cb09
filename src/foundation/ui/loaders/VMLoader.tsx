import { StyleSheet, View } from "react-native";
import { colors } from "../../theme/tokens";
import { Overlay } from "../overlays/Overlay";
import { LoaderDots } from "./LoaderDots";

interface VMLoaderProps {
  isLoading: boolean;
  /** Called with false when the agent dismisses the dialog. */
  setisLoading?: (isLoading: boolean) => void;
}

/** Blocks the screen while a request runs. */
export function VMLoader({ isLoading, setisLoading }: VMLoaderProps) {
  return (
    <Overlay
      isOpen={isLoading}
      onClose={setisLoading && (() => setisLoading(false))}
      align="center"
    >
      <View style={styles.box}>
        <LoaderDots width={100} />
      </View>
    </Overlay>
  );
}

const styles = StyleSheet.create({
  box: { paddingVertical: 24, borderRadius: 5, backgroundColor: colors.background },
});
