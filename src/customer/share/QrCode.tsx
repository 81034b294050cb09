import { StyleSheet, View } from "react-native";
import Svg, { Path } from "react-native-svg";
import { encode } from "uqr";
import { colors } from "@/foundation/theme/tokens";

interface QrCodeProps {
  value: string;
  /** Points. */
  size: number;
  /** What the code leads to, for screen readers. */
  label: string;
}

export function QrCode({ value, size, label }: QrCodeProps) {
  // Cameras need the light rim, whatever lies around the code.
  const code = encode(value, { ecc: "M", border: 2 });
  return (
    <View accessible role="img" aria-label={label} style={styles.code}>
      <Svg width={size} height={size} viewBox={`0 0 ${code.size} ${code.size}`}>
        <Path d={darkRuns(code.data)} fill={colors.textStrong} />
      </Svg>
    </View>
  );
}

/** One path, a box for each run of dark squares: squares of their own would show seams. */
function darkRuns(rows: boolean[][]): string {
  return rows
    .flatMap((row, y) =>
      row.flatMap((isDark, x) => {
        if (!isDark || row[x - 1]) return [];
        const end = row.indexOf(false, x);
        const width = (end < 0 ? row.length : end) - x;
        return [`M${x} ${y}h${width}v1h${-width}z`];
      }),
    )
    .join("");
}

const styles = StyleSheet.create({ code: { backgroundColor: colors.background } });
