/*
 * Builds the bar's buttons on one private base, which sets a small visible face inside a larger
 * touch target. The buttons differ in label, face and content, and leave presses to the caller.
 * Their icons are SVG strings, some of them recoloured from their stock colour before they are
 * drawn. Whether a button is active, expanded or busy comes in as a prop, so nothing is remembered
 * here.
 */
import type { ReactNode } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { hashIconXml } from "@/foundation/icons/hashIcon";
import { recolor } from "@/foundation/icons/recolor";
import { colors, radii, touchTarget } from "@/foundation/theme/tokens";
import { Tappable, type TappableProps } from "@/foundation/ui/buttons/Tappable";
import { Spinner } from "@/foundation/ui/loaders/Spinner";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { formatIconXml, plusIconXml, sendIconXml } from "./barIcons";

/**
 * Colours the border and the letters of the AI button while the assistant is visible.
 */
const ASSISTANT = "#5A5DF0";
const SEND = "#0067C7";

interface Pressed {
  onPress: () => void;
}

/**
 * Draws at 16 whatever size the SVG declares: the send icon's 17 and the private note's 20 both
 * come out at 16.
 */
export const CustomSvgIcon = ({ xml }: { xml: string }) => <SvgIcon xml={xml} size={16} />;

/** The round button that opens the plus tray; the collapsed composer shows it too. */
export function RoundButton({ icon, onPress }: Pressed & { icon: string }) {
  return (
    <BarButton accessibilityLabel="Add to message" onPress={onPress} face={styles.round}>
      <CustomSvgIcon xml={icon} />
    </BarButton>
  );
}

export function PlusButton({ onPress, isActive }: Pressed & { isActive: boolean }) {
  // When active, the icon keeps the black it is drawn in. The "black" passed to `recolor` is the
  // stock colour noted beside the icon, so the two must change together.
  const icon = isActive ? plusIconXml : recolor(plusIconXml, "black", colors.icon);
  return <RoundButton icon={icon} onPress={onPress} />;
}

/**
 * Needs no `recolor`: the icon is shown in its stock colour, as this button has no second state.
 */
export function FormatButton({ onPress }: Pressed) {
  return (
    <BarButton accessibilityLabel="Format" onPress={onPress}>
      <CustomSvgIcon xml={formatIconXml} />
    </BarButton>
  );
}

export function MacroButton({ onPress }: Pressed) {
  return (
    <BarButton accessibilityLabel="Macros" onPress={onPress}>
      <CustomSvgIcon xml={hashIconXml} />
    </BarButton>
  );
}

export function AiAssistButton({
  onPress,
  aiAssistVisible,
}: Pressed & { aiAssistVisible: boolean }) {
  // The letters do not grow with the system's font size, because their box is fixed at 28 by 24.
  // `boxed` sets the border's width only, so its colour has to be given here.
  return (
    <BarButton
      accessibilityLabel="AI assistant"
      aria-expanded={aiAssistVisible}
      onPress={onPress}
      face={[styles.boxed, { borderColor: aiAssistVisible ? ASSISTANT : colors.faint }]}
    >
      <Text
        size="xs"
        weight={600}
        color={aiAssistVisible ? ASSISTANT : colors.icon}
        allowFontScaling={false}
      >
        AI
      </Text>
    </BarButton>
  );
}

/**
 * `isBusy` swaps the icon for a spinner of the same colour and is announced through `aria-busy`.
 * The face keeps its fixed size, so the bar does not shift when sending starts or ends.
 */
export function SendButton({ onPress, isBusy }: Pressed & { isBusy: boolean }) {
  return (
    <BarButton accessibilityLabel="Send" aria-busy={isBusy} onPress={onPress} face={styles.send}>
      {isBusy ? (
        <Spinner size="small" color={SEND} />
      ) : (
        <CustomSvgIcon xml={recolor(sendIconXml, colors.iconDark, SEND)} />
      )}
    </BarButton>
  );
}

/** A small face within a target that a finger can hit. */
function BarButton({
  face,
  children,
  ...button
}: TappableProps & { face?: StyleProp<ViewStyle>; children: ReactNode }) {
  // `style` comes after the spread, so one passed by a caller would be replaced; a button's looks
  // go in `face`. Without a `face`, the inner view is just as large as its content. `centred` is
  // needed twice: once for the face in the target, once for the content in the face.
  return (
    <Tappable {...button} style={[styles.centred, styles.target]}>
      <View style={[styles.centred, face]}>{children}</View>
    </Tappable>
  );
}

/**
 * `target` alone sets the area that takes a touch. The sizes of the faces can change without
 * moving the neighbouring buttons, as long as they fit within it.
 */
const styles = StyleSheet.create({
  centred: { alignItems: "center", justifyContent: "center" },
  target: { width: touchTarget, height: touchTarget },
  round: {
    width: 30,
    height: 30,
    borderWidth: 1,
    borderColor: colors.faint,
    borderRadius: radii.pill,
    backgroundColor: "#FAFBFB",
  },
  boxed: { width: 28, height: 24, borderWidth: 1, borderRadius: radii.sm },
  send: { width: 36, height: 32, borderRadius: radii.md, backgroundColor: "#E3F0FF" },
});
