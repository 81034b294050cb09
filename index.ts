import "react-native-gesture-handler";
import { registerRootComponent } from "expo";
import { AppRegistry, LogBox } from "react-native";
import { App } from "./src/app/App";

LogBox.ignoreAllLogs();
// The generated native projects start "main"; the app's own name is "Velmarion".
AppRegistry.registerComponent("Velmarion", () => App);
registerRootComponent(App);
