import type { ConversationMessage } from "../src/foundation/records/message";

/** In milliseconds. What has no time waits for a command. */
export interface Pace {
  /** How long a mail can be taken back. */
  holdMail?: number;
  /** How long a customer takes to answer. */
  answerAfter?: number;
  /** Between two chunks of what the assistant writes; without it they follow at once. */
  writeEvery?: number;
}

/** For people who try the app. */
export const LIVELY: Pace = { holdMail: 8000, answerAfter: 4000, writeEvery: 30 };

const ANSWERS = [
  "Thank you for getting back to me so quickly! How long do you think that will take?",
  "That works for me. Will I get a confirmation by e-mail?",
  "Perfect, that’s all I needed. Have a lovely day!",
];

type Write = (answer: { conversationId: string; text: string; at: number }) => unknown;

/** The way from an agent to the customer, and the customer who answers at its end. */
export class CustomerSide {
  pace: Pace;
  private readonly write: Write;
  private readonly held = new Map<string, ConversationMessage>();
  private readonly arrived: ConversationMessage[] = [];
  private readonly answered = new Map<string, number>();
  private readonly timers = new Map<string, ReturnType<typeof setTimeout>>();

  constructor(write: Write, pace: Pace = {}) {
    this.write = write;
    this.pace = pace;
  }

  /** Bot messages, call logs and forwards are not for the customer. */
  post(message: ConversationMessage & { allowUnsend?: boolean }): void {
    if (message.allowUnsend) {
      this.held.set(message.id, message);
      this.after(this.pace.holdMail, message.id, () => this.release(message.id));
    } else if (message.type === "text") {
      this.arrived.push(message);
      this.after(this.pace.answerAfter, message.conversationId, () => this.answer(message));
    }
  }

  /** False once it has left. */
  takeBack(messageId: string): boolean {
    return this.held.delete(messageId);
  }

  releaseAll(): void {
    for (const id of this.held.keys()) this.release(id);
  }

  received(conversationId: string): ConversationMessage[] {
    return this.arrived.filter((message) => message.conversationId === conversationId);
  }

  /** Nothing that was waiting happens any more. */
  stop(): void {
    for (const timer of this.timers.values()) clearTimeout(timer);
  }

  private release(messageId: string): void {
    const message = this.held.get(messageId);
    if (message && this.held.delete(messageId)) this.post({ ...message, allowUnsend: false });
  }

  private answer({ conversationId, createdAt }: ConversationMessage): void {
    const count = this.answered.get(conversationId) ?? 0;
    this.answered.set(conversationId, count + 1);
    const text = ANSWERS[count % ANSWERS.length] ?? "";
    // The app stamps its replies half a minute ahead, and the answer belongs behind the reply.
    this.write({ conversationId, text, at: Number(createdAt) + 1 });
  }

  /** A second wait of the same name starts over: three messages in a row get one answer. */
  private after(time: number | undefined, name: string, act: () => void): void {
    if (time === undefined) return;
    clearTimeout(this.timers.get(name));
    this.timers.set(name, setTimeout(act, time));
  }
}
