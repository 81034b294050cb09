/**
 * The only place where the phone's own forms of `src/platform` run: from the sign-in to the tabs
 * and back, against the demo workspace.
 */
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, beforeAll, expect, test } from "@jest/globals";
import { configure, fireEvent, render, screen } from "@testing-library/react-native";
import { createDemo } from "../demo/server";

const demo = createDemo();
let server: Server;
let App: typeof import("../src/app/App").App;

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
  // The settings are read as it loads.
  ({ App } = require("../src/app/App"));
}, COMPILE_TIME);

afterAll(async () => {
  await demo.close();
  server.closeAllConnections();
  server.close();
});

test("an agent signs in, sees the tabs and signs out", async () => {
  await render(<App />);

  await fireEvent.changeText(await screen.findByLabelText("Email"), "ann@demo.test");
  await fireEvent.changeText(screen.getByLabelText("Password"), "demo-demo");
  await fireEvent.press(screen.getByRole("checkbox", { name: "Remember Me" }));
  await fireEvent.press(screen.getByRole("button", { name: "Login" }));

  await fireEvent.press(await screen.findByRole("button", { name: "More" }));
  await fireEvent.press(await screen.findByRole("button", { name: "Sign Out" }));
  expect(await screen.findByText("Sign in to Velmarion")).toBeTruthy();
  expect(await screen.findByText("ann@demo.test")).toBeTruthy();
  expect(demo.problems).toEqual([]);
});
