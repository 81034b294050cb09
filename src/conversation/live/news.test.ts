/*
 * Feeds News messages, readings and counts in varying order and checks only the final isUnread,
 * since a count may overtake its message.
 */
import { expect, test } from "vitest";
import { News } from "./news";

/**
 * Both codes are negative, so neither can be taken for an unread count, which starts at zero.
 */
const MESSAGE = -1;
const READ = -2;

test.each([
  ["a message and its count", [MESSAGE, 1], true],
  ["a count that is quicker than its message", [1, MESSAGE], true],
  ["somebody's mark", [1], false],
  ["a mark after the agent has read a message", [MESSAGE, 1, READ, 0, 1], false],
  ["a mark after a colleague has read a message", [MESSAGE, 1, 0, 1], false],
  [
    "the next message, while the last reading is told late",
    [MESSAGE, 1, READ, MESSAGE, 0, 1],
    true,
  ],
  ["the count of a message that came upon a mark", [1, MESSAGE, READ, 2], true],
])("%s: %j is news: %s", (_, events, isUnread) => {
  const news = new News();
  for (const event of events) {
    if (event === MESSAGE) news.arrive();
    else if (event === READ) news.markRead();
    else news.count(event);
  }
  expect(news.isUnread).toBe(isUnread);
});
