import { colors } from "../../theme/tokens";
import { Spinner } from "../loaders/Spinner";
import { SvgIcon } from "../SvgIcon";
import { Button } from "./Button";

interface ActionButtonMainProps {
  buttonText: string;
  onPress?: () => void;
  /** SVG text. */
  icon: string;
  isLoading?: boolean;
}

/** A tile that shares its row evenly with the tiles beside it. */
export function ActionButtonMain({
  buttonText,
  onPress,
  icon,
  isLoading = false,
}: ActionButtonMainProps) {
  return (
    <Button
      shape="tile"
      title={buttonText}
      fill={colors.surface}
      outline={colors.divider}
      before={isLoading ? <Spinner size="small" /> : <SvgIcon xml={icon} size={16} />}
      isBusy={isLoading}
      onPress={onPress}
    />
  );
}
