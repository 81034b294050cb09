export { FormattingToolbar } from "../formatting/FormattingToolbar";
export { RichTextEditor as default } from "./RichTextEditor";
