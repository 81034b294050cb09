import { DEFAULT_WIDGETS, type WidgetName } from "@/foundation/constants";

export interface ProfileWidgets {
  /** In the order of the column. */
  visible: WidgetName[];
  hidden: WidgetName[];
}

const isDrawn = (name: string): name is WidgetName => DEFAULT_WIDGETS.includes(name);

/** Layouts come from other apps too: whatever is no list of names is an empty one. */
function namesIn(layout: unknown, field: "visibleWidgets" | "hiddenWidgets"): string[] {
  const names = (layout as Record<string, unknown> | undefined)?.[field];
  return Array.isArray(names) ? names.filter((name) => typeof name === "string") : [];
}

function chosenNames(own: unknown, workspaces: unknown): readonly string[] {
  const names = namesIn(own, "visibleWidgets");
  const hidden = namesIn(own, "hiddenWidgets");
  if (names.length || DEFAULT_WIDGETS.every((name) => hidden.includes(name))) return names;
  const shared = namesIn(workspaces, "visibleWidgets");
  return shared.length ? shared : DEFAULT_WIDGETS;
}

/** What the agent has chosen, else the workspace, else the usual widgets. The others are hidden. */
export function profileWidgets(own: unknown, workspaces: unknown): ProfileWidgets {
  const visible = [...new Set(chosenNames(own, workspaces).filter(isDrawn))];
  return {
    visible,
    hidden: DEFAULT_WIDGETS.filter(isDrawn).filter((name) => !visible.includes(name)),
  };
}
