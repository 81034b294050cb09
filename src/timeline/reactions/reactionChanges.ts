import { MESSAGE_REACTIONS } from "@/foundation/constants";
import { emojiNamed } from "@/foundation/emoji/emojis";
import { ifEmojiSelected } from "@/foundation/messages";
import type { ChatItem, MessageReaction } from "@/foundation/records/message";
import { getSession } from "@/foundation/storeAccess";
import { renderErrorToast } from "@/foundation/toasts";
import { unlessRunning } from "@/foundation/unlessRunning";
import { Message } from "@/services/models/message";
import { storedMessage, type TimelineItems } from "../items";

const EMOJIS = new Map<string, string>(Object.entries(MESSAGE_REACTIONS));

/** The usual ones need no table. A name without an emoji stands as chat programs write it. */
export const emojiOf = (name: string) => EMOJIS.get(name) ?? emojiNamed(name) ?? `:${name}:`;

/** Those that somebody has given: the usual ones in their order, then the others as they came. */
export function reactionsOf(item: ChatItem): Required<MessageReaction>[] {
  const stored = item.otherDetails?.reactions;
  if (!stored?.length) return [];
  const names = new Set([...EMOJIS.keys(), ...stored.map(({ name }) => name)]);
  return [...names]
    .map((name) => ({ name, users: usersOf(item, name) }))
    .filter(({ users }) => users.length > 0);
}

const usersOf = ({ otherDetails }: ChatItem, name: string) =>
  otherDetails?.reactions?.find((one) => one.name === name)?.users ?? [];

interface ReactionChange {
  name: string;
  operatorId: string;
  isAddingReaction: boolean;
}

/** The same item where nothing changes: an agent's own reaction comes back as an event. */
export function withReaction(item: ChatItem, change: ReactionChange): ChatItem {
  const { name, operatorId, isAddingReaction } = change;
  const before = usersOf(item, name);
  if (!item.otherDetails || before.includes(operatorId) === isAddingReaction) return item;
  const users = isAddingReaction
    ? [...before, operatorId]
    : before.filter((id) => id !== operatorId);
  const stored = item.otherDetails.reactions ?? [];
  const reactions = stored.some((one) => one.name === name)
    ? stored.map((one) => (one.name === name ? { name, users } : one))
    : [...stored, { name, users }];
  return { ...item, otherDetails: { ...item.otherDetails, reactions } };
}

/** Gives or takes back the agent's reaction: at once, and undone if the service does not take it. */
export async function setReaction(
  item: ChatItem,
  name: string,
  isAddingReaction: boolean,
  { changeItem, identifyItem }: TimelineItems,
): Promise<void> {
  const agent = getSession();
  if (!agent || ifEmojiSelected({ users: usersOf(item, name) }, agent) === isAddingReaction) return;
  const message = storedMessage(item);
  if (!message) return tellFailure();

  const change = { name, operatorId: agent.operatorId, isAddingReaction };
  const creatorId = item.conversationDetails?.creatorId ?? message.senderId;
  await unlessRunning(`reaction ${name} ${item._id}`, async () => {
    changeItem(item._id, (latest) => withReaction(latest, change));
    const identified = await identifyItem(item._id);
    const id = identified && storedMessage(identified)?.id;
    const reactionData = id && { ...change, id, creatorId };
    if (reactionData && !("retry" in (await Message.updateMessageReaction({ reactionData }))))
      return;
    const undone = { ...change, isAddingReaction: !isAddingReaction };
    changeItem(item._id, (latest) => withReaction(latest, undone));
    tellFailure();
  });
}

function tellFailure(): void {
  renderErrorToast({ description: "The reaction could not be saved" });
}
