/** How a reply begins and ends in each language. */
export const LANGUAGES: Record<string, { hello: string; regards: string }> = {
  english: { hello: "Hello", regards: "Best regards" },
  spanish: { hello: "Hola", regards: "Un saludo" },
  french: { hello: "Bonjour", regards: "Cordialement" },
  italian: { hello: "Buongiorno", regards: "Cordiali saluti" },
  german: { hello: "Guten Tag", regards: "Viele Grüße" },
  portuguese: { hello: "Olá", regards: "Atenciosamente" },
  arabic: { hello: "مرحبًا", regards: "مع أطيب التحيات" },
  turkish: { hello: "Merhaba", regards: "Saygılarımızla" },
  dutch: { hello: "Goedendag", regards: "Met vriendelijke groet" },
  hungarian: { hello: "Jó napot", regards: "Üdvözlettel" },
  croatian: { hello: "Dobar dan", regards: "Srdačan pozdrav" },
  slovakian: { hello: "Dobrý deň", regards: "S pozdravom" },
  greek: { hello: "Γεια σας", regards: "Με εκτίμηση" },
  slovenian: { hello: "Pozdravljeni", regards: "Lep pozdrav" },
  russian: { hello: "Здравствуйте", regards: "С уважением" },
  hindi: { hello: "नमस्ते", regards: "सादर" },
  czech: { hello: "Dobrý den", regards: "Se srdečným pozdravem" },
  danish: { hello: "Goddag", regards: "Venlig hilsen" },
  hebrew: { hello: "שלום", regards: "בברכה" },
  norwegian: { hello: "Hei", regards: "Vennlig hilsen" },
  romanian: { hello: "Bună ziua", regards: "Cu stimă" },
  japanese: { hello: "こんにちは", regards: "よろしくお願いいたします" },
  korean: { hello: "안녕하세요", regards: "감사합니다" },
  chinese: { hello: "您好", regards: "祝好" },
  swedish: { hello: "Hej", regards: "Vänliga hälsningar" },
  urdu: { hello: "السلام علیکم", regards: "نیک تمنائیں" },
  polish: { hello: "Dzień dobry", regards: "Z poważaniem" },
};

/** What a reply says first, by its tone. */
export const TONES: Record<string, string> = {
  professional: "Thank you for your message.",
  friendly: "It’s lovely to hear from you 😊",
  caring: "I can see how much this matters to you, and I’m here for you.",
  casual: "Thanks for dropping us a line!",
  hip: "You’re awesome <3",
  authoritative: "This is how we proceed.",
  funny: "Our warehouse cat has read your message twice. She nodded.",
  motivational: "Every great room begins with one good question!",
  pirate: "Ahoy! Yer message came ashore in a bottle.",
  sexy: "Good taste looks good on you.",
};

/** Not every channel has room for a signature. */
export const CHANNELS: Record<string, { isSigned: boolean }> = {
  email: { isSigned: true },
  messenger: { isSigned: false },
  "twilio-sms": { isSigned: false },
  "social/others": { isSigned: false },
};

/**
 * The hint is both the label that is offered and the key that finds the text: the lookup in
 * writer.ts compares it with === and takes the first match. In a conversation on "topic-tracking",
 * "Offer a search" gives the sentence about the carrier. A hint that matches nothing is not
 * refused: the reply then says "About your question:" and repeats it. A label changed here
 * therefore no longer finds its text for somebody who still sends the old one.
 */
type Hint = [hint: string, written: string];

/** What the assistant offers to write, and what it then writes. */
export const HINTS: Record<string, Hint[]> = {
  "topic-tracking": [
    ["Say when it arrives", "It should be with you within the next three days."],
    ["Offer a search", "If it isn’t there by Friday, we open a search with the carrier."],
  ],
  "topic-damaged": [
    ["Send a new one", "A new one leaves our warehouse tonight, at no cost."],
    ["Ask for a photo", "Could you send us one photo of it and one of the label on the box?"],
  ],
  "topic-returns": [
    ["Send the return label", "I’ve added a prepaid label to this message."],
    ["Offer an exchange", "Would you like to exchange it? Then we save you the way to the post."],
  ],
  "topic-refunds": [
    ["Say when the money comes", "Your bank shows it within ten working days."],
    ["Offer a gift card", "If you prefer a gift card, you can have it today."],
  ],
};

/**
 * The texts carry no numbers, because STEP_BY_STEP numbers them by their place in the list, below
 * a heading that takes index 0. The first eight are used twice, which makes twenty steps out of
 * twelve: "Take a photo" is number 1 and again number 13. No step may hold a blank line, since a
 * rework splits the reply at blank lines and judges each part on its own.
 */
const STEPS = [
  "Take a photo of everything as it is now, so that nobody has to remember later what belonged to what, and keep the photo until the whole matter is settled.",
  "Look for the packing slip: it is the white sheet at the bottom of the box, and its number begins with the letters “TW”, followed by five digits.",
  "Put every part back where you found it. The small bag with the screws goes on top, because it is the first thing that our colleagues look for.",
  "Close the box with wide tape, also along the short sides. Any sturdy box will do if the old one has become a spaceship in the meantime.",
  "Print the label that we send you by e-mail. No printer? Then show the code at the counter, and they print it there for you, free of charge.",
  "Stick the label over the old one, so that only one address can be read. A parcel with two addresses comes back to you, and nobody wants that.",
  "Bring the parcel to any pick-up point, or choose a day on which the courier collects it. Large furniture is always collected, by two people.",
  "Keep the receipt. It is small, it is grey, and it is the only proof that the parcel has left your hands, should it get lost on its long way.",
  "Give it three to five days. You get a message when it has arrived, another when we have looked at it, and a third when the money is under way.",
  "Check your account after ten working days at the latest. If there is nothing, write to us, and we find out within a day where it is waiting.",
  "Tell us how it went. We read every answer, also the short ones, and the last three changes to our boxes were the idea of somebody like you.",
  "And if anything is unclear at any of these steps, just answer to this message: I keep your conversation open until all of it is done.",
];

/** Fits everywhere, and fills more than a screen. */
const STEP_BY_STEP: Hint = [
  "Explain it step by step",
  ["This is how it works:", ...STEPS, ...STEPS.slice(0, 8)]
    .map((step, index) => (index ? `${index}. ${step}` : step))
    .join("\n"),
];

/**
 * These come after the hints of the topic, both when hints are offered and when a text is looked
 * up, so a topic's hint with the same label would win. They are all that a conversation gets if
 * its topic has no entry in HINTS. Because this list is not empty, the hint route has at least one
 * event to send, and so a last one that says "complete".
 */
export const GENERAL_HINTS: Hint[] = [
  ["Ask for patience", "Could you give us one more day? I’ll write as soon as I know more."],
  ["Offer 10 % off", 'As a small sorry, the code "{SORRY-10}" takes 10 % off your next order.'],
  STEP_BY_STEP,
];

/**
 * Stands in a draft where the state of the order would be, if the customer has no order. A rework
 * of the type "info_received" takes it out again by comparing whole paragraphs, so it has to stay
 * a single paragraph, and a version that an agent has edited stays in the reply.
 */
export const ASK_FOR_ORDER =
  "Could you tell me the number of your order? It begins with “#” and stands in your confirmation.";
/**
 * Becomes the last paragraph before the signature when a reply is reworked with "info_received",
 * after the question for the order number has been dropped.
 */
export const GOT_DETAILS = "I have all the details now and will see to it today.";
/**
 * Takes the place of the topic's answer, when a generic reply is asked for or the topic has none.
 * It passes through the same draft function, so the state of the order, or the question for its
 * number, still follows it.
 */
export const GENERIC = "I’m looking into it and will come back to you today.";
