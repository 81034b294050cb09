import { useRef, useState } from "react";
import { StyleSheet, View, type ViewInstance } from "react-native";
import RichTextEditor from "@/composer/richText";
import {
  customScriptForEditor,
  editorPageViewProps,
} from "@/composer/richText/composerConfiguration";
import { useShowInForm } from "@/foundation/ui/overlays/FormScroller";
import { SectionCard } from "../kit";
import { editableSignature } from "./signature";

interface SignatureEditorProps {
  /** As it is stored; read once. */
  signatureText: string;
  onChange: (html: string) => void;
}

export function SignatureEditor({ signatureText, onChange }: SignatureEditorProps) {
  const [initialHtml] = useState(() => editableSignature(signatureText));
  const place = useRef<ViewInstance>(null);
  const showInForm = useShowInForm();
  return (
    <SectionCard>
      <View ref={place} collapsable={false}>
        <RichTextEditor
          title="Signature"
          style={styles.editor}
          container
          initialHtml={initialHtml}
          // Without it, the tokens turn into plain text with the first change.
          customScript={customScriptForEditor}
          pageViewProps={editorPageViewProps}
          onHtmlChange={({ html }) => onChange(html)}
          onFocus={() => showInForm(place.current)}
          onBlur={() => showInForm(null)}
        />
      </View>
    </SectionCard>
  );
}

const styles = StyleSheet.create({ editor: { height: 150 } });
