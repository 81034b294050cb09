const MARK = ";base64,";
const SOURCE = /src=["']data:image\/[a-z]+$/i;
/** None of these means anything in HTML, so they may come back after the cleaning. */
const LONG_DATA = /[A-Za-z0-9+/=\r\n]{1000,}/y;
const STAND_IN = /;base64,aside-(\d+)-/g;

/**
 * The HTML with short stand-ins for the data of its inline pictures, often most of a mail, which
 * every pass over it would have to read. `putBack` fills them in again.
 */
export function setPicturesAside(html: string): { html: string; putBack(text: string): string } {
  const aside = new Map<string, string>();
  let light = "";
  let end = 0;
  for (let at = html.indexOf(MARK); at >= 0; at = html.indexOf(MARK, Math.max(at + 1, end))) {
    const start = at + MARK.length;
    LONG_DATA.lastIndex = start;
    if (!SOURCE.test(html.slice(Math.max(0, at - 30), at)) || !LONG_DATA.test(html)) continue;
    light += `${html.slice(end, start)}aside-${aside.size}-`;
    end = LONG_DATA.lastIndex;
    aside.set(String(aside.size), html.slice(start, end));
  }
  // Each only once, or forged stand-ins would multiply a picture.
  function take(standIn: string, number: string) {
    const data = aside.get(number);
    aside.delete(number);
    return data ? MARK + data : standIn;
  }
  return {
    html: light + html.slice(end),
    putBack: (text) => (aside.size ? text.replace(STAND_IN, take) : text),
  };
}
