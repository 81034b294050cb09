import { type ComponentType, type ReactNode, type Ref, useImperativeHandle, useState } from "react";
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { PageView } from "@/platform/PageView";
import type { PageMessageEvent, PageViewSettings } from "@/platform/pageViewTypes";
import { createHtml } from "./createHtml";
import { createEditorBridge, type EditorControls, type EditorEventHandler } from "./editorBridge";
import type { CustomFont } from "./editorCss";

export interface RichTextEditorHandle extends EditorControls {
  defaultFontFamily?: string;
}

/** Read once, when the editor is created. */
interface PageInputs {
  /** What a screen reader calls the editor. */
  title?: string;
  initialHtml?: string;
  import3rdParties?: "local" | "cdn";
  containerId?: string;
  theme?: { background: string; color: string; placeholder: string };
  editorOptions?: {
    id?: string;
    placeholder?: string;
    /** `clipboard` and `keyboard` are script text. */
    modules?: { toolbar?: unknown; clipboard?: string; keyboard?: string };
    theme?: "snow" | "bubble";
  };
  customFonts?: CustomFont[];
  customStyles?: string[];
  customScript?: string;
  autoSize?: boolean;
}

/** Registered once, when the editor is created: they must read their host's state when called. */
interface Handlers {
  onSelectionChange?: EditorEventHandler<"selection-change">;
  onEditorChange?: EditorEventHandler<"editor-change">;
  onTextChange?: EditorEventHandler<"text-change">;
  onHtmlChange?: EditorEventHandler<"html-change">;
  /** Its first call, at the latest, says that the page takes commands. */
  onDimensionsChange?: EditorEventHandler<"dimensions-change">;
  onBlur?(): void;
  onFocus?(): void;
  /** The agent drags down while the text is scrolled to its top. */
  minimize?(): void;
}

export interface RichTextEditorProps extends PageInputs, Handlers {
  ref?: Ref<RichTextEditorHandle>;
  defaultFontFamily?: string;
  style?: StyleProp<ViewStyle>;
  /** Its `onMessage` gets the page's messages that are neither events nor answers. */
  pageViewProps?: PageViewSettings & { onMessage?(event: PageMessageEvent): void };
  container?: boolean | ComponentType<{ style?: StyleProp<ViewStyle>; children?: ReactNode }>;
}

const DEFAULT_TITLE = "Message editor";

const VIEW_SETTINGS: PageViewSettings = {
  // The page scrolls inside itself.
  scrollEnabled: false,
  nestedScrollEnabled: true,
  hideKeyboardAccessoryView: true,
  keyboardDisplayRequiresUserAction: false,
  allowFileAccess: true,
  domStorageEnabled: true,
  automaticallyAdjustContentInsets: true,
  bounces: false,
  allowsLinkPreview: true,
  dataDetectorTypes: ["none"],
};

function getInitalHtml({ editorOptions = { placeholder: "write here!" }, ...inputs }: PageInputs) {
  return createHtml({
    label: inputs.title ?? DEFAULT_TITLE,
    initialHtml: inputs.initialHtml ?? "",
    placeholder: editorOptions.placeholder ?? "",
    toolbar: JSON.stringify(editorOptions.modules?.toolbar ?? false),
    clipboard: editorOptions.modules?.clipboard,
    keyboard: editorOptions.modules?.keyboard,
    libraries: inputs.import3rdParties ?? "local",
    theme: editorOptions.theme ?? "snow",
    editorId: editorOptions.id ?? "editor-container",
    containerId: inputs.containerId ?? "standalone-container",
    autoSize: inputs.autoSize,
    color: inputs.theme?.color,
    backgroundColor: inputs.theme?.background,
    placeholderColor: inputs.theme?.placeholder,
    fonts: inputs.customFonts,
    customStyles: inputs.customStyles,
    customScript: inputs.customScript,
  });
}

function connect(handlers: Handlers, setHeight: (height: number) => void, autoSize?: boolean) {
  const bridge = createEditorBridge();
  const { on } = bridge.controls;
  if (autoSize) on("dimensions-change", ({ height }) => setHeight(height));
  if (handlers.onSelectionChange) on("selection-change", handlers.onSelectionChange);
  if (handlers.onEditorChange) on("editor-change", handlers.onEditorChange);
  if (handlers.onTextChange) on("text-change", handlers.onTextChange);
  if (handlers.onHtmlChange) on("html-change", handlers.onHtmlChange);
  if (handlers.onDimensionsChange) on("dimensions-change", handlers.onDimensionsChange);
  if (handlers.onBlur) on("blur", handlers.onBlur);
  if (handlers.onFocus) on("focus", handlers.onFocus);
  if (handlers.minimize) on("over-scroll", handlers.minimize);
  return bridge;
}

/** A rich-text editor in a page of its own, driven through its `ref`. */
export function RichTextEditor({ ref, ...props }: RichTextEditorProps) {
  const {
    title = DEFAULT_TITLE,
    defaultFontFamily,
    autoSize,
    container,
    style,
    pageViewProps,
  } = props;
  const [height, setHeight] = useState<number>();
  const [{ controls, attach, receive }] = useState(() => connect(props, setHeight, autoSize));
  const [pageContent] = useState(() => getInitalHtml(props));
  useImperativeHandle(ref, () => ({ ...controls, defaultFontFamily }), [
    controls,
    defaultFontFamily,
  ]);

  const page = (
    <PageView
      ref={attach}
      title={title}
      html={pageContent}
      runsScripts
      style={container ? styles.page : style}
      settings={{ ...VIEW_SETTINGS, ...pageViewProps }}
      onMessage={(event) => {
        if (!receive(event.nativeEvent.data)) pageViewProps?.onMessage?.(event);
      }}
    />
  );
  if (!container) return page;
  const Container = container === true ? View : container;
  return <Container style={[style, autoSize && height ? { height } : null]}>{page}</Container>;
}

const styles = StyleSheet.create({ page: { flexGrow: 1, borderWidth: 0 } });
