/*
 * Draws the large brand-coloured button of the settings screens, with a spinner before its title
 * while loading. One flag drives the spinner, the busy state and the disabling, so they can't
 * disagree.
 */
import { colors } from "@/foundation/theme/tokens";
import { Button } from "@/foundation/ui/buttons/Button";
import { Spinner } from "@/foundation/ui/loaders/Spinner";

interface SettingsPrimaryButtonProps {
  buttonText: string;
  onPress: () => void;
  /** Presses are ignored meanwhile. */
  isLoading?: boolean;
}

export const SettingsPrimaryButton = ({
  buttonText,
  onPress,
  isLoading = false,
}: SettingsPrimaryButtonProps) => (
  <Button
    shape="large"
    title={buttonText}
    titleProps={{ weight: 600, color: colors.textOnBrand }}
    fill={colors.brand}
    before={isLoading && <Spinner color={colors.textOnBrand} />}
    isBusy={isLoading}
    disabled={isLoading}
    onPress={onPress}
  />
);
