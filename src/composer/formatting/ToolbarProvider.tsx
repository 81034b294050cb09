import { type ComponentType, createContext, type ReactNode, use, useEffect, useState } from "react";
import { View, type ViewStyle } from "react-native";
import { cubicBezier } from "react-native-reanimated";
import { Animated } from "@/foundation/ui/animated";
import { keepsFocus } from "@/foundation/ui/buttons/keepsFocus";
import type { Formats } from "../richText/protocol";
import type { FormatValue } from "./formats";
import type { IconSet } from "./icons";
import type { ToolDescription } from "./toolbarData";
import { lightTheme, restyled, type ToolbarStyles, type ToolbarTheme } from "./toolbarTheme";

const ANIMATION_MS = 200;
const SINE = cubicBezier(0.12, 0, 0.39, 0);

export interface ToolbarCustom {
  /** Names whose press goes to `handler` in place of the editor. */
  actions?: string[];
  handler?: (name: string, value: FormatValue) => void;
  icons?: IconSet;
}

interface Toolbar {
  selectedFormats: Formats;
  /** Carries out a press. What shows as selected changes only with the editor's report. */
  apply(name: string, value: FormatValue): void;
  isSelected(name: string, value?: FormatValue): boolean;
  /** The value of a format at the selection, false when it is absent. */
  getSelected(name: string): unknown;
  theme: ToolbarTheme;
  styles?: ToolbarStyles;
  /** The selection bar, and the format and entries of the list in it. */
  open: boolean;
  selectionName: string;
  options: ToolDescription[];
  show(name: string, entries: ToolDescription[]): void;
  hide(): void;
}

const ToolbarContext = createContext<Toolbar>({
  selectedFormats: {},
  apply() {},
  isSelected: () => false,
  getSelected: () => false,
  theme: lightTheme,
  open: false,
  selectionName: "",
  options: [],
  show() {},
  hide() {},
});

export const useToolbar = () => use(ToolbarContext);
export const ToolbarConsumer = ToolbarContext.Consumer;

type ToolInputs = Pick<Toolbar, "apply" | "selectedFormats">;

/** Hands a host's own tool what it needs to show and apply formats. */
export function withToolbar<Props extends object>(Tool: ComponentType<Props & ToolInputs>) {
  return function WithToolbar(props: Props) {
    const { apply, selectedFormats } = useToolbar();
    return <Tool {...props} apply={apply} selectedFormats={selectedFormats} />;
  };
}

interface ListState {
  name: string;
  options: ToolDescription[];
  open: boolean;
  /** While it runs, the bar takes no other request. */
  motion?: "opening" | "closing";
}

const NO_LIST: ListState = { name: "", options: [], open: false };

interface ToolbarProviderProps {
  theme: ToolbarTheme;
  format: (name: string, value: FormatValue) => void;
  selectedFormats: Formats;
  custom?: ToolbarCustom;
  styles?: ToolbarStyles;
  children: ReactNode;
}

/** The toolbar's area, which grows while a list is open, and the state that its views share. */
export function ToolbarProvider({
  theme,
  format,
  selectedFormats,
  custom,
  styles,
  children,
}: ToolbarProviderProps) {
  const [list, setList] = useState(NO_LIST);
  useEffect(() => {
    if (!list.motion) return;
    const atRest = list.motion === "opening" ? { ...list, open: true, motion: undefined } : NO_LIST;
    const timer = setTimeout(() => setList(atRest), ANIMATION_MS);
    return () => clearTimeout(timer);
  }, [list]);
  const move = (change: Partial<ListState>) =>
    setList((now) => (now.motion ? now : { ...now, ...change }));

  const getSelected = (name: string) => selectedFormats[name] || false;
  const toolbar: Toolbar = {
    selectedFormats,
    apply(name, value) {
      if (custom?.actions?.includes(name)) custom.handler?.(name, value);
      else format(name, value);
    },
    isSelected: (name, value) => getSelected(name) === (value ?? true),
    getSelected,
    theme,
    styles,
    open: list.open,
    selectionName: list.name,
    options: list.options,
    show: (name, options) => move({ name, options, motion: "opening" }),
    hide: () => move({ motion: "closing" }),
  };

  const isTall = list.motion ? list.motion === "opening" : list.open;
  const area: ViewStyle = {
    flexGrow: 1,
    borderWidth: 1,
    borderBottomWidth: 0,
    borderColor: theme.color,
    backgroundColor: theme.background,
  };
  return (
    <ToolbarContext value={toolbar}>
      <Animated.View
        style={{
          minHeight: isTall ? 2 * theme.size + 14 : theme.size + 10,
          transitionProperty: "minHeight",
          transitionDuration: ANIMATION_MS,
          transitionTimingFunction: isTall ? SINE : "linear",
        }}
      >
        <View style={restyled(styles?.toolbar?.provider, area)} {...keepsFocus}>
          {children}
        </View>
      </Animated.View>
    </ToolbarContext>
  );
}
