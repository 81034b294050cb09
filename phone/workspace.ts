import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, beforeAll } from "@jest/globals";
import { configure, fireEvent, screen } from "@testing-library/react-native";
import { createDemo } from "../demo/server";

/** The workspace that the app of a test file talks to. */
export const demo = createDemo();
/** There once the tests run: the settings are read as it loads. */
export let App: typeof import("../src/app/App").App;
let server: Server;

/** With an empty cache the app and its libraries are compiled first, which may take minutes. */
const COMPILE_TIME = 15 * 60_000;
// Some of them only when a screen first uses them.
configure({ asyncUtilTimeout: 60_000 });

beforeAll(async () => {
  server = createServer((request, response) => demo.handle(request, response));
  demo.attachSockets(server);
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`;
  for (const name of ["WS", "API", "AI", "APP"]) process.env[`EXPO_PUBLIC_${name}_ORIGIN`] = origin;
  process.env.EXPO_PUBLIC_VERSION_CHECK_URL = `${origin}/demo/app-versioning.json`;
  ({ App } = require("../src/app/App"));
}, COMPILE_TIME);

afterAll(async () => {
  await demo.close();
  server.closeAllConnections();
  server.close();
});

export async function signIn(email = "ann@demo.test") {
  await fireEvent.changeText(await screen.findByLabelText("Email"), email);
  await fireEvent.changeText(screen.getByLabelText("Password"), "demo-demo");
  await fireEvent.press(screen.getByRole("button", { name: "Login" }));
}
