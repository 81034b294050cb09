import { StyleSheet, View } from "react-native";
import type { ViewIconSource } from "../../icons/viewIcons";
import { GenericAvatar } from "../avatars/GenericAvatar";
import { SvgIcon } from "../SvgIcon";

const SIZE = 18;

/** What stands before the name of a built-in view. */
export function ViewIcon({ icon }: { icon: ViewIconSource }) {
  return (
    <View style={styles.box}>
      {"xml" in icon ? (
        <SvgIcon xml={icon.xml} size={SIZE} />
      ) : (
        <GenericAvatar assigneeImage={icon.picture} size={5} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // The avatar is a little larger; the names still stand in one line.
  box: { width: SIZE, height: SIZE, alignItems: "center", justifyContent: "center" },
});
