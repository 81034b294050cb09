import { Image, StyleSheet, View } from "react-native";
import { colors } from "../../theme/tokens";
import { AppIcon } from "../AppIcon";
import { Avatar } from "./Avatar";

interface AssigneeAvatarProps {
  /** The address of the agent's picture. */
  assineeImage?: string;
  conversationAssigneeName?: string;
  /** In steps of four points. */
  size?: number;
  backgroundColor?: string;
}

export function AssigneeAvatar({
  assineeImage,
  conversationAssigneeName,
  size = 5,
  backgroundColor = "#5F9EA0",
}: AssigneeAvatarProps) {
  if (!assineeImage)
    return (
      <Avatar
        name={conversationAssigneeName}
        size={size * 4}
        backgroundColor={backgroundColor}
        fontSize={8}
      />
    );
  return (
    <View aria-hidden style={styles.frame}>
      <AppIcon name="person" size={12} color={colors.placeholder} />
      <Image source={{ uri: assineeImage }} resizeMode="cover" style={styles.picture} />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: {
    width: 20,
    height: 20,
    alignItems: "center",
    justifyContent: "center",
    borderRadius: 10,
    overflow: "hidden",
    backgroundColor: colors.divider,
  },
  picture: { position: "absolute", width: 20, height: 20 },
});
