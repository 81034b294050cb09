import { configure } from "@testing-library/react-native";

// Some libraries are compiled only when a screen first uses them, and the machine may be busy.
configure({ asyncUtilTimeout: 60_000 });
