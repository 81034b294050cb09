// The editor with nothing around it, for the journeys and measurements that concern it alone.
import { createRoot } from "react-dom/client";
import {
  customScriptForEditor,
  customStylesRichTextEditor,
  editorClipboard,
} from "@/composer/richText/composerConfiguration";
import { RichTextEditor, type RichTextEditorProps } from "@/composer/richText/RichTextEditor";
import { PageView } from "@/platform/PageView";
import type { Host } from "./hostPage.ts";

const AS_IN_COMPOSER: RichTextEditorProps = {
  container: true,
  style: { height: 300 },
  editorOptions: { placeholder: "Type a message", modules: { clipboard: editorClipboard } },
  customScript: customScriptForEditor,
  customStyles: customStylesRichTextEditor,
};

const root = createRoot(document.body.appendChild(document.createElement("main")));
const host = window as unknown as Host;

host.showEditor = (props, isComposer) =>
  new Promise((resolve) => {
    root.render(
      <RichTextEditor
        {...(isComposer && AS_IN_COMPOSER)}
        {...props}
        ref={(editor) => {
          if (editor) host.editor = editor;
        }}
        onDimensionsChange={() => resolve()}
      />,
    );
  });

host.showPage = (html) => {
  host.pressedLinks = [];
  const note = (address: string) => host.pressedLinks.push(address);
  root.render(<PageView title="Mail" html={html} onLinkPress={note} style={{ height: 300 }} />);
};
