import { afterAll, beforeAll } from "@jest/globals";
import { fireEvent, screen } from "@testing-library/react-native";
import { serve } from "../demo/serve";
import { createDemo } from "../demo/server";

/** The workspace that the app of a test file talks to. */
export const demo = createDemo();
/** There once the tests run: the settings are read as it loads. */
export let App: typeof import("../src/app/App").App;
let close: () => Promise<void>;

/** With an empty cache the app and its libraries are compiled first, which may take minutes. */
const COMPILE_TIME = 15 * 60_000;

beforeAll(async () => {
  const served = await serve(demo);
  const { origin } = served;
  close = served.close;
  for (const name of ["WS", "API", "AI", "APP"]) process.env[`EXPO_PUBLIC_${name}_ORIGIN`] = origin;
  process.env.EXPO_PUBLIC_VERSION_CHECK_URL = `${origin}/demo/app-versioning.json`;
  ({ App } = require("../src/app/App"));
}, COMPILE_TIME);

afterAll(() => close());

export async function signIn(email = "ann@demo.test") {
  await fireEvent.changeText(await screen.findByLabelText("Email"), email);
  await fireEvent.changeText(screen.getByLabelText("Password"), "demo-demo");
  await fireEvent.press(screen.getByRole("button", { name: "Login" }));
}

/** Presses the button of that name as soon as it is there. */
export const press = async (name: string | RegExp) =>
  fireEvent.press(await screen.findByRole("button", { name }));
