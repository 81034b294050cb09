export interface TagsState {
  tags: string[];
  text: string;
}

export interface TagRules {
  /** The characters that end a chip. */
  separators: readonly string[];
  isValid?: (candidate: string) => boolean;
}

/** An input rests on one blank: a backspace in an empty one would not be reported. */
export const RESTING_TEXT = " ";

/** The state with one more chip, or more from a pasted list; null when the candidate is rejected. */
export function addTag({ tags }: TagsState, candidate: string, rules: TagRules): TagsState | null {
  const { separators, isValid = () => true } = rules;
  const listed = separators
    .reduce((texts, separator) => texts.flatMap((text) => text.split(separator)), [candidate])
    .flatMap((text) => text.trim() || []);
  const added =
    listed.length > 1
      ? [...new Set(listed)].filter((tag) => !tags.includes(tag))
      : [candidate.trim()];
  return added.every(isValid) ? { tags: [...tags, ...added], text: RESTING_TEXT } : null;
}

function showLastTag({ tags }: TagsState): TagsState {
  return { tags: tags.slice(0, -1), text: tags.at(-1) ?? RESTING_TEXT };
}

/** What a change of the input makes of the field, or null when it ends a chip that is rejected. */
export function typeText(state: TagsState, text: string, rules: TagRules): TagsState | null {
  if (text === "") return showLastTag(state);
  const candidate = text.slice(0, -1);
  const endsChip =
    rules.separators.includes(text.slice(-1)) &&
    withoutSeparators(text, rules) !== "" &&
    !state.tags.includes(candidate.trim());
  return endsChip ? addTag(state, candidate, rules) : { tags: state.tags, text };
}

/** The field with nothing left in its input, or null when what is there is rejected. */
export function commitText(state: TagsState, rules: TagRules): TagsState | null {
  const candidate = withoutSeparators(state.text, rules).trim();
  if (candidate === "" || state.tags.includes(candidate))
    return { tags: state.tags, text: RESTING_TEXT };
  return addTag(state, candidate, rules);
}

/** Takes them from the end. */
function withoutSeparators(text: string, { separators }: TagRules): string {
  let end = text.length;
  while (end > 0 && separators.includes(text.charAt(end - 1))) end -= 1;
  return text.slice(0, end);
}
