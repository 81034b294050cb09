export { Brand } from "@/foundation/ui/marks/Brand";
export { OfflineModal } from "./OfflineModal";
export { Section, SectionCard } from "./Section";
export { SettingsMenuButton } from "./SettingsMenuButton";
export { SettingsPrimaryButton } from "./SettingsPrimaryButton";
export { SettingsScreen } from "./SettingsScreen";
export { Switch } from "./Switch";
export type { SettingsOption } from "./settingsOption";
export { VersionWithLogo } from "./VersionWithLogo";
