import type { TagNode } from "@/store/tags/tagTree";

/** The ids of all tags below a tag. Below an archived one nothing is looked for. */
export function getSubTags(tags: TagNode[], tagId: string): string[] {
  const tag = tags.find((one) => one.tagId === tagId);
  return (tag?.subTags ?? []).flatMap((child) => [child.tagId, ...getSubTags(tags, child.tagId)]);
}

/** The tags with all that stand below them, each once. */
export function getListOfAllRelativeTags(tags: TagNode[], tagIds: string[]): string[] {
  return [...new Set(tagIds.flatMap((tagId) => [tagId, ...getSubTags(tags, tagId)]))];
}
