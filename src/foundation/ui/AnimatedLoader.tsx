import { Image, View } from "react-native";
import { useTheme } from "../theme/useTheme";
import { LoaderDots } from "./LoaderDots";

/** Fills the screen while there is nothing else to show. */
export function AnimatedLoader() {
  const { Images, Layout } = useTheme();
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
