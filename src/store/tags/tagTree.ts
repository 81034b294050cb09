import type { TagOrderNode, TagRecord } from "@/foundation/records/tag";

/** A tag with the tags below it, in the order that the workspace has arranged. */
export interface TagNode extends TagRecord {
  subTags: TagNode[];
}

/** The tags that stand nowhere in the order yet, as entries at its end. */
export function missingEntries(tags: { tagId: string }[], order: TagOrderNode[]): TagOrderNode[] {
  const present = new Set<string>();
  const visit = (entries: TagOrderNode[]) => {
    for (const { tagId, subTags } of entries) {
      present.add(tagId);
      visit(subTags ?? []);
    }
  };
  visit(order);
  return tags
    .filter(({ tagId }) => !present.has(tagId))
    .map(({ tagId }) => ({ tagId, subTags: [] }));
}

/**
 * The tags in their order. An entry without a tag is left out with everything below it, and a tag
 * that is named twice stands where it is named first.
 */
export function nestTags(tags: TagRecord[], order: TagOrderNode[]): TagNode[] {
  const unplaced = new Map(tags.map((tag) => [tag.tagId, tag]));
  const nest = (entries: TagOrderNode[]): TagNode[] =>
    entries.flatMap(({ tagId, subTags }) => {
      const tag = unplaced.get(tagId);
      if (!tag) return [];
      unplaced.delete(tagId);
      return [{ ...tag, subTags: nest(subTags ?? []) }];
    });
  return nest(order);
}

/** The tags to choose from: those not archived, each named by its way through the tree. */
export function flattenTags(tree: TagNode[]): TagNode[] {
  return tree.flatMap((tag) => {
    if (tag.isArchived) return [];
    const subTags = tag.subTags.map((child) => ({
      ...child,
      name: `${tag.name} > ${child.name}`,
      label: `${tag.name} > ${child.label ?? child.name}`,
    }));
    return [{ ...tag, subTags }, ...flattenTags(subTags)];
  });
}
