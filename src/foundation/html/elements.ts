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

const WORDS = words(
  `address applet area audio base button canvas code data details dialog embed frame input label legend
  link map menu meter object output param picture progress search select source summary template
  time title track video`,
);

/** Besides HTML's own names, those of a program: "o:p", "my-button". Others are a customer's words. */
export const isElementName = (name: string) =>
  KEPT.has(name) || OTHERS.has(name) || REMOVED.has(name) || /[-:]/.test(name);

/** A customer's word in brackets has no attributes and no end tag. */
export const isWord = (name: string) => WORDS.has(name);
