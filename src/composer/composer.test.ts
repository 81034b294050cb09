/*
 * Drives the composer, its insertions and its sender together against the store, with a fake host
 * and a fake page in place of the screen and the editor. A test opens a conversation, types
 * through the page, and the page reports back to the composer, which keeps the draft in the store;
 * what was sent, saved, asked of the service or told to the agent is then compared. The store
 * outlives a composer, so building a second one on the same record stands for a restart. Mocks
 * have to be registered before the modules under test are imported, and a composer takes its draft
 * in only after its page has spoken and its timer has run.
 */
import { Keyboard } from "react-native";
import { afterEach, expect, test, vi } from "vitest";
import { GENERIC_ERROR_MESSAGE } from "@/foundation/constants/texts";
import { asked, open, savedDraft, store, told, type, written } from "@/testing/demoConversation";
import { demo } from "@/testing/demoSession";
import type { Composer as ComposerType } from "./composer";
import type { ComposerHost } from "./composerHost";
import type { EmbedPayload } from "./inserts/embedPayload";
import type { RichTextEditorHandle } from "./richText/RichTextEditor";

vi.spyOn(Keyboard, "dismiss").mockImplementation(() => {});
const showAlert = vi.fn();
// Unlike vi.mock, doMock is not hoisted and reaches only later imports. That is why the composer
// modules are loaded further down with await import; as static imports they would get the real
// alert and overlays.
vi.doMock("@/platform/alert", () => ({ showAlert }));
/** What waits for a sheet to go, while one is there. */
let underSheet: (() => void)[] | undefined;
// With a list present, push returns its new length, so the task is kept and not run. Without one
// the left side is undefined and the task runs at once.
vi.doMock("@/foundation/ui/overlays/overlays", () => ({
  afterOverlays: (task: () => void) => underSheet?.push(task) ?? task(),
}));
const { setSpecialKeyData } = await import("@/store/conversations/conversationsSlice");
const { Composer } = await import("./composer");
const { insertHtmlInEditor } = await import("./inserts/insertHtmlInEditor");
const { insertInComposer } = await import("./inserts/embedPayload");
const { Insertions } = await import("./inserts/insertions");
const { Sender } = await import("./sending/sender");

const MAY = { isSendMessageAllowed: true };
/**
 * Holds what ends the composers of the running test. The list is emptied while it is walked, so no
 * composer or store subscription reaches the next test, where it would react to the same store.
 */
const endings: (() => void)[] = [];
afterEach(() => {
  for (const end of endings.splice(0)) end();
  vi.useRealTimers();
});

/** A composer with a host that follows it, and a page of one line that reports a moment later. */
function compose(conversationDetails = open().get().conversationDetails, more = {}) {
  // Stands for a render: the changed fields are laid over the present host and the composer
  // follows the result in the same call. A test can therefore check the effect of a change on the
  // next line.
  const change = (fields: Partial<ComposerHost>) =>
    composer.follow({ ...composer.host, ...fields });
  const calls = {
    sendConversationMessage: vi.fn(async () => true),
    openPopover: vi.fn(),
    minimize: vi.fn(),
  };
  // The setters for channel and note feed back through change, as a real host's state would. The
  // values in more come last, so a test can replace a setter as well as a field; the cast covers
  // the host fields that are left out.
  const host = {
    ...calls,
    conversationDetails,
    currentChannel: "email",
    isPrivate: false,
    lastMessageEmails: { ccEmails: [], bccEmails: [] },
    setCurrentChannel: (currentChannel: string) => change({ currentChannel }),
    setPrivateNote: () => change({ isPrivate: true }),
    resetPrivateNote: () => change({ isPrivate: false }),
    ...Object.fromEntries(
      ["closePopover", "setisFocused", "setholdKeyboardHeight", "setactiveActionType"].map(
        (name) => [name, vi.fn()],
      ),
    ),
    ...more,
  } as unknown as ComposerHost;
  const composer = new Composer(host, store);
  const insertions = new Insertions(composer);
  const sender = new Sender(composer, insertions);

  let text = "";
  // Changes the text at once but reports it in a microtask, so there is a moment in which the page
  // holds more than the composer knows. Each report carries the text as it stood after its own
  // change, not the latest one.
  function splice(index: number, length: number, insert: string, source: "api" | "user" = "api") {
    const before = text.charAt(index - 1);
    const ops = [{ retain: index }, { insert }, { delete: length }];
    // Drops parts that do nothing, such as a retain of 0, an empty insert or a delete of 0. Typing
    // "a" into an empty page gives just one insert, while typing it after "Hi" gives a retain of 2
    // and the insert.
    const delta = { ops: ops.filter((operation) => Object.values(operation)[0]) };
    text = text.slice(0, index) + insert + text.slice(index + length);
    const html = text;
    queueMicrotask(() => {
      composer.page.onEditorChange({ eventName: "text-change", args: [delta, source] });
      insertions.onTextChange({ delta, before, source });
      composer.onHtmlChange({ html });
    });
  }
  // The length of the text that getHtml last handed out. clearRead cuts off that many characters
  // from the start, so what was typed behind them after the reading stays on the page.
  let read = 0;
  let isLoaded = false;
  let hasFocus = false;
  const page: Partial<RichTextEditorHandle> = {
    // A page that has not loaded ignores focus, so a composer that asks too early has to ask again
    // later for the keyboard to come up.
    focus() {
      hasFocus = isLoaded;
    },
    // Disabling takes the focus away, and enabling again does not give it back. A call without an
    // argument counts as enabling.
    enable(isEnabled) {
      hasFocus &&= isEnabled !== false;
    },
    getHtml: async () => {
      read = text.length;
      return text;
    },
    setText: (given) => splice(0, text.length, given),
    clearRead: () => splice(0, read, ""),
    deleteText: (index, length) => splice(index, length, ""),
    insertText: (index, given) => splice(index, 0, given),
    // An embed takes up one position however long its label is, so indexes behind it move by 1.
    insertEmbed: (index) => splice(index, 0, "◆"),
    dangerouslyPasteHTML: (index, html) => splice(index, 0, html),
    // The ¶ shows where a draft was set before text that was already there; on an empty page it is
    // left out. An expected "Stored¶new" therefore proves that the two were joined and neither was
    // overwritten.
    putInFront: (html) => splice(0, 0, text ? `${html}¶` : html),
  };
  // Editor methods that the fake does not define answer as functions that do nothing, so the
  // composer can call them freely. Assigning to this proxy writes through to the page object,
  // which lets tests swap a single method later.
  composer.page.current = new Proxy(page as RichTextEditorHandle, {
    get: (known, name) => Reflect.get(known, name) ?? (() => {}),
  });

  // Only these two are faked, so promises and the page's microtask reports go on running while the
  // composer's waiting time is moved by hand.
  vi.useFakeTimers({ toFake: ["setTimeout", "clearTimeout"] });
  // Both calls return the function that undoes them. The subscription is what lets a payload
  // dispatched to the store reach the insertions.
  endings.push(composer.open(), store.subscribe(insertions.onStoreChange));
  composer.follow(composer.host);
  const pageSpeaks = () => {
    isLoaded = true;
    composer.onDimensionsChange({ width: 1, height: 1, contentHeight: 47 });
  };
  // Sends one change per character, always at the end of the text, with "user" as the source. The
  // reports are still outstanding when this returns, which suits tests that need Send to come
  // before them.
  const press = (keys: string) => {
    for (const key of keys) splice(text.length, 0, key, "user");
  };
  return {
    ...{ composer, insertions, sender, change, pageSpeaks, press, ...calls },
    id: conversationDetails.id,
    text: () => text,
    hasFocus: () => hasFocus,
    // The microtasks of the reports are queued before the one that resumes the caller, so after
    // await the composer and the insertions have heard of each key.
    write: async (keys: string) => press(keys),
    insert: async (payload: EmbedPayload) =>
      void store.dispatch(insertInComposer(conversationDetails.id, payload)),
  };
}

/**
 * Brings a composer past its opening: the page speaks and the half second passes, so the draft is
 * on the page. Real timers return afterwards because later steps poll or wait for answers.
 */
function ready(...given: Parameters<typeof compose>) {
  const desk = compose(...given);
  desk.pageSpeaks();
  vi.advanceTimersByTime(500);
  vi.useRealTimers();
  return desk;
}

/**
 * Leaves a draft in the store before any composer exists, as an earlier visit would. Fields in the
 * second argument are saved along with the text.
 */
function withDraft(...draft: [string, Parameters<typeof type>[2]?]) {
  const record = open().get().conversationDetails;
  type(record.id, ...draft);
  return record;
}

test("a draft waits for the page and for half a second, and nothing overwrites it meanwhile", async () => {
  const desk = compose(withDraft("Stored", { isInstaClose: true }));
  // Setting one field before the page has the draft must save that field alone. If the still empty
  // page were saved with it, "Stored" would be lost here.
  desk.composer.set({ cc: ["ben@demo.test"] });
  expect(savedDraft(desk.id)).toMatchObject({ htmlValue: "Stored", isInstaClose: true });

  desk.pageSpeaks();
  await desk.write("new");
  await desk.sender.sendMessage(MAY);
  expect(desk.sendConversationMessage).not.toHaveBeenCalled();
  // The page shows just "new", but the saved draft already has both parts. Leaving at this moment
  // would lose neither, and sending is refused because the page does not hold the whole text yet.
  expect([desk.text(), savedDraft(desk.id)?.htmlValue]).toEqual(["new", "Storednew"]);

  vi.advanceTimersByTime(500);
  expect(desk.text()).toBe("Stored¶new");
});

test("a slow page gets the draft when it speaks, and so does one that the system has ended", async () => {
  const desk = compose(withDraft("Stored"));
  // Time alone does not bring the draft in. Once the waiting time is over, the page's first report
  // is enough, so no timer is moved after pageSpeaks.
  vi.advanceTimersByTime(5000);
  expect(desk.text()).toBe("");
  desk.pageSpeaks();
  await desk.write("!");

  const paste = vi.fn();
  desk.composer.onPageEnded();
  // Replaces the method on the page that comes back, to see what it is given. It has to be the
  // text with the "!" typed since, passed once, and not the draft from the first opening.
  Object.assign(desk.composer.page.current ?? {}, { putInFront: paste });
  desk.pageSpeaks();
  expect(paste.mock.calls).toEqual([["Stored!"]]);
});

const file = { uri: "file:///a", name: "a", type: "image/png" };

// A note reopens as a note if it has text or a file; an empty one gives way to email. The channel
// "note" without isPrivate does not count as a note. A channel that the conversation does not
// offer falls back to email, except for a call, whose text becomes a note so that it does not turn
// into a mail to the customer.
test.each([
  ["Text", { isPrivate: true, currentChannel: "note" }, "note", true],
  ["", { isPrivate: true, currentChannel: "note", attatchments: [file] }, "note", true],
  ["", { isPrivate: true, currentChannel: "note" }, "email", false],
  ["Text", { isPrivate: false, currentChannel: "note" }, "email", false],
  ["Text", { currentChannel: "forward_conversation" }, "forward_conversation", false],
  // Of a text message whose conversation has become part of this chat.
  ["Text", { currentChannel: "twilio-sms" }, "email", false],
  // Likewise, but not for the customer.
  ["Text", { currentChannel: "logACall" }, "note", true],
])("the draft “%s” with %j opens on %s", (html, saved, currentChannel, isPrivate) => {
  expect(ready(withDraft(html, saved)).composer.host).toMatchObject({ currentChannel, isPrivate });
});

// For a conversation that is just being started, the host's channel wins over the record's type.
// Only a draft marked as private moves it to the note.
test("a new conversation starts on its own channel, or as the note that was left", () => {
  const begun = { isNewConversation: true, currentChannel: "twilio-sms" };
  const hostOf = (saved: object) => ready(withDraft("Text", saved), begun).composer.host;
  expect(hostOf({})).toMatchObject({ currentChannel: "twilio-sms", isPrivate: false });
  expect(hostOf({ isPrivate: true })).toMatchObject({ currentChannel: "note", isPrivate: true });
});

// The recipient goes from the first person through nobody to the second, as when a choice is
// cancelled and made anew. The mail must take its address from the last creator, not from the one
// the composer opened with.
test("a new conversation's mail goes to whoever is chosen last, and leaves nothing to the next", async () => {
  const record = { id: "new", creator: { id: "1", email: "one@demo.test" } };
  const desk = ready(record, { isNewConversation: true });
  desk.change({ conversationDetails: { ...record, creator: undefined } });
  desk.change({
    conversationDetails: { ...record, creator: { id: "2", email: "two@demo.test" } },
  });
  desk.composer.set({ cc: ["boss@demo.test"], subject: "News" });
  expect(savedDraft(desk.id)).toMatchObject({ cc: ["boss@demo.test"], subject: "News" });
  await desk.write("Hello");
  await desk.sender.sendMessage(MAY);
  const message = { actualToEmails: ["two@demo.test"], ccEmails: ["boss@demo.test"] };
  expect(desk.sendConversationMessage).toHaveBeenCalledWith(
    expect.objectContaining(message),
    expect.objectContaining({ subject: "News" }),
  );
  // After a first message the copies and the subject are cleared with the text, since this
  // record's id serves again for the next new conversation.
  expect(savedDraft(desk.id)).toMatchObject({ htmlValue: "", cc: [], subject: "" });
  expect(asked("operator_typing")).toEqual([]);
});

// On opening, saved copies are kept only if the draft's recipient has the creator's id; a draft
// without a recipient loses them. The subject stays in all three cases.
test.each([
  ["the same customer's", { id: "1" }, ["boss@demo.test"]],
  ["another customer's", { id: "2" }, []],
  ["nobody's, as the first was cancelled", undefined, []],
])("the copies of an unsent first message: %s", (_, recipient, cc) => {
  const saved = { recipient, cc: ["boss@demo.test"], subject: "News" };
  const record = { ...withDraft("Hello", saved), creator: { id: "1" } };
  const desk = ready(record, { isNewConversation: true });
  expect(desk.composer.get()).toMatchObject({ cc, subject: "News" });
  // Choosing another person while the composer is open is different from opening on another: the
  // copies stay as they are, and the draft notes the new recipient, so the next opening compares
  // with id 3.
  desk.change({ conversationDetails: { ...record, creator: { id: "3" } } });
  expect(savedDraft(desk.id)).toMatchObject({ htmlValue: "Hello", recipient: { id: "3" }, cc });
});

// The reply's channel has to be remembered while the note is on. Otherwise ending it would fall
// back to email, the channel this host began with, and not to messenger.
test("whoever ends a note brings the reply's channel back", () => {
  const { composer, id } = ready();
  composer.host.setCurrentChannel("messenger");
  composer.host.setPrivateNote();
  expect(savedDraft(id)).toMatchObject({ currentChannel: "note", isPrivate: true });
  composer.host.resetPrivateNote();
  expect(savedDraft(id)).toMatchObject({ currentChannel: "messenger", isPrivate: false });
});

/**
 * Builds the host field with the copies of the last message, with no blind copies. Called without
 * addresses it means that nobody had one, which differs from undefined, where this is not known
 * yet.
 */
const copies = (...ccEmails: string[]) => ({ lastMessageEmails: { ccEmails, bccEmails: [] } });

// The agent's list is kept as changes against the last message's. Starting from a, listed twice
// but shown once, the agent's ["own"] means a removed and own added. When the message list becomes
// a and new, the result is new and own: a stays out, new comes in. With an empty list own alone
// remains.
test("copies follow the last message, but what the agent has added or removed stays, also after a restart", () => {
  const first = ready(undefined, copies("a@b.test", "a@b.test"));
  expect(first.composer.get().cc).toEqual(["a@b.test"]);
  first.composer.set({ cc: ["own@b.test"], bcc: ["boss@b.test"] });
  first.change(copies("a@b.test", "new@b.test"));
  expect(first.composer.get().cc).toEqual(["new@b.test", "own@b.test"]);

  const { conversationDetails } = first.composer.host;
  // Same record, new composer: the result can come only from what the draft in the store has kept,
  // so removals and additions must both be saved there.
  const { composer, change } = ready(conversationDetails, copies("a@b.test", "new@b.test"));
  expect(composer.get()).toMatchObject({ cc: ["new@b.test", "own@b.test"], bcc: ["boss@b.test"] });
  change(copies());
  expect(composer.get()).toMatchObject({ cc: ["own@b.test"], bcc: ["boss@b.test"] });
});

test("the agent is asked before a mail leaves while nobody knows who has copies", async () => {
  const desk = ready(undefined, { lastMessageEmails: undefined });
  await desk.write("Sent today");
  // Answers the next alert by pressing one of its buttons: 0 calls the sending off and 1 lets it
  // go on. The answer serves once, so an unexpected further question would get none.
  const choose = (choice: number) =>
    showAlert.mockImplementationOnce((_title, _text, buttons) => buttons[choice].onPress());
  choose(0);
  await desk.sender.sendMessage(MAY);
  expect(desk.sendConversationMessage).not.toHaveBeenCalled();
  expect(desk.text()).toBe("Sent today");
  choose(1);
  await desk.sender.sendMessage(MAY);
  expect(desk.sendConversationMessage).toHaveBeenCalledTimes(1);

  // On messenger no answer is prepared, because no question may come: unknown copies matter only
  // to channels that have them.
  desk.change({ currentChannel: "messenger" });
  await desk.write("Bye");
  await desk.sender.sendMessage(MAY);
  expect(desk.sendConversationMessage).toHaveBeenCalledTimes(2);
});

// A reply and a forward keep separate lists in one draft. The removed address must not come back
// to the reply, nor may the last message's copies enter the forward, and this has to hold whether
// the messages arrive before or after the composer opens.
test.each([
  ["there", copies("other@customer.test", "removed@customer.test")],
  ["still loading", { lastMessageEmails: undefined }],
])(
  "a forward has only the copies typed into it, and the reply its own again, while the messages are %s",
  (_, host) => {
    const loaded = copies("other@customer.test", "removed@customer.test");
    const first = ready(undefined, loaded);
    const ofReply = { cc: ["other@customer.test"], bcc: ["typed@customer.test"] };
    first.composer.set(ofReply);

    const { conversationDetails } = first.composer.host;
    const restarted = ready(conversationDetails, host);
    expect(restarted.composer.get()).toMatchObject(ofReply);
    restarted.change({ currentChannel: "forward_conversation" });
    expect(restarted.composer.get()).toMatchObject({ cc: [], bcc: [] });
    restarted.composer.set({ cc: ["own@shop.test"] });

    const again = ready(conversationDetails, host);
    // The composer has opened on the forward, as the draft says. Copies that arrive now belong to
    // the reply and must leave the forward's list alone, but be right once the channel goes back
    // to email.
    again.change(loaded);
    expect(again.composer.get()).toMatchObject({ cc: ["own@shop.test"], bcc: [] });
    again.change({ currentChannel: "email" });
    expect(again.composer.get()).toMatchObject(ofReply);
  },
);

test("who has got a copy of a forward gets none of the next reply, nor of a forward after it or one that comes back", async () => {
  const desk = ready(undefined, { ...copies("a@b.test"), currentChannel: "forward_conversation" });
  desk.sender.commitTo("claims@courier.test");
  desk.composer.set({ cc: ["boss@courier.test"], bcc: ["team@courier.test"] });
  await desk.write("Look");
  await desk.sender.sendMessage(MAY);
  // Going through a note and back is not a change of the reply's channel, so the copies of the
  // forward just sent still stand.
  desk.composer.host.setPrivateNote();
  desk.composer.host.resetPrivateNote();
  expect(desk.composer.host.currentChannel).toBe("forward_conversation");
  expect(desk.composer.get().cc).toEqual(["boss@courier.test"]);

  const record = desk.composer.host.conversationDetails;
  // This host ignores the composer's wish for a channel, so the forward arrives only with the
  // change below. The saved copies have to survive that delay and not be taken for those of a
  // forward newly begun.
  const late = ready(record, { ...copies("a@b.test"), setCurrentChannel: () => {} });
  late.change({ currentChannel: "forward_conversation" });
  expect(late.composer.get().cc).toEqual(["boss@courier.test"]);
  const restarted = ready(record, copies("a@b.test"));
  // Leaving the forward for email is what ends its list. Coming back afterwards starts an empty
  // one, both in the composer that sent it and in one that was opened later.
  for (const { composer, change } of [desk, restarted]) {
    change({ currentChannel: "email" });
    expect(composer.get()).toMatchObject({ cc: ["a@b.test"], bcc: [] });
    change({ currentChannel: "forward_conversation" });
    expect(composer.get()).toMatchObject({ cc: [], bcc: [] });
  }

  desk.composer.set({ cc: ["boss@courier.test"] });
  await desk.write("Look again");
  await desk.sender.sendMessage(MAY);
  const selectedCCAndBCC = { ccEmails: ["own@shop.test"], bccEmails: [] };
  const draft = { text: "Left", activeChildTab: "forward_conversation", selectedCCAndBCC };
  // The returning forward brings its own list, which replaces the boss's address still shown from
  // the forward sent before. Merging the two would copy in someone this draft never named.
  insertHtmlInEditor({ ...draft, conversationId: desk.id }, store.dispatch);
  expect(desk.composer.get().cc).toEqual(["own@shop.test"]);
});

test("a forward that was left or taken back does not return as a reply to the customer", async () => {
  const record = open({ type: "email", from: "sam@example.com" }).get().conversationDetails;
  const first = ready(record, { currentChannel: "forward_conversation" });
  first.sender.commitTo("boss@shop.test");
  await first.write("Look");
  // Opening without a given channel would start on email. The unsent forward must reopen as a
  // forward with its address, or a text meant for the boss would go to the customer.
  expect(ready(record).composer).toMatchObject({
    host: { currentChannel: "forward_conversation" },
  });
  expect(ready(record).composer.get().forwardToEmail).toBe("boss@shop.test");

  const forward = { conversationId: "", forwardToEmail: "boss@shop.test" };
  const lists = { ccEmails: ["b@b.test"], bccEmails: [] };
  // The same forward in two shapes: a draft names its channel in activeChildTab and nests its
  // lists, while a sent message has currentConversationChannel and flat lists. Both have to lead
  // to the same state.
  const draft = { ...forward, activeChildTab: "forward_conversation", selectedCCAndBCC: lists };
  const sent = { ...forward, currentConversationChannel: "forward_conversation", ...lists };
  for (const message of [draft, sent]) {
    const desk = ready(open({ type: "email" }).get().conversationDetails, copies("a@b.test"));
    desk.composer.set({ cc: ["a@b.test", "own@b.test"] });
    insertHtmlInEditor({ ...message, conversationId: desk.id }, store.dispatch);
    // Repeats the last message's copies after the forward has come back. They must not be mixed
    // into its list, while the reply's list with the agent's own address waits until email is
    // chosen.
    desk.change(copies("a@b.test"));
    expect(desk.composer.host.currentChannel).toBe("forward_conversation");
    expect(desk.composer.get()).toMatchObject({
      forwardToEmail: "boss@shop.test",
      cc: ["b@b.test"],
    });
    desk.change({ currentChannel: "email" });
    expect(desk.composer.get().cc).toEqual(["a@b.test", "own@b.test"]);
  }
});

// The returning text takes over channel, copies and note state, even if it has the same channel as
// the one being written. What was half written goes to putAside once, with the channel and copies
// it had before the switch.
test.each([
  ["forward_conversation", "email", "customer@a.test"],
  ["email", "forward_conversation", "boss@shop.test"],
  ["forward_conversation", "forward_conversation", "boss@shop.test"],
  ["note", "email", "customer@a.test"],
  ["email", "note", undefined],
])("a half-written %s makes room for a returning %s", async (written, channel, forwardToEmail) => {
  const putAside = vi.fn();
  const record = open({ type: "email" }).get().conversationDetails;
  const isPrivate = written === "note";
  const desk = ready(record, {
    ...{ ...copies("a@b.test"), currentChannel: written, isPrivate, putAside },
  });
  desk.composer.set({ cc: ["own@b.test"], forwardToEmail: "claims@courier.test" });
  await desk.write("Half");
  const lists = { ccEmails: ["b@b.test"], bccEmails: [] };
  const activeInputTab = channel === "note" ? ("note" as const) : undefined;
  const sent = { ...lists, activeInputTab, activeChildTab: channel, mediaValue: "Back" };
  insertHtmlInEditor({ ...sent, forwardToEmail, conversationId: desk.id }, store.dispatch);
  // The exchange finishes some time after the call, so the draft is polled. Comparing it with
  // exactly "Back" also shows that "Half" was not joined to it.
  await vi.waitFor(() => expect(savedDraft(desk.id)?.htmlValue).toBe("Back"));
  expect(desk.text()).toBe("Back");
  expect(desk.composer.host).toMatchObject({
    currentChannel: channel,
    isPrivate: channel === "note",
  });
  expect(desk.composer.get().cc).toEqual(["b@b.test"]);
  expect(putAside.mock.calls).toMatchObject([
    [{ htmlValue: "Half", cc: ["own@b.test"], currentChannel: written }],
  ]);
});

test("a forward that comes back without an address does not go to the last one's", () => {
  const desk = ready(undefined, { currentChannel: "forward_conversation" });
  desk.sender.commitTo("claims@courier.test");
  const draft = { text: "Look", activeChildTab: "forward_conversation", forwardToEmail: "" };
  insertHtmlInEditor({ ...draft, conversationId: desk.id }, store.dispatch);
  expect(desk.composer.get().forwardToEmail).toBe("");
});

test("a note that names no copies leaves those of the next reply", () => {
  const desk = ready(undefined, copies("a@b.test"));
  const note = { text: "Look", activeInputTab: "note" as const, activeChildTab: "note" };
  insertHtmlInEditor({ ...note, conversationId: desk.id }, store.dispatch);
  desk.composer.host.resetPrivateNote();
  expect(desk.composer.get().cc).toEqual(["a@b.test"]);
});

// An email conversation does not offer messenger, so the text goes on as email, not on the forward
// that happens to be chosen. The copies are then the last message's, and the files of the sent
// message become attachments again.
test("a chat's text goes on as a mail to all who get one, and not as the forward that was chosen", () => {
  const record = open({ type: "email" }).get().conversationDetails;
  const desk = ready(record, { ...copies("a@b.test"), currentChannel: "forward_conversation" });
  const sent = { mediaValue: "Back", currentConversationChannel: "messenger", files: [file] };
  insertHtmlInEditor({ ...sent, conversationId: desk.id }, store.dispatch);
  expect(desk.composer.host).toMatchObject({ currentChannel: "email", isPrivate: false });
  expect(desk.composer.get()).toMatchObject({ cc: ["a@b.test"], attatchments: [file] });
});

/**
 * The store keeps the active key as a JSON string and an empty string when there is none, which
 * JSON.parse would refuse; "null" takes its place.
 */
const activeKey = () => JSON.parse(store.getState().conversations.specialKeyData || "null");

// A chosen payload replaces the key and the search typed after it: in "Hi %first" the six
// characters from % on go and "Yuki" comes. A mention leaves an embed and a space and turns the
// text into a note; "/close" leaves no text. A returning draft answers no search, so it goes in
// front and "/ or" stays, although the key is no longer active.
test.each<[string, EmbedPayload, string]>([
  ["Hi %first", { embedType: "text", value: "Yuki" }, "Hi Yuki"],
  ["Hi @be", { embedType: "mention", id: "agent-ben", label: "Ben", type: "user" }, "Hi ◆ "],
  ["Bye /clo", { embedType: "/close" }, "Bye "],
  ["So #th", { embedType: "macro", value: [{ embedType: "text", value: "Thanks" }] }, "So Thanks"],
  [
    "and / or",
    { embedType: "draft", value: [{ embedType: "text", value: "Old" }] },
    "Old¶and / or",
  ],
])("“%s” and %j give “%s”", async (typed, payload, text) => {
  const desk = ready();
  await desk.write(typed);
  expect(activeKey()).toMatchObject({ isKeyActive: true });
  await desk.insert(payload);
  expect(desk.text()).toBe(text);
  // Both have to be cleared: a payload left in the store could be inserted again at its next
  // change, and a key left active would have its characters deleted by the next insertion.
  expect([activeKey(), store.getState().conversations.embedData]).toEqual([null, ""]);
  expect(desk.composer.host.isPrivate).toBe(payload.embedType === "mention");
});

test("a quick action is chosen in two steps", async () => {
  const desk = ready();
  await desk.write("Done /pri");
  // The first step removes "pri" but keeps the slash and its key, so "hi" becomes the search for
  // the value. The second step removes "/hi" as a whole. The popover stays open in between, hence
  // one call to open it.
  await desk.insert({ embedType: "clearsearch" });
  await desk.write("hi");
  expect([desk.text(), activeKey().searchQuery]).toEqual(["Done /hi", "hi"]);
  await desk.insert({ embedType: "/priority", value: "high" });
  expect(desk.text()).toBe("Done ");
  expect(savedDraft(desk.id)?.changeInstaPriority).toEqual({ isActive: true, value: "high" });
  expect(desk.openPopover).toHaveBeenCalledTimes(1);
});

test("neither a closed popover nor the macro button deletes anything", async () => {
  const desk = ready();
  await desk.write("50 % off");
  // Clearing the key is what closing the popover amounts to. The "%" is then ordinary text, so the
  // "!" must be added without deleting from it on.
  store.dispatch(setSpecialKeyData(""));
  await desk.insert({ embedType: "text", value: "!" });
  // The macro button works from the selection, with no typed key to remove. At index 3, just
  // before "%", "50 % off!" becomes "50 or 60 % off!".
  desk.composer.page.selection = { index: 3, length: 0 };
  desk.insertions.openMacrosPopover();
  await desk.insert({ embedType: "macro", value: [{ embedType: "text", value: "or 60 " }] });
  expect(desk.text()).toBe("50 or 60 % off!");
});

// Both composers listen to the same store, so the conversation's id alone keeps them apart. The
// second has no page yet; its text must be saved right away, since leaving now would otherwise
// lose it.
test("a payload goes to its own conversation only, and is in the draft before the page is there", async () => {
  const other = ready();
  const desk = compose();
  await desk.insert({ embedType: "draft", value: [{ embedType: "text", value: "Back" }] });
  expect([other.text(), savedDraft(desk.id)?.htmlValue]).toEqual(["", "Back"]);
});

// A returning text or a request for focus brings up the keyboard in whatever order the page loads;
// a stored draft alone does not. A blur withdraws a request that is still waiting, be it for the
// page or for a sheet to go.
test.each([
  ["return, load, wait", true],
  ["return, wait, load", true],
  ["load, return, wait", true],
  ["load, focus, wait", true],
  ["focus, blur, load, wait", false],
  ["load, wait", false],
  ["load, wait, cover, focus, uncover", true],
  ["load, wait, cover, focus, blur, uncover", false],
])("after “%s” a composer with a draft has the keyboard: %s", async (order, hasFocus) => {
  const desk = compose(withDraft("Stored"));
  const steps = {
    return: () =>
      desk.insert({ embedType: "draft", value: [{ embedType: "text", value: "Back" }] }),
    load: desk.pageSpeaks,
    wait: () => vi.advanceTimersByTime(500),
    focus: desk.composer.page.focus,
    blur: desk.composer.blur,
    // While the list exists, tasks given to afterOverlays pile up in it. Uncovering runs them in
    // order and removes the list, so later tasks run at once again.
    cover() {
      underSheet = [];
    },
    uncover() {
      for (const task of underSheet ?? []) task();
      underSheet = undefined;
    },
  };
  for (const step of order.split(", ")) await steps[step as keyof typeof steps]();
  expect(desk.text()).toContain("Stored");
  expect(desk.hasFocus()).toBe(hasFocus);
});

test("Send takes the last key, sends once, and leaves no draft of it", async () => {
  const desk = ready(undefined, { currentChannel: "forward_conversation" });
  desk.sender.commitTo("boss@shop.test");
  desk.composer.set({ attatchments: [file], cc: ["ben@demo.test"] });
  // No await here: the reports of these keys are still outstanding when Send is pressed. The
  // mention is found in the HTML that is sent, so it also shows that the last character was
  // included.
  desk.press('<b data-mention-id="agent-ben">');
  // The second press comes while the first is under way, the third when the text and the file are
  // gone. Neither may send anything; the copies of the forward stay, as its channel has not
  // changed.
  await Promise.all([desk.sender.sendMessage(MAY), desk.sender.sendMessage(MAY)]);
  await desk.sender.sendMessage(MAY);
  expect(desk.sendConversationMessage.mock.calls).toMatchObject([
    [
      { attachments: [file], forwardToEmail: "boss@shop.test" },
      { mentions: [{ id: "agent-ben" }] },
    ],
  ]);
  expect(savedDraft(desk.id)).toMatchObject({
    htmlValue: "",
    attatchments: [],
    cc: ["ben@demo.test"],
  });
});

test.each([true, false])(
  "a composer keeps its content until the message is queued: %s",
  async (isQueued) => {
    const desk = ready(undefined, { isNewConversation: true });
    await desk.write("Hello");
    desk.composer.set({ attatchments: [file] });
    // A rejected call and an answer of false both mean that nothing was queued. The content must
    // outlast either; the rejection is also told to the agent.
    desk.sendConversationMessage.mockRejectedValueOnce(new Error("no answer"));
    await desk.sender.sendMessage(MAY);
    expect([desk.text(), told()]).toEqual(["Hello", [GENERIC_ERROR_MESSAGE]]);

    // The promise's executor runs at once, so answer is the real resolve by the time it is called.
    // Until then the message is neither queued nor refused, and a further press must not start
    // another.
    let answer = (_: boolean) => {};
    const creation = new Promise<boolean>((resolve) => {
      answer = resolve;
    });
    desk.sendConversationMessage.mockReturnValueOnce(creation);
    const sending = desk.sender.sendMessage(MAY);
    await vi.waitFor(() => expect(desk.sendConversationMessage).toHaveBeenCalledTimes(2));
    await desk.sender.sendMessage(MAY);
    expect(savedDraft(desk.id)).toMatchObject({ htmlValue: "Hello", attatchments: [file] });

    answer(isQueued);
    await sending;
    expect(desk.text()).toBe(isQueued ? "" : "Hello");
    expect(savedDraft(desk.id)?.attatchments).toEqual(isQueued ? [] : [file]);
    expect(desk.sendConversationMessage).toHaveBeenCalledTimes(2);
    // Why the first did not leave is no news any more.
    if (isQueued) await expect.poll(told).toEqual([]);
  },
);

test("a text that is being sent does not return with a page that has ended meanwhile", async () => {
  const desk = ready(undefined, { isNewConversation: true });
  await desk.write("Hello");
  // The page ends while the message is on its way, so nothing can be cleared on it afterwards. The
  // draft has to be emptied regardless, or the next page would be given the sent text again.
  desk.sendConversationMessage.mockImplementationOnce(async () => {
    desk.composer.onPageEnded();
    return true;
  });
  await desk.sender.sendMessage(MAY);
  expect(savedDraft(desk.id)?.htmlValue).toBe("");
});

test("the checks come in their order, and a refused reply stays", async () => {
  const stale = { type: "whatsapp", lastUserMessageTime: 1, lastMessageTime: 1 };
  const desk = ready(open(stale).get().conversationDetails, { currentChannel: "whatsapp" });
  // Presses Send without leave to send messages and returns what the agent sees: the alert if one
  // came, otherwise the latest notice. Alerts are cleared first so that an earlier refusal is not
  // read twice.
  const refusal = async () => {
    showAlert.mockClear();
    await desk.sender.sendMessage({ ownerEmail: "ann@demo.test" });
    return showAlert.mock.lastCall?.join(" ") ?? told().at(-1);
  };
  // This text meets three refusals at once: the customer's last WhatsApp message is too old, a
  // property is marked as wrong, and replies are not allowed. Removing one cause at a time reveals
  // the next. A note skips the first and the last, but not the one for properties.
  await desk.write("vm-error-property");
  expect(await refusal()).toMatch(/^Oops! /);
  desk.composer.host.setPrivateNote();
  expect(await refusal()).toMatch(/^Properties highlighted in red/);
  desk.composer.host.resetPrivateNote();
  desk.change({ conversationDetails: { id: desk.id, type: "email" }, currentChannel: "email" });
  expect(await refusal()).toMatch(/^Properties highlighted in red/);
  desk.composer.page.current?.setText("Hello");
  expect(await refusal()).toMatch(/private notes\. Please contact admin ann@demo\.test to/);
  expect(desk.sendConversationMessage).not.toHaveBeenCalled();

  // With the text corrected, the same missing permission does not hold a note back, so it leaves.
  desk.composer.host.setPrivateNote();
  await refusal();
  expect(desk.sendConversationMessage.mock.calls).toMatchObject([[{ mediaValue: "Hello" }, {}]]);
});

test("a mail waits for its new address and subject, and stays where they did not arrive", async () => {
  const desk = ready();
  await desk.write("Hello");
  // The change of address is refused, so the mail must not go to the old one either. The text
  // stays and the agent is told once, not a second time for the mail that waited.
  demo.commands.fault({ operation: "updateConversationProperty", status: 500 });
  desk.sender.commitTo("new@example.com");
  await desk.sender.sendMessage(MAY);
  expect(desk.sendConversationMessage).not.toHaveBeenCalled();
  expect([desk.text(), told().length]).toEqual(["Hello", 1]);

  desk.sender.commitTo("new@example.com");
  desk.composer.set({ subject: "Your refund" });
  await desk.sender.sendMessage(MAY);
  // One request failed and one got through, so there are two. The subject is asked for once, with
  // the mail that really leaves.
  expect(asked("updateConversationProperty")).toHaveLength(2);
  expect(asked("updateSubject")).toEqual([{ id: desk.id, subject: "Your refund" }]);
  expect(desk.sendConversationMessage).toHaveBeenCalledTimes(1);
});

test("a mail that waits for its new address leaves as it stood at the press, and notes wait for none", async () => {
  const desk = ready();
  const { promise, resolve } = Promise.withResolvers<void>();
  // Holds the answer about the address until the promise resolves, which gives the test time to
  // change nearly everything while the mail waits.
  demo.commands.fault({ operation: "updateConversationProperty", until: promise });
  desk.sender.commitTo("new@example.com");
  desk.composer.set({ cc: ["boss@shop.test"], attatchments: [file] });
  await desk.write("Hello");
  const sending = desk.sender.sendMessage(MAY);
  await expect.poll(() => desk.composer.get().isWaiting).toBe(true);
  await expect.poll(() => desk.minimize.mock.calls).toHaveLength(1);

  // A new sending function, a note, other files and another closing choice now belong to the next
  // message. The waiting mail must use none of them, which is why its content, its address and its
  // host are fixed at the press.
  const host = { sendConversationMessage: vi.fn(async () => true) };
  // The next mail's address must not reach this one.
  desk.sender.commitTo("third@example.com");
  desk.change(host);
  desk.composer.host.setPrivateNote();
  const other = { ...file, name: "b" };
  desk.composer.set({ cc: [], attatchments: [file, other], isInstaClose: true });
  await desk.write("Next");
  resolve();
  await sending;
  const sent = { mediaValue: "Hello", currentConversationChannel: "email", attachments: [file] };
  expect(desk.sendConversationMessage.mock.calls).toMatchObject([
    [{ ...sent, ccEmails: ["boss@shop.test"] }, { instaActions: { isInstaClose: false } }],
  ]);
  // The file that left with the mail is taken out of the list, while the one added since stays.
  // Emptying the whole list, or putting the old one back, would lose or repeat a file.
  expect(savedDraft(desk.id)).toMatchObject({ attatchments: [other], isInstaClose: true });
  expect(desk.text()).toBe("Next");
  // The agent may write the next one's subject in the full screen.
  expect(desk.minimize).toHaveBeenCalledTimes(1);

  demo.commands.fault({ operation: "updateConversationProperty", delay: 1000, status: 500 });
  // The note leaves through the new host without waiting, so at this point nothing has been told.
  // The refusal of the address arrives later and is still reported by itself.
  await desk.sender.sendMessage(MAY);
  expect(host.sendConversationMessage.mock.calls).toMatchObject([[{ mediaValue: "Next" }, {}]]);
  expect(told()).toEqual([]);
  await expect.poll(told, { timeout: 15_000 }).toEqual([GENERIC_ERROR_MESSAGE]);
});

test("an address that is put back stays when the one before it arrives", async () => {
  const record = open({ from: "sam@example.com" }).get().conversationDetails;
  const desk = ready(record, {
    // Lays the stored fields over the newest details, as a host would. It uses latest, which is
    // defined only after ready returns, so it may not be called while the composer is opening.
    setconversationDetails: (fields: Partial<typeof record>) =>
      desk.change({ conversationDetails: { ...latest(), ...fields } }),
  });
  const latest = () => desk.composer.host.conversationDetails;
  const { promise, resolve } = Promise.withResolvers<void>();
  for (const until of [undefined, promise])
    demo.commands.fault({ operation: "updateConversationProperty", until });
  desk.sender.commitTo("work@example.com");
  desk.sender.commitTo("sam@example.com");
  await expect.poll(() => latest().from).toBe("work@example.com");
  expect(desk.composer.get().emailTo).toBe("sam@example.com");
  resolve();
  await expect.poll(() => latest().from).toBe("sam@example.com");
  expect(desk.composer.get().emailTo).toBe("sam@example.com");
});

test("what is written beside the composer goes to whom and leaves from where its own text would", async () => {
  const desk = ready();
  await desk.write("Mine");
  const mailbox = "returns@tidewick.test";
  desk.composer.set({ cc: ["boss@shop.test"], emailFrom: mailbox, attatchments: [file] });
  // With the address refused, sendBeside answers false and sends nothing. The next attempt has to
  // ask for the same address again, since the agent's choice is still not stored.
  demo.commands.fault({ operation: "updateConversationProperty", status: 500, times: 1 });
  desk.sender.commitTo("new@example.com");
  expect(await desk.sender.sendBeside(written("Hello"))).toBe(false);
  expect(desk.sendConversationMessage).not.toHaveBeenCalled();

  // Two presses at once share the guard against sending twice: one answers true and the other
  // false. The message has the composer's recipient, copies and sender address, but not its file,
  // which stays with the text "Mine".
  const presses = [1, 2].map(() => desk.sender.sendBeside(written("Hello")));
  expect(await Promise.all(presses)).toEqual([true, false]);
  const sent = { mediaValue: "Hello", actualToEmails: ["new@example.com"], attachments: [] };
  expect(desk.sendConversationMessage.mock.calls).toMatchObject([
    [{ ...sent, ccEmails: ["boss@shop.test"] }, { emailFrom: mailbox }],
  ]);
  expect(asked("updateConversationProperty").at(-1)).toMatchObject({ value: "new@example.com" });
  expect(savedDraft(desk.id)).toMatchObject({ htmlValue: "Mine", attatchments: [file] });
});

test("what is typed while a reply leaves is the next one", async () => {
  const desk = ready();
  await desk.write("Hello");
  // Types while the message is being handed over. "Hello" was read as 5 characters, so clearing
  // removes just those and "One mo" stays to be finished; emptying the whole page would swallow
  // it.
  desk.sendConversationMessage.mockImplementationOnce(async () => {
    await desk.write("One mo");
    return true;
  });
  await desk.sender.sendMessage(MAY);
  await desk.write("re thing");
  expect(desk.sendConversationMessage.mock.calls).toMatchObject([[{ mediaValue: "Hello" }, {}]]);
  expect([desk.text(), savedDraft(desk.id)?.htmlValue]).toEqual(["One more thing", desk.text()]);
});

// Two ways to lose the page: leaving sets the reference to null, while an ended page is reported
// and may return. Both happen right after the press, before the subject's request has been
// answered, and both must leave the text as a draft and say so.
test.each([
  ["the agent leaves", ({ page }: ComposerType) => Object.assign(page, { current: null })],
  ["the system ends the page", ({ onPageEnded }: ComposerType) => onPageEnded()],
])(
  "a mail is not sent where %s before its subject has arrived, and the agent hears so",
  async (_, end) => {
    const desk = ready();
    await desk.write("Hello");
    desk.composer.set({ subject: "Your refund" });
    const sending = desk.sender.sendMessage(MAY);
    end(desk.composer);
    await sending;
    expect(desk.sendConversationMessage).not.toHaveBeenCalled();
    expect(told()).toEqual([expect.stringContaining("It waits in its conversation as a draft.")]);
    expect(savedDraft(desk.id)?.htmlValue).toBe("Hello");
  },
);

test("a press on Send ends with its page: the text stays, and nothing waits for it", async () => {
  const desk = ready();
  await desk.write("Hello");
  const page = desk.composer.page.current as RichTextEditorHandle;
  const { getHtml } = page;
  // This page never answers. Without the end of the page settling it, the press would wait for
  // good and block whatever comes after.
  page.getHtml = () => new Promise(() => {});
  const sending = desk.sender.sendMessage(MAY);
  desk.composer.onPageEnded();
  await sending;
  expect(told()).toEqual([expect.stringContaining("was not sent")]);
  expect(savedDraft(desk.id)?.htmlValue).toBe("Hello");
  // The request goes out at once, which shows that the broken press no longer holds up a change of
  // address. With a page that answers again, the same text is sent one time.
  desk.sender.commitTo("new@example.com");
  await expect.poll(() => asked("updateConversationProperty")).toHaveLength(1);

  page.getHtml = getHtml;
  desk.pageSpeaks();
  await desk.sender.sendMessage(MAY);
  expect(desk.sendConversationMessage).toHaveBeenCalledTimes(1);
});

test.each([
  ["the customer's number", { type: "twilio-sms", from: "+15550100" }, false],
  ["the customer's old address", { type: "messenger", from: "stefan@example.com" }, true],
])(
  "a mail follows the customer where the conversation has %s, until the agent types",
  async (_, fields, isStored) => {
    const stefan = { id: "1", email: "stefan@example.com" };
    const elena = { id: "2", email: "elena@example.com" };
    const record = { ...open(fields).get().conversationDetails, creator: stefan };
    const first = ready(record);
    await first.write("Hello");
    // A new customer changes the address the mail will go to, but is not stored by itself. The
    // service is asked only when a mail leaves, and then only if the conversation's from held an
    // address; a phone number there is left as it is.
    first.change({ conversationDetails: { ...record, creator: elena } });
    expect(asked("updateConversationProperty")).toEqual([]);

    const desk = ready({ ...record, creator: elena });
    await desk.sender.sendMessage(MAY);
    expect(desk.sendConversationMessage.mock.lastCall).toMatchObject([
      { actualToEmails: [elena.email] },
      {},
    ]);
    const stored = { conversationId: desk.id, key: "from", value: elena.email };
    expect(asked("updateConversationProperty")).toEqual(isStored ? [stored] : []);

    // From here on the address is the agent's own, so a further change of customer no longer moves
    // it.
    desk.sender.commitTo("work@example.com");
    desk.change({ conversationDetails: { ...record, creator: stefan } });
    expect(desk.composer.get().emailTo).toBe("work@example.com");
  },
);

test("a mail to another address leaves the number of an SMS alone, also after a restart", async () => {
  const from = "+15550100";
  const record = open({ type: "twilio-sms", from }).get().conversationDetails;
  const first = ready(record);
  first.sender.commitTo("work@example.com");
  await first.write("Hello");
  // The typed address is not written to the conversation, so the second composer can know it only
  // from the draft. Storing it in from would replace the number that the SMS replies go to.
  const again = ready(record);
  await again.sender.sendMessage(MAY);
  expect(again.sendConversationMessage.mock.calls).toMatchObject([
    [{ actualToEmails: ["work@example.com"] }, {}],
  ]);
  expect(asked("updateConversationProperty")).toEqual([]);
});

test("colleagues hear that the agent types, until the reply is sent", async () => {
  const desk = ready();
  await desk.write("Hi");
  await desk.sender.sendMessage(MAY);
  // Two keys give two signals that typing goes on, and sending gives the one that ends it. Just
  // the last three are compared, and by polling, as they reach the service some time after the
  // reply.
  const events = [true, true, false].map((isTyping) => ({ conversationId: desk.id, isTyping }));
  await expect.poll(() => asked("operator_typing").slice(-3)).toMatchObject(events);
});
