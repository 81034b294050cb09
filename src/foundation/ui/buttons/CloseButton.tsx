import { StyleSheet } from "react-native";
import { closeCircleIconXml } from "../../icons/closeCircleIcon";
import { recolor } from "../../icons/recolor";
import { touchTarget } from "../../theme/tokens";
import { SvgIcon } from "../SvgIcon";
import { Tappable } from "./Tappable";

const iconXml = recolor(closeCircleIconXml, "#FAFBFB", "#E7E7E7");

interface CloseButtonProps {
  onPress?: () => void;
  size?: number;
}

export function CloseButton({ onPress, size }: CloseButtonProps) {
  return (
    <Tappable accessibilityLabel="Close" onPress={onPress} style={styles.button}>
      <SvgIcon xml={iconXml} size={size || 36} />
    </Tappable>
  );
}

const styles = StyleSheet.create({
  button: {
    minWidth: touchTarget,
    minHeight: touchTarget,
    alignItems: "center",
    justifyContent: "center",
  },
});
