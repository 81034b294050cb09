/*
 * Supplies the words of the demo conversations as plain data, without logic of its own.
 * `pickStory` in talk.ts chooses the list: REVIEWS for a review, otherwise COMMENTS for the two
 * comment channels, CALLS for aircall and STORIES for the rest. `tell` then dates the lines,
 * strips the agent's mark and has `fill` replace the braces. A story without `about` fits whatever
 * product is at hand, so a list needs one of those unless its other stories cover all kinds of
 * product; otherwise the pick is made from an empty list.
 */
import type { ProductKind } from "./products.ts";

/**
 * What people write to a shop. A line that begins with "> " is the agent's; the others are the
 * customer's. In braces stand facts of the customer and of the order or product in question.
 */
export interface Story {
  /**
   * May hold the same braces as the lines, as in "Where is my order #{order}?". `tell` fills the
   * lines only, so code that shows a subject has to pass it through `fill` itself, or the braces
   * stay visible. Comments and calls have no subject and use the empty string rather than leaving
   * the key out, because the field is required. Reviews begin theirs with five signs, filled or
   * hollow: "★★☆☆☆ Nice, but the legs wobble" stands for two out of five.
   */
  subject: string;
  /** The kind of product that it can be about; any without it. */
  about?: ProductKind;
  /**
   * Full ids as `tag` in tags.ts builds them, prefix included: `tag("where", …)` there gives
   * "tag-where" here. The type is a plain string, so a misspelt or renamed id passes the type
   * check and simply matches no entry of TAGS; change both places together. A story can have
   * several, such as "tag-where" with "tag-carrier" for the parcel that was marked as delivered,
   * or none, which is written as an empty array.
   */
  tags: string[];
  /**
   * An id with the prefix "topic-". It is not derived from the tags, and the two can differ: the
   * story about the smell is tagged "tag-return" but has "topic-care". Several stories may share
   * one topic, as the two about tracking do. Leaving it out is normal, for instance for the
   * discount code or the gift wrapping, and none of the comments, calls or reviews has one, so
   * readers of this field have to cope with undefined.
   */
  topic?: string;
  /**
   * Set to true or left out; no story writes false, so undefined has to be read as not urgent. It
   * belongs to the story as a whole and not to a single line. It is independent of `topic`: the
   * comment about the unanswered e-mail is urgent without having one, and of the two stories on
   * tracking only the one with the lost parcel is urgent.
   */
  urgent?: boolean;
  /**
   * Oldest first. `tell` walks them from the last to the first to work out the times, so their
   * order here is the order in the conversation. The mark is exactly "> " at the start: "> Thank
   * you, {name}, and greetings to the cat!" becomes an agent's turn without the first two
   * characters, while ">Thank you" would be the customer's and keep its sign. A name in braces
   * that the facts lack comes out as the word "undefined", so a new name must also be added
   * wherever the facts are put together.
   */
  lines: string[];
}

/** Told by e-mail, chat and text message alike. */
export const STORIES: Story[] = [
  {
    subject: "Where is my order #{order}?",
    tags: ["tag-where"],
    topic: "topic-tracking",
    lines: [
      "I ordered the {product} nine days ago and the tracking page still says “label created”. Has it actually left your warehouse?",
      "> Thanks for your patience, {name}. I can see the parcel was picked up last night, the carrier just hasn’t scanned it yet. It should reach {city} by Thursday.",
      "Okay, good to know. Could you send me the new tracking link once it works?",
      "> Of course, I’ve set a reminder and will send it as soon as the first scan shows up.",
      "Got it, it moved this morning. Thank you!",
    ],
  },
  {
    subject: "Order #{order} arrived with a crack",
    about: "ceramic",
    tags: ["tag-damaged"],
    topic: "topic-damaged",
    urgent: true,
    lines: [
      "The {product} came today and there is a crack right across the base. The box looked fine from the outside. I can send photos if you need them.",
      "> Oh no, I’m sorry it got to you like that. Yes please, one photo of the crack and one of the label on the box, and I’ll get a new one on its way today.",
      "Here they are. It was meant to be a birthday present for Saturday, is there any chance it gets here in time?",
      "> I’ve moved it to express at no cost. It leaves tonight and arrives on Friday. You can keep or recycle the broken one.",
      "You saved the birthday. Thanks so much",
    ],
  },
  {
    subject: "Change delivery address for #{order}",
    tags: ["tag-address"],
    topic: "topic-address",
    urgent: true,
    lines: [
      "Hello, I just noticed that my old address is on order #{order}. We moved to {city} last month. Can you still change it? It says “processing”.",
      "> You caught it just in time, {name}. What is the full new address?",
      "{street}, {city} {postcode}. Same name on the door.",
      "> All set, the label now shows {street}. You’ll get a new confirmation in a minute.",
    ],
  },
  {
    subject: "Return of the {product}",
    about: "furniture",
    tags: ["tag-return"],
    topic: "topic-returns",
    lines: [
      "The {product} is lovely but far too big for our hallway, I should have measured twice. How do I send it back?",
      "> That happens to the best of us. You have 60 days. I’ve e-mailed you a prepaid label, just drop the parcel at any pick-up point.",
      "Do I need the original box? My son has turned it into a spaceship.",
      "> Spaceships have priority. Any sturdy box will do.",
      "Ha, thank you. Dropping it off tomorrow.",
    ],
  },
  {
    subject: "Refund not received yet",
    tags: ["tag-refund"],
    topic: "topic-refunds",
    lines: [
      "You confirmed my return two weeks ago but there’s still nothing on my card. Order #{order}. When will I get my money back?",
      "> I’ve checked: we sent the refund on the 4th. Some banks take up to ten working days to show it. Could you have another look on Monday?",
      "Nothing yet. My bank says they have no incoming payment from you.",
      "> Then let’s not wait any longer. I’m asking our payments team for the reference number, your bank can find it with that.",
    ],
  },
  {
    subject: "Is the {product} coming back in stock?",
    tags: ["tag-stock"],
    topic: "topic-stock",
    lines: [
      "I’ve been waiting for the {product} since spring. Will there be another batch or should I look for something else?",
      "> Good news: the next batch lands in about three weeks. Shall I put one aside for you?",
      "Yes please!! The lighter colour if possible",
      "> Done. You’ll get a checkout link as soon as it’s here, and it is yours for 48 hours.",
    ],
  },
  {
    subject: "Wrong colour delivered (#{order})",
    about: "ceramic",
    tags: ["tag-wrong-item"],
    topic: "topic-wrong-item",
    lines: [
      "I ordered the {product} in sage and got it in terracotta. It’s a nice terracotta, but it’s not what I ordered.",
      "> It is a nice terracotta, but you should have your sage! I’ll send the right one today. No need to return the other one before it arrives.",
      "Great service, thanks. Will a courier collect the wrong one?",
      "> Yes, on the same day. Just have it ready at the door.",
    ],
  },
  {
    subject: "Discount code doesn’t work",
    tags: ["tag-discount"],
    lines: [
      "The code WELCOME10 from your newsletter gives “not valid for these items”. I only have the {product} in my cart.",
      "> Sorry about that, the code skips items that are already reduced. I’ve made you a personal one: HELLO-{order}. It works for the next week.",
      "Worked, thank you!",
    ],
  },
  {
    subject: "How do I care for the {product}?",
    about: "textile",
    tags: ["tag-advice"],
    topic: "topic-care",
    lines: [
      "We had a small red wine accident with the {product}. What can I use that won’t ruin it?",
      "> Quick first aid: dab, don’t rub, with lukewarm water and a drop of wool detergent. Please no vinegar and no bleach.",
      "It’s almost gone! Should I put anything on it afterwards?",
      "> Just let it dry away from the sun. A soft brush brings the surface back.",
    ],
  },
  {
    subject: "Missing screws",
    about: "furniture",
    tags: ["tag-parts"],
    topic: "topic-parts",
    lines: [
      "Bag C with the long screws is missing from the box of the {product}. We are sitting on the floor between the parts right now :)",
      "> Then let’s get you off the floor! They are M6 × 40, any hardware store has them. I’m sending you the original bag as well, it will be there in two days.",
      "The shop around the corner had them. It stands!",
    ],
  },
  {
    subject: "Cancel order #{order} please",
    tags: ["tag-cancel"],
    topic: "topic-cancel",
    urgent: true,
    lines: [
      "Please cancel my order #{order}, I clicked twice and now have two of the same.",
      "> No problem, I’ve cancelled the second one. You’ll see the money back in three to five days, and the first one ships tomorrow.",
      "Perfect, thanks for the quick reply",
    ],
  },
  {
    subject: "Invoice with VAT number",
    tags: ["tag-invoice"],
    lines: [
      "Could I get the invoice for #{order} made out to my company? We need the tax number on it for our books.",
      "> Sure. Please send me the company name, address and tax number exactly as they should appear.",
      "{lastName} Interiors, {street}, {city}. Number is on its way from my accountant, I’ll send it later today.",
      "> Thank you, I’ll keep this open until then.",
    ],
  },
  {
    subject: "Delivery on a specific day?",
    about: "furniture",
    tags: ["tag-delivery"],
    topic: "topic-delivery",
    lines: [
      "Hi! I’m only home on Tuesdays and Fridays. Can the {product} be delivered on one of those days?",
      "> Yes, for large items we agree on a slot. Would Friday between 12 and 4 work for you?",
      "Friday is perfect. Third floor, no lift, is that ok?",
      "> Two people will carry it up. I’ve added a note for them.",
    ],
  },
  {
    subject: "Does the {product} fit a 120 cm wall?",
    about: "furniture",
    tags: ["tag-advice"],
    lines: [
      "Quick question before I order: the {product} is listed as 118 cm, is that with or without the feet?",
      "> 118 cm is the widest point, feet included. You’ll have a finger’s width on each side.",
      "A finger is all I need. Ordering now.",
    ],
  },
  {
    subject: "Gift wrapping and a note",
    tags: ["tag-gift"],
    lines: [
      "I forgot to tick gift wrapping for #{order}. It goes straight to my sister in {city}, could you add a card that says “For your first own kitchen”?",
      "> What a lovely present! Wrapped and written by hand, it leaves this afternoon.",
      "You are the best, thank you",
    ],
  },
  {
    subject: "Charged twice",
    tags: ["tag-payment"],
    topic: "topic-payment",
    urgent: true,
    lines: [
      "There are two charges for order #{order} on my account, both for the full amount. Please fix this today, my rent goes out tomorrow.",
      "> I understand, and I’m looking at it right now. One of the two is only a reservation. I’ve asked the bank to release it at once.",
      "It’s gone. That was fast.",
    ],
  },
  {
    subject: "Parcel marked delivered, but nothing here",
    tags: ["tag-where", "tag-carrier"],
    topic: "topic-tracking",
    urgent: true,
    lines: [
      "Tracking for #{order} says “delivered, left in a safe place” at 14:12. I was home all day, there is no safe place, and there is no parcel.",
      "> I’m sorry, {name}. I’ve opened a search with the carrier. They have until tomorrow evening. Could you ask the neighbours in the meantime?",
      "Asked all of them. Nothing. What now?",
      "> Then a new {product} leaves our warehouse in the morning, this time against a signature.",
      "Thank you. The first one was under the neighbour’s hedge by the way!! What should I do with two?",
    ],
  },
  {
    subject: "The lamp flickers",
    about: "lamp",
    tags: ["tag-repair"],
    topic: "topic-repair",
    lines: [
      "After about a month my {product} started to flicker. I tried another bulb, same thing.",
      "> Thanks for trying that already. Does it also happen when you plug it in somewhere else?",
      "Yes, in every room. It also hums a little.",
      "> Then it’s the dimmer. That’s covered by the warranty, I’ll send you a new one and a label for the old one.",
    ],
  },
  {
    subject: "Points from my last order",
    tags: ["tag-loyalty"],
    lines: [
      "My last order isn’t showing any points. I’m {points} short of the free throw and would love to get there before Sunday",
      "> Points arrive once the return period is over, but let me add them by hand, you’ve been with us since the beginning.",
      "That’s so kind! Ordering the throw tonight",
    ],
  },
  {
    subject: "Pause my candle subscription",
    tags: ["tag-subscription"],
    topic: "topic-subscription",
    lines: [
      "We are away until September, can I skip the next two boxes without losing my price?",
      "> Yes. I’ve moved your next box to 5 September, the price stays as it is.",
      "Wonderful, thanks!",
    ],
  },
  {
    subject: "Trade account for our café",
    tags: ["tag-trade"],
    lines: [
      "We’re opening a café in {city} and would like 24 of the {product}. Do you offer trade prices, and how long would it take?",
      "> Congratulations! From 20 pieces you get 15 % off. We have 18 here and the rest arrives next month. Would two deliveries work?",
      "Two deliveries are fine as long as the first is here before the opening on the 20th.",
      "> It will be. I’m sending you the offer in a minute.",
      "Got the offer, I’ll sign it tonight after my shift.",
    ],
  },
  {
    subject: "It smells",
    about: "furniture",
    tags: ["tag-return"],
    topic: "topic-care",
    lines: [
      "hey so the {product} has quite a strong smell?? its been airing for 3 days. is that normal",
      "> Hi {name}! A light smell of oil is normal in the first week, it’s linseed. If it’s sharp or gives you a headache, tell me and we’ll take it back.",
      "ok its more like a workshop smell, kind of nice actually. will wait",
    ],
  },
];

/** Written under a post, for everybody to read. */
export const COMMENTS: Story[] = [
  {
    subject: "",
    tags: ["tag-stock"],
    lines: [
      "Is this the new colour?? When can we buy it 😍",
      "> It is! From Thursday in both stores and online.",
    ],
  },
  {
    subject: "",
    tags: ["tag-delivery"],
    lines: [
      "Do you ship to Canada?",
      "> We do, usually in six to eight days.",
      "Just ordered, fingers crossed",
    ],
  },
  {
    subject: "",
    tags: ["tag-complaint"],
    urgent: true,
    lines: [
      "Still waiting for a reply to my e-mail from last week. Not impressed.",
      "> That’s not how it should be. Could you send us your order number in a private message? We’ll look at it right away.",
    ],
  },
  {
    subject: "",
    tags: [],
    lines: ["We have had ours for four years and three kids. Still looks like new."],
  },
  {
    subject: "",
    tags: ["tag-advice"],
    lines: [
      "What’s the table in the background?",
      "> Good eye! That’s the {product}.",
      "Thanks! Bigger than I thought",
    ],
  },
  {
    subject: "",
    tags: ["tag-discount"],
    lines: ["Does the summer sale include the {product}?", "> Yes, until Sunday evening."],
  },
];

/** What the agent wrote down after a call. */
export const HUNG_UP = "Hung up before anybody could answer.";

/**
 * Each has a single line, the agent's note on the call. It needs no "> ", because `tell` gives all
 * turns of the aircall channel to the agent. `callFields` compares the finished text with HUNG_UP
 * to choose between a missed and an answered call, so that sentence must stay free of braces: once
 * filled, it would no longer be equal. None is tied to a kind of product, which leaves all four to
 * pick from. `tellPast` skips a story that equals the one before, and with a single candidate it
 * would never end.
 */
export const CALLS: Story[] = [
  { subject: "", tags: ["tag-where"], lines: ["Asked about the delivery of #{order}."] },
  { subject: "", tags: ["tag-advice"], lines: ["Wanted to know which fabric suits cats."] },
  { subject: "", tags: ["tag-return"], lines: ["Return of the {product}, label sent by e-mail."] },
  { subject: "", tags: [], lines: [HUNG_UP] },
];

/**
 * Picked only when `pickStory` is told that it is a review, whatever the channel; `tellPast`
 * passes false, so these do not turn up in the older history. The second is for furniture, so a
 * lamp, a ceramic or a textile is left with the first one, which therefore has to stay without
 * `about`. The stars are merely text in the subject. No score is kept beside them, so whoever
 * needs a number has to count the filled ones: five in the first, two in the second.
 */
export const REVIEWS: Story[] = [
  {
    subject: "★★★★★ Exactly as in the pictures",
    tags: ["tag-review"],
    lines: [
      "The {product} is even nicer in daylight, and it came two days early. The cat approves.",
      "> Thank you, {name}, and greetings to the cat!",
    ],
  },
  {
    subject: "★★☆☆☆ Nice, but the legs wobble",
    about: "furniture",
    tags: ["tag-review", "tag-complaint"],
    lines: [
      "Looks great but wobbles on our wooden floor whatever we do. For this price I expected better.",
      "> Each leg has a small wheel inside that levels it. If that doesn’t help, we’ll send you new legs.",
    ],
  },
];
