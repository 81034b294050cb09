import { useRef, useState } from "react";
import { StyleSheet, View, type ViewInstance } from "react-native";
import RichTextEditor from "@/composer/richText";
import {
  customScriptForAnyType,
  editorPageViewProps,
} from "@/composer/richText/composerConfiguration";
import { useShowInForm } from "@/foundation/ui/overlays/FormScroller";
import { SectionCard } from "../kit";
import { editableSignature } from "./signature";

interface SignatureEditorProps {
  /** As it is stored, and then as it is written. */
  signatureText: string;
  onChange: (html: string) => void;
}

export function SignatureEditor({ signatureText, onChange }: SignatureEditorProps) {
  const initialHtml = () => editableSignature(signatureText);
  const [page, setPage] = useState(() => ({ key: 0, initialHtml: initialHtml() }));
  const renewPage = () => setPage(({ key }) => ({ key: key + 1, initialHtml: initialHtml() }));
  const place = useRef<ViewInstance>(null);
  const showInForm = useShowInForm();
  return (
    <SectionCard>
      <View ref={place} collapsable={false}>
        <RichTextEditor
          key={page.key}
          title="Signature"
          style={styles.editor}
          container
          initialHtml={page.initialHtml}
          // Without it, the tokens turn into plain text with the first change.
          customScript={customScriptForAnyType}
          // On iOS nothing but its "Done" puts the keyboard away.
          pageViewProps={{
            ...editorPageViewProps,
            hideKeyboardAccessoryView: false,
            // While the camera takes the profile's picture, a phone short of memory ends the page.
            onContentProcessDidTerminate: renewPage,
            onRenderProcessGone: renewPage,
          }}
          onHtmlChange={({ html }) => onChange(html)}
          onFocus={() => showInForm(place.current)}
          onBlur={() => showInForm(null)}
        />
      </View>
    </SectionCard>
  );
}

const styles = StyleSheet.create({ editor: { height: 150 } });
