import { StyleSheet, View } from "react-native";

/** A hairline across its parent. */
export const Divider = () => <View style={styles.line} />;

const styles = StyleSheet.create({ line: { height: 0.5, backgroundColor: "#E0E0E0" } });
