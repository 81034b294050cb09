import { useEffect, useState } from "react";
import { Image, View } from "react-native";
import { useTheme } from "../../theme/useTheme";
import { LoaderDots } from "./LoaderDots";

/** A shorter wait shows nothing: a loader that flashes by makes it feel longer. */
const PATIENCE_MS = 250;

/** Fills the screen while there is nothing else to show. */
export function AnimatedLoader() {
  const { Images, Layout } = useTheme();
  const [isLong, setIsLong] = useState(false);
  useEffect(() => {
    const timer = setTimeout(() => setIsLong(true), PATIENCE_MS);
    return () => clearTimeout(timer);
  }, []);
  if (!isLong) return null;
  return (
    <View style={[Layout.fill, Layout.colCenter]}>
      <Image
        source={Images.logo}
        accessibilityLabel="Velmarion"
        style={{ width: 200, height: 200 }}
      />
      <LoaderDots width={200} />
    </View>
  );
}
