/*
 * Finds the editor behind a ref, listens to the formats it reports and draws the tools that match
 * the chosen options. A press runs from a tool through the provider to the editor's `format`, and
 * what shows as selected changes only when the editor answers with `format-change`. So the
 * selected state belongs to the editor, and this side keeps a copy of its last report. Before an
 * editor is found, a press that goes to `format` does nothing.
 */
import {
  type ComponentType,
  Fragment,
  type ReactNode,
  type RefObject,
  useEffect,
  useState,
} from "react";
import { KeyboardAvoidingView, Platform, ScrollView, View } from "react-native";
import type { Formats } from "../richText/protocol";
import type { RichTextEditorHandle } from "../richText/RichTextEditor";
import { basicOptions, fullOptions, type OptionList } from "./formats";
import { SelectionBar } from "./SelectionBar";
import { type ToolbarCustom, ToolbarProvider } from "./ToolbarProvider";
import { getToolbarData } from "./toolbarData";
import {
  darkTheme,
  lightTheme,
  restyled,
  type ToolbarStyles,
  type ToolbarTheme,
} from "./toolbarTheme";
import { ToolbarSeparator, ToolSet } from "./tools";

/** How long an editor may come after its toolbar. */
const EDITOR_WAIT_MS = 200;

const OPTION_LISTS = { full: fullOptions, basic: basicOptions };
const THEMES = { dark: darkTheme, light: lightTheme };

type BoundEditor = Pick<RichTextEditorHandle, "on" | "off" | "format" | "defaultFontFamily">;

interface FormattingToolbarProps {
  editor: RefObject<BoundEditor | null>;
  /** An empty list counts as "full". */
  options: keyof typeof OPTION_LISTS | OptionList;
  theme?: keyof typeof THEMES | ToolbarTheme;
  styles?: ToolbarStyles;
  custom?: ToolbarCustom;
  container?: "avoiding-view" | false | ComponentType<{ children: ReactNode }>;
}

/** A row of tools that shows and changes the formats at an editor's selection. */
export function FormattingToolbar({
  editor,
  options,
  theme: themeChoice = "dark",
  styles,
  custom,
  container = "avoiding-view",
}: FormattingToolbarProps) {
  const { bound, formats } = useEditorFormats(editor);
  const theme = typeof themeChoice === "string" ? THEMES[themeChoice] : themeChoice;
  const list = typeof options === "string" ? OPTION_LISTS[options] : options;
  // Sets without tools are dropped, as each set is followed by a separator that would then stand
  // alone.
  const toolSets = getToolbarData(
    list.length > 0 ? list : fullOptions,
    custom?.icons,
    bound?.defaultFontFamily,
  ).filter((tools) => tools.length > 0);

  // Pinned to the bottom, the row stays in place while the provider's area grows. With a size of
  // 40 it is 48 high, in an area of at least 50, or 94 with a list open.
  const row = restyled(styles?.toolbar?.root, {
    position: "absolute",
    bottom: 0,
    width: "100%",
    height: theme.size + 8,
    backgroundColor: theme.background,
  });
  // `false` leaves the toolbar without a wrapper; a component of the host's own receives it as
  // children.
  const Container = container === "avoiding-view" ? AboveKeyboard : container || Fragment;
  return (
    <Container>
      <ToolbarProvider
        theme={theme}
        format={(name, value) => bound?.format(name, value)}
        selectedFormats={formats}
        custom={custom}
        styles={styles}
      >
        <SelectionBar />
        <View role="toolbar" aria-label="Formatting" style={row}>
          <ScrollView
            horizontal
            bounces={false}
            showsHorizontalScrollIndicator={false}
            keyboardShouldPersistTaps="always"
          >
            {toolSets.map((tools, place) => (
              // biome-ignore lint/suspicious/noArrayIndexKey: a set is known by its place alone
              <Fragment key={place}>
                <ToolSet tools={tools} />
                <ToolbarSeparator color={theme.color} />
              </Fragment>
            ))}
          </ScrollView>
        </View>
      </ToolbarProvider>
    </Container>
  );
}

/** The editor, once it is found, and the formats that it reported last. */
function useEditorFormats(editorRef: FormattingToolbarProps["editor"]) {
  const [bound, setBound] = useState<BoundEditor | null>(null);
  const [formats, setFormats] = useState<Formats>({});
  // Filling a ref causes no render, so it is read at once and again after the wait. Finding the
  // same editor twice changes nothing.
  useEffect(() => {
    const find = () => setBound(editorRef.current);
    find();
    const timer = setTimeout(find, EDITOR_WAIT_MS);
    return () => clearTimeout(timer);
  }, [editorRef]);
  // Runs again when another editor is bound, and takes the listener off the former one. `off`
  // needs the very function that `on` was given.
  useEffect(() => {
    const onFormatChange = (report: { formats: Formats }) => setFormats(report.formats);
    bound?.on("format-change", onFormatChange);
    return () => bound?.off("format-change", onFormatChange);
  }, [bound]);
  return { bound, formats };
}

function AboveKeyboard({ children }: { children: ReactNode }) {
  return (
    <KeyboardAvoidingView
      behavior={Platform.OS === "ios" ? "padding" : "height"}
      onTouchStart={(event) => event.stopPropagation()}
    >
      {children}
    </KeyboardAvoidingView>
  );
}
