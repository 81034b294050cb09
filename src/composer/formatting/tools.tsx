import type { ReactNode } from "react";
import { type TextStyle, View, type ViewStyle } from "react-native";
import { recolor } from "@/foundation/icons/recolor";
import { capitalize } from "@/foundation/people";
import { radii, spacing, touchTarget } from "@/foundation/theme/tokens";
import { Tappable } from "@/foundation/ui/buttons/Tappable";
import { SvgIcon } from "@/foundation/ui/SvgIcon";
import { Text } from "@/foundation/ui/Text";
import { type FormatValue, formatType } from "./formats";
import { ICON_INK } from "./icons";
import { useToolbar } from "./ToolbarProvider";
import type { ToolDescription } from "./toolbarData";
import { restyled, type ToolStyles } from "./toolbarTheme";

const ICON_SIZE = 28;

/** For screen readers, where a format's own name says too little. */
const SPOKEN: Record<string, string> = {
  close: "Close formatting",
  strike: "Strikethrough",
  "list ordered": "Numbered list",
  "list bullet": "Bulleted list",
};

function spoken(name: string, value: FormatValue = true): string {
  const words = value === true ? name : `${name} ${value || "none"}`;
  return SPOKEN[words] ?? capitalize(words);
}

export function ToolSet({ tools }: { tools: ToolDescription[] }) {
  const { styles } = useToolbar();
  return (
    <View style={restyled(styles?.toolbar?.toolset?.root, { flexDirection: "row" })}>
      {tools.map(({ type, values = [], ...tool }) => {
        const key = `${tool.name} ${tool.valueOn}`;
        if (type === formatType.select) return <ListButton key={key} {...tool} items={values} />;
        if (type === formatType.color)
          return <ColorListButton key={key} {...tool} items={values} />;
        return <ToggleIconButton key={key} {...tool} />;
      })}
    </View>
  );
}

export function ToolbarSeparator({ color = "#737373" }: { color?: string }) {
  return <View style={{ width: 0, marginVertical: spacing.xs, backgroundColor: color }} />;
}

interface ToggleProps {
  name: string;
  valueOn: FormatValue;
  valueOff?: FormatValue;
}

function useToggle({ name, valueOn, valueOff = false }: ToggleProps) {
  const { apply, isSelected } = useToolbar();
  const isOn = isSelected(name, valueOn);
  return {
    label: spoken(name, valueOn),
    isOn,
    onPress: () => apply(name, isOn ? valueOff : valueOn),
  };
}

/** Without an icon it shows what it is called. */
export function ToggleIconButton({ source, ...toggle }: ToggleProps & { source?: string }) {
  const look = useToolbar().styles?.selection?.iconToggle;
  const tool = useToggle(toggle);
  return (
    <Tool {...tool} look={look}>
      {source ? <ToolIcon source={source} /> : <ToolText text={tool.label} restyle={look?.image} />}
    </Tool>
  );
}

export function ToggleTextButton({ valueName, ...toggle }: ToggleProps & { valueName: string }) {
  const look = useToolbar().styles?.selection?.iconToggle;
  const tool = useToggle(toggle);
  return (
    <Tool {...tool} label={valueName} look={look}>
      <ToolText text={valueName} restyle={look?.image} />
    </Tool>
  );
}

export function ToggleColorButton(toggle: ToggleProps) {
  const { theme, styles } = useToolbar();
  const look = styles?.selection?.colorToggle;
  const tool = useToggle(toggle);
  const color = typeof toggle.valueOn === "string" ? toggle.valueOn : undefined;
  const side = theme.size - 2;
  const swatch = { width: side, height: side, borderRadius: radii.sm };
  const stroke = {
    width: 1,
    height: side,
    backgroundColor: theme.color,
    transform: [{ rotate: "45deg" }],
  };
  return (
    <Tool {...tool} look={look} highlight={{ ...swatch, borderWidth: 1, borderColor: theme.color }}>
      <View style={[centred, swatch, { backgroundColor: color ?? theme.overlay }]}>
        {!color && <View style={restyled(look?.noColor, stroke)} />}
      </View>
    </Tool>
  );
}

interface ListProps {
  name: string;
  items: ToolDescription[];
}

function useList({ name, items }: ListProps) {
  const { open, selectionName, show, hide, getSelected } = useToolbar();
  const isOn = selectionName === name;
  const current = items.find(({ valueOn }) => valueOn === getSelected(name));
  const onPress = () => (open && isOn ? hide() : show(name, items));
  return { current, tool: { label: spoken(name), isOn, onPress } };
}

function ListButton(list: ListProps) {
  const look = useToolbar().styles?.toolbar?.toolset?.listButton;
  const { current, tool } = useList(list);
  return (
    <Tool {...tool} look={look}>
      {current?.source ? (
        <ToolIcon source={current.source} />
      ) : (
        <ToolText text={current?.name ?? list.name} restyle={look?.text} />
      )}
    </Tool>
  );
}

function ColorListButton({ source, ...list }: ListProps & { source?: string }) {
  const { theme, styles } = useToolbar();
  const look = styles?.toolbar?.toolset?.colorListButton;
  const { current, tool } = useList(list);
  const tint = typeof current?.valueOn === "string" ? current.valueOn : undefined;
  return (
    <Tool {...tool} look={look}>
      <View style={restyled(look?.image, {})}>
        {source ? (
          <ToolIcon source={source} size={Math.round(0.6 * theme.size)} tint={tint} />
        ) : (
          <ToolText text={list.name} />
        )}
      </View>
    </Tool>
  );
}

interface ToolProps {
  label: string;
  isOn: boolean;
  onPress: () => void;
  look?: ToolStyles;
  /** In place of the theme's, which covers the tool. */
  highlight?: ViewStyle;
  children: ReactNode;
}

/** The target of any tool, as high as its row, and its highlight. */
function Tool({ label, isOn, onPress, look, highlight, children }: ToolProps) {
  const { theme } = useToolbar();
  const cover = highlight ?? {
    left: spacing.xs,
    right: spacing.xs,
    height: theme.size,
    borderRadius: radii.sm,
    backgroundColor: theme.overlay,
  };
  return (
    <Tappable
      accessibilityLabel={label}
      accessibilityState={{ selected: isOn }}
      aria-pressed={isOn}
      onPress={onPress}
      style={restyled(look?.tool, { ...centred, minWidth: touchTarget, minHeight: theme.size })}
    >
      {children}
      {isOn && <View style={restyled(look?.overlay, { position: "absolute", ...cover })} />}
    </Tappable>
  );
}

function ToolIcon({
  source,
  size = ICON_SIZE,
  tint,
}: {
  source: string;
  size?: number;
  tint?: string;
}) {
  const { theme } = useToolbar();
  return <SvgIcon xml={recolor(source, ICON_INK, tint ?? theme.color)} size={size} />;
}

function ToolText({ text, restyle }: { text: string; restyle?: (style: TextStyle) => TextStyle }) {
  const { theme } = useToolbar();
  const style = restyled(restyle, { color: theme.color, paddingHorizontal: spacing.md });
  return (
    <Text weight={700} style={style}>
      {text}
    </Text>
  );
}

const centred = { alignItems: "center", justifyContent: "center" } as const;
