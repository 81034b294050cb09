import { createRequire } from "node:module";
import type { ReactNode } from "react";

interface Root {
  render(content: ReactNode): void;
}

// The package comes without types.
const dom: { createRoot(element: Element): Root } = createRequire(import.meta.url)(
  "react-dom/client",
);

/** Draws components for tests of hooks, which run in jsdom. */
export const createRoot = () => dom.createRoot(document.createElement("div"));
