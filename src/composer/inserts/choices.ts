/*
 * Works out what a special key offers, as choices that carry the payload the composer is to
 * insert. `choicesFor` picks the list by key and, for "/", by level; `findChoices` then narrows it
 * by the search, and `isChoosing` runs both to see whether anything is left. Tags, targets and
 * tokens come from the state passed in, but teams and teammates from the shared `Assignees`.
 */
import { type AssigneeEntry, Assignees } from "@/foundation/assignees";
import { INSTA_ACTIONS } from "@/foundation/constants";
import { getTextfromHTML } from "@/foundation/html/plainText";
import { filterVelmarionUsers } from "@/foundation/internalWorkspaces";
import { capitalize } from "@/foundation/people";
import type { RootState } from "@/store/store";
import type { EmbedPayload, SpecialKeyData } from "./embedPayload";
import { QUICK_ACTION_KEYS, QUICK_ACTIONS, type QuickActionKey } from "./quickActions";
import {
  getPersonProperties,
  isHtml,
  type TokenEntry,
  type TokenSource,
  tokenHtml,
  tokenSources,
} from "./tokens";

const { ASSIGN, PRIORITY, TAG, HTTP_TARGET, CLOSE } = INSTA_ACTIONS;

/**
 * The dots come on top, so a shortened preview has 48 characters.
 */
const PREVIEW_LENGTH = 45;

export interface Choice {
  id: string;
  label: string;
  /** What the search looks in, where that is not the label. */
  searched?: string;
  preview?: string;
  picture?: "portrait" | "tag";
  /**
   * Sent as it stands when the row is pressed, so it must be complete by then.
   */
  payload: EmbedPayload;
  /** The quick action whose values it leads to. */
  step?: QuickActionKey;
}

export interface ChoiceList {
  title: string;
  choices: Choice[];
}

/** The slices that the choices are made from. */
export const choiceSources = (state: RootState) => ({
  auth: state.auth,
  conversationTags: state.conversationTags,
  ...tokenSources(state),
});
type Sources = ReturnType<typeof choiceSources>;

/** The second level of "/". */
const VALUES: Partial<Record<QuickActionKey, (state: Sources) => ChoiceList>> = {
  [ASSIGN]: (state) => ({
    title: "Assign",
    choices: people(state, (entry) => ({ ...entry, embedType: ASSIGN })),
  }),
  [PRIORITY]: () => ({
    title: "Priority",
    choices: ["low", "high"].map((value) => ({
      id: value,
      label: value,
      payload: { embedType: PRIORITY, value },
    })),
  }),
  // The name is shown, while the label is searched and inserted. A tag whose label is undefined
  // uses its name for both.
  [TAG]: ({ conversationTags }) => ({
    title: "Tags",
    choices: conversationTags.allTags.map(({ tagId, name, label = name }) => ({
      id: tagId,
      label: name,
      searched: label,
      picture: "tag",
      payload: { embedType: TAG, tagId, label },
    })),
  }),
  [HTTP_TARGET]: ({ auth }) => ({
    title: "HTTP Targets",
    choices: auth.httpTargets.map(({ id, title }) => ({
      id,
      label: title,
      payload: { embedType: HTTP_TARGET, id, title },
    })),
  }),
};

/**
 * Built once, as nothing here depends on the state. An action without a title is left out. "Close"
 * has no values and is inserted at once; the others just clear the search and lead to their second
 * level.
 */
const FIRST_LEVEL = QUICK_ACTION_KEYS.flatMap((key): Choice[] => {
  const label = QUICK_ACTIONS[key].title;
  if (!label) return [];
  if (key === CLOSE) return [{ id: key, label, payload: { embedType: CLOSE } }];
  return [{ id: key, label, payload: { embedType: "clearsearch" }, step: key }];
});

export interface Situation extends TokenSource {
  keyType: SpecialKeyData["keyType"];
  isNewConversation?: boolean;
  /** The quick action that was chosen on the first level. */
  step?: QuickActionKey;
}

/** All that a special key offers. */
export function choicesFor(state: Sources, situation: Situation): ChoiceList | undefined {
  const { keyType, isNewConversation, step } = situation;
  if (keyType === "%") {
    return { title: "Tokens", choices: getPersonProperties(state, situation).map(tokenChoice) };
  }
  // In a new conversation "@" falls through to undefined, as "#" does, whose choices the macro
  // picker shows.
  if (keyType === "@" && !isNewConversation) {
    // The entry is spread first, so that `embedType`, `label` and `type` replace any fields of the
    // same name in it.
    const choices = people(state, (entry, label) => ({
      ...entry,
      embedType: "mention",
      label,
      type: entry.imageName,
    }));
    return { title: "People", choices };
  }
  if (keyType !== "/") return undefined;
  // A step that has no entry in `VALUES` gives undefined, like a key without choices.
  return step ? VALUES[step]?.(state) : { title: "Insta Actions", choices: FIRST_LEVEL };
}

/**
 * An empty search finds all choices, as every string includes "". Filtering `choices` a second
 * time keeps their order, with "Close" in its usual place.
 */
export function findChoices(choices: Choice[], search: string): Choice[] {
  // As in "50 % off" or "@ 5pm": the key is only a character.
  if (/^\s/.test(search)) return [];
  const wanted = search.toLowerCase();
  const found = choices.filter(({ label, searched = label }) =>
    searched.toLowerCase().includes(wanted),
  );
  // "Close" stands under whichever quick actions are found.
  return found.length
    ? choices.filter((choice) => choice.id === CLOSE || found.includes(choice))
    : [];
}

/** Whether the agent may be about to choose something for a key. */
export const isChoosing = (
  state: Sources,
  key: SpecialKeyData,
  situation: Omit<Situation, "keyType">,
) =>
  key.keyType === "#" ||
  findChoices(choicesFor(state, { ...situation, ...key })?.choices ?? [], key.searchQuery).length >
    0;

/**
 * The label prefers `actualName`, and is handed to `payloadOf` so that a mention can carry the
 * same name as its row.
 */
function people(
  { auth }: Sources,
  payloadOf: (entry: AssigneeEntry, label: string) => EmbedPayload,
): Choice[] {
  // Without a token both fields are undefined, and the list is still made.
  const { tenantId, operatorEmail } = auth.token || {};
  const entries = filterVelmarionUsers(Assignees.getTeamsAndTeammates(), tenantId, operatorEmail);
  return entries.map((entry) => {
    const label = entry.actualName || entry.name;
    return { id: entry.id, label, picture: "portrait", payload: payloadOf(entry, label) };
  });
}

/**
 * A property with a value goes in as finished HTML. One without goes in as a property token with
 * `showError` set, which needs the name and category to say what is lacking. The label splits the
 * name at its capitals: "orderNumber" becomes "Order Number".
 */
function tokenChoice(token: TokenEntry, place: number): Choice {
  const { type, propertyName, propertyCategory, displayName, propertyValue } = token;
  const value = tokenHtml(token);
  // The preview is plain text on one line: HTML is reduced to its text, and each line break
  // becomes a space, with "\r\n" counting as one.
  const text = (isHtml(token) ? getTextfromHTML(value) : propertyValue).replace(/\r\n?|\n/g, " ");
  return {
    // A name may be defined twice.
    id: `${propertyName} ${place}`,
    label: capitalize(propertyName.replace(/[A-Z]/g, " $&").trim()),
    searched: propertyName,
    preview: text.length > PREVIEW_LENGTH ? `${text.slice(0, PREVIEW_LENGTH)}...` : text,
    payload: value
      ? { embedType: "text", value }
      : {
          embedType: "property",
          type,
          propertyName,
          propertyCategory,
          displayName,
          showError: true,
        },
  };
}
