// The bundler puts off a named import until its first use, but not a default one: with that, a
// component that draws nothing yet would load the whole library.
// biome-ignore lint/style/noRestrictedImports: the one place that takes the default
export { default as Animated } from "react-native-reanimated";
