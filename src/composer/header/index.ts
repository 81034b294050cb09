export { RoundButton as BlurredStateIcon } from "../bar/barButtons";
export { AttachmentItem, CustomActionTag } from "./chips";
export { EmailTags } from "./EmailTags";
export { EmailToField, type EmailToFieldHandle } from "./EmailToField";
export { FromField } from "./FromField";
export { HeaderRow, headerInputStyle } from "./HeaderRow";
export { LinkModal } from "./LinkModal";
export { ShowError, YotpoHeading } from "./notices";
export type { TagsHandle } from "./Tags";
