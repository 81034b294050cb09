/*
 * Shows the groups of views in a list to drag while the query is empty, and in a plain one during
 * a search. A drop is laid over the groups in local state and handed to saveOrder, so the row
 * holds its new place before the parent passes new groups.
 */
import { useState } from "react";
import {
  type ListedView,
  VIEW_GROUPS,
  type ViewGroupName,
  type ViewGroups,
  type ViewOrderField,
} from "../groups/viewGroups";
import { DragListItem, type ViewActions } from "../rows/DragListItem";
import { ViewList } from "../rows/ViewList";
import { SortableGroups } from "./SortableGroups";

interface ArrangeViewsProps extends ViewActions {
  groups: ViewGroups;
  query: string;
  saveOrder: (field: ViewOrderField, ids: string[]) => void;
}

/** The views to pin, edit and delete, and to drag while nothing is searched. */
export function ArrangeViews({ groups, query, saveOrder, ...actions }: ArrangeViewsProps) {
  // A dropped row stays where it is until the groups come anew.
  const [dropped, setDropped] = useState<{ from: ViewGroups; groups: ViewGroups }>();
  // Compared by identity: a new groups object makes the dropped order void, with no effect to
  // clear it.
  const shown = dropped?.from === groups ? dropped.groups : groups;
  const allowReordering = query === "";

  const onDrop = (name: ViewGroupName, ids: string[]) => {
    // Copied first, since sort works in place.
    const order = [...shown[name]].sort(
      (one, other) => ids.indexOf(one.id) - ids.indexOf(other.id),
    );
    // Built on shown, so a drop in a second group keeps the first one's.
    setDropped({ from: groups, groups: { ...shown, [name]: order } });
    for (const { group, field } of VIEW_GROUPS) if (group === name) saveOrder(field, ids);
  };
  const renderRow = (item: ListedView) => (
    <DragListItem item={item} allowReordering={allowReordering} {...actions} />
  );
  return allowReordering ? (
    <SortableGroups groups={shown} renderRow={renderRow} onDrop={onDrop} />
  ) : (
    <ViewList groups={shown} query={query} renderRow={renderRow} showsEmptyGroups />
  );
}
