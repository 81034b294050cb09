export interface TagRecord {
  tagId: string;
  name: string;
  label?: string;
  isArchived?: boolean;
  [field: string]: unknown;
}

/** A place in the tree of tags, which is kept apart from the tags themselves. */
export interface TagOrderNode {
  tagId: string;
  subTags?: TagOrderNode[];
}
