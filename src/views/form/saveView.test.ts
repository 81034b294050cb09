/*
 * Checks that a view is not made twice when the answer to its creation got lost. The test plays
 * the form's part: it keeps what `saveView` hands back and presses again.
 */
import { expect, test } from "vitest";
import { demo, signInToDemo } from "@/testing/demoSession";
import type { ViewDraft } from "./viewDraft";

const { store } = await signInToDemo();
/**
 * Loaded after the sign-in has finished, whereas a static import would run before it.
 */
const { saveView } = await import("./saveView");

const [{ views }] = demo.state.workspaces;

test.each([
  ["is as it was", { status: 400 }, {}],
  ["has another name", { status: 200, answer: { errors: [{}] } }, { name: "Desk lamps" }],
])(
  "a view whose answer got lost, and the list with it, is made once where it %s",
  async (_, fault, change) => {
    // Both cases share one workspace, so each counts from what it finds.
    const before = views.length;
    let draft: Partial<ViewDraft> = { name: "Lamps" };
    const press = () =>
      store.dispatch(
        saveView({ draft, selections: {} }, (sent) => {
          draft = { ...draft, sent };
        }),
      );
    demo.commands.fault({ method: "POST", path: "tenant/views/", drop: "answer" });
    // `sent` makes the second press fetch the list first, so it fails before anything is posted.
    demo.commands.fault({ method: "GET", path: "tenant/views", times: Infinity, ...fault });
    await expect(press()).rejects.toThrow();
    draft = { ...draft, ...change };
    // Nobody knows yet.
    await expect(press()).rejects.toThrow();
    demo.commands.calm();
    await press();
    const made = { name: "Lamps", ...change };
    expect(views.slice(before)).toMatchObject([made]);

    // Another form means another view, also under the same name.
    draft = made;
    await press();
    expect(views.slice(before)).toMatchObject([made, made]);
  },
);
