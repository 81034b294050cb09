export { FormattingToolbar } from "../toolbar/FormattingToolbar";
export { RichTextEditor as default } from "./RichTextEditor";
