/**
 * The only place where the phone's own forms of `src/platform` run: from the sign-in to the tabs
 * and back, against the demo workspace.
 */
import { createServer, type Server } from "node:http";
import type { AddressInfo } from "node:net";
import { afterAll, beforeAll, expect, test } from "@jest/globals";
import { fireEvent, render, screen } from "@testing-library/react-native";
import { createDemo } from "../demo/server";

const demo = createDemo();
let server: Server;

beforeAll(async () => {
  server = createServer((request, response) => demo.handle(request, response));
  demo.attachSockets(server);
  await new Promise<void>((resolve) => server.listen(0, resolve));
  const origin = `http://localhost:${(server.address() as AddressInfo).port}`;
  for (const name of ["WS", "API", "AI", "APP"]) process.env[`EXPO_PUBLIC_${name}_ORIGIN`] = origin;
});

afterAll(async () => {
  await demo.close();
  server.closeAllConnections();
  server.close();
});

test("an agent signs in, sees the tabs and signs out", async () => {
  const { App } = require("../src/app/App") as typeof import("../src/app/App");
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
