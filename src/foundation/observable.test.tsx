// @vitest-environment jsdom
import { createRequire } from "node:module";
import { act, type ReactNode } from "react";
import { expect, test, vi } from "vitest";
import { createObservable } from "./observable";
import { useObservable } from "./ui/hooks/useObservable";

// React's `act` warns that the environment is not set up for it unless this global is true.
vi.stubGlobal("IS_REACT_ACT_ENVIRONMENT", true);

// The package comes without types.
const dom: { createRoot(element: Element): { render(content: ReactNode): void } } = createRequire(
  import.meta.url,
)("react-dom/client");

test("a listener hears of each new value, until it leaves", () => {
  const count = createObservable(0);
  const heard: number[] = [];
  const leave = count.subscribe(() => heard.push(count.get()));
  // The first 1 replaces 0 and is heard; the second equals the held value, so `set` returns before
  // it reaches the listeners.
  for (const value of [1, 1, 2]) count.set(value);
  leave();
  count.set(3);
  expect(heard).toEqual([1, 2]);
  expect(count.get()).toBe(3);
});

const playing = createObservable("a");
const drawn: string[] = [];

function Row({ id }: { id: string }) {
  drawn.push(`${id} ${useObservable(playing, (now) => now === id) ? "plays" : "rests"}`);
  return null;
}

const Title = () => useObservable(playing);

test("a component is drawn again only when what it selects changes", () => {
  const page = document.createElement("div");
  const rows = ["a", "b", "c"].map((id) => <Row key={id} id={id} />);
  act(() => dom.createRoot(page).render([<Title key="title" />, ...rows]));

  // Forgets the rows drawn while mounting, so that what follows comes from `set` alone.
  drawn.length = 0;
  act(() => playing.set("b"));
  // For "c" the selector gives false before and after the change, so that row is left alone.
  expect(drawn).toEqual(["a rests", "b plays"]);
  // The rows return null, which leaves the title as the only text.
  expect(page.textContent).toBe("b");
});
