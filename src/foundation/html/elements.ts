export const words = (text: string) => new Set(text.split(/\s+/));

/** What a message may be made of. */
export const KEPT = words(
  `a abbr address article aside b bdi bdo big blockquote br caption center cite code col colgroup dd
  del div dl dt em figcaption figure font footer h1 h2 h3 h4 h5 h6 header hr i img ins kbd li main
  mark nav ol p pre q s samp section small span strike strong sub sup table tbody td tfoot th thead
  time tr tt u ul var wbr vm-prop vm-agent-mention`,
);

/**
 * These go with all they hold, as scripts and style sheets do. Any other element that is not kept
 * leaves its content behind.
 */
export const REMOVED = words(
  "template noscript noembed noframes iframe object applet svg math title",
);

const OTHERS = words(
  `acronym area audio base basefont bgsound blink body button canvas data datalist details dfn dialog
  dir embed fieldset form frame frameset head hgroup html input label legend link map marquee menu meta
  meter nobr optgroup option output param picture plaintext progress rb rp rt rtc ruby script search
  select slot source style summary textarea track video xml xmp`,
);

export const VOID = words("area base br col embed hr img input link meta param source track wbr");

/** Each of these has its lines to itself. */
export const LINES = words(
  `address article aside blockquote caption center dd details dialog dir div dl dt fieldset figcaption
  figure footer h1 h2 h3 h4 h5 h6 header hgroup hr legend li main menu nav ol p pre section summary
  table tbody tfoot thead tr ul`,
);

/** That of a tag; nothing for other markup. */
export const elementName = (markup: string) =>
  /^<\/?([a-z][^\s/>]*)/i.exec(markup)?.[1]?.toLowerCase() ?? "";

/** Whether the words on both sides of a tag stand apart, if only in two cells. */
export function partsWords(markup: string): boolean {
  const name = elementName(markup);
  return LINES.has(name) || name === "br" || name === "td" || name === "th";
}

/** As elements, these are nothing without attributes or an end tag. */
const WORDS = words(
  `address applet area article aside audio base button canvas caption code data details dialog embed
  footer frame header input label legend link main map menu meter nav object output param picture
  progress search section select source summary template time title track video`,
);

/** HTML lets authors leave out these end tags, and a mail that was cut has lost those of its boxes. */
const NEED_NO_END = words("body colgroup head html option script span style td th");

export const isElementName = (name: string) =>
  KEPT.has(name) || OTHERS.has(name) || REMOVED.has(name);

/** A tag that its author forgot to end touches what it marks, as no word does. */
const TOUCHES = /^(?:<(?!br|div|p)[a-z]|[^\s<.,;:!?)\]"'/-])/i;

/**
 * Whether a name in brackets, without a value or an end tag, is a customer's word: "size <S>, please", or
 * "<S or M>".
 */
export function isWord(name: string, rest: string): boolean {
  if (WORDS.has(name)) return true;
  return !(VOID.has(name) || LINES.has(name) || NEED_NO_END.has(name) || TOUCHES.test(rest));
}
