/*
 * Draws the logo, 200 by 200 unless told otherwise; `aria-hidden` keeps it from screen readers, as
 * mere decoration.
 */
import { Image, type ImageProps } from "react-native";
import { logos } from "../../theme/images";

interface BrandProps {
  height?: number;
  width?: number;
  mode?: ImageProps["resizeMode"];
}

/** The maker's logo. */
export const Brand = ({ height = 200, width = 200, mode = "contain" }: BrandProps) => (
  <Image source={logos.logo} resizeMode={mode} aria-hidden style={{ height, width }} />
);
