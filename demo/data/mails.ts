/*
 * Holds mail bodies as HTML strings, from an ordinary shop mail and a quoted answer to very long,
 * malformed and script-laden ones. shopMail() wraps content in a full document, while line() and
 * offer() supply the table rows or tables that go inside. The exported strings are put together
 * while the module loads, so the pictures, the table attributes and the helpers must be defined
 * above them.
 */
import { inlined } from "./attachments.ts";

/**
 * Worked out once and then pasted into src attributes; the logo goes into each shop mail twice, in
 * the header and as a single pixel at the end.
 */
const PICTURES = {
  logo: inlined("logo.png"),
  vase: inlined("vase.png"),
  lamp: inlined("lamp.png"),
};

const TABLE = 'role="presentation" cellpadding="0" cellspacing="0" border="0"';

/** As shop systems write them: tables in tables, 600 points wide, a hidden preview line. */
const shopMail = (preview: string, content: string) => `<!DOCTYPE html>
<html>
<head>
  <title>Tidewick</title>
  <style>
    td { font-family: Helvetica, Arial, sans-serif; color: #333 }
    @media (max-width: 480px) { .pad { padding: 16px !important } }
  </style>
</head>
<body>
  <div style="display:none;max-height:0;overflow:hidden">${preview}</div>
  <table ${TABLE} width="100%" bgcolor="#f3eee6"><tr><td align="center">
    <table ${TABLE} width="600" bgcolor="#ffffff">
      <tr><td class="pad" bgcolor="#2f6f62" style="padding:24px 40px">
        <table ${TABLE}><tr>
          <td><img src="${PICTURES.logo}" width="40" height="40" alt="Tidewick logo"></td>
          <td style="padding-left:12px;color:#ffffff;font-size:26px">Tidewick</td>
        </tr></table>
      </td></tr>
      <tr><td class="pad" style="padding:32px 40px">${content}</td></tr>
      <tr><td class="pad" align="center" style="padding:24px;font-size:11px;color:#999999">
        Tidewick, 4 Harbour Lane · <a href="https://tidewick.test/unsubscribe">Unsubscribe</a>
      </td></tr>
    </table>
  </td></tr></table>
  <img src="${PICTURES.logo}" width="1" height="1" alt="">
</body>
</html>`;

/**
 * Three cells to a row. The rows for the rule and the total count on that with colspan 3 and 2, so
 * a new cell means changing those too.
 */
const line = (picture: string, name: string, price: string) => `
  <tr>
    <td width="76" style="padding:8px 0"><img src="${picture}" width="60" height="60" alt="${name}"></td>
    <td><b>${name}</b><div style="font-size:13px;color:#777777">Quantity: 1</div></td>
    <td align="right">${price}</td>
  </tr>`;

/**
 * A whole document, doctype included, follows plain divs, so html, head and body tags turn up in
 * mid-text. The items come to $157.00; the other $8.00 of the total is shipping, which has no row
 * of its own.
 */
export const FORWARDED_CONFIRMATION = `<div>My confirmation lists a lamp that I never ordered, see below.</div><div><br></div>
<div>---------- Forwarded message ---------</div>${shopMail(
  "Your order is confirmed",
  `<h1 style="font-size:24px">Thank you for your order</h1>
  <p>We are getting it ready and will write again when it is on its way.</p>
  <table ${TABLE} width="100%">
    ${line(PICTURES.vase, "Pebble vase", "$62.00")}${line(PICTURES.lamp, "Heron desk lamp", "$95.00")}
    <tr><td colspan="3"><hr></td></tr>
    <tr><td colspan="2"><b>Total with shipping</b></td><td style="text-align:right"><b>$165.00</b></td></tr>
  </table>
  <p><a href="https://tidewick.test/orders" style="display:inline-block;padding:12px 24px;background:#2f6f62;color:#ffffff;text-decoration:none">View your order</a></p>`,
)}`;

/**
 * The new text stands above the "wrote:" line. Below it the quotes nest, with the older message in
 * the inner one.
 */
export const QUOTED_ANSWER = `<div dir="ltr">Two things, then:<ol><li>take the <b>lamp</b> off the order</li><li>send the vase to my <i>office</i></li></ol></div>
<div>On Monday, Tidewick &lt;hello@tidewick.test&gt; wrote:</div>
<blockquote style="margin:0 0 0 .8ex;border-left:1px #ccc solid">Shall I take it off?<blockquote>My confirmation lists a lamp that I never ordered.</blockquote></blockquote>`;

/**
 * The first dollar sign is literal, the second opens the placeholder. Prices run from $40.00 to
 * $89.00 and then repeat: offer 49 costs $89.00, offer 50 $40.00, offer 51 $41.00.
 */
const offer = (number: number) => `
  <table ${TABLE} width="100%" style="border-top:1px solid #eeeeee"><tr>
    <td style="padding:12px 0;font-size:15px;line-height:22px;color:#333333"><b>Offer ${number}</b> · Woven by hand from undyed wool, in three sizes.</td>
    <td width="70" style="text-align:right;font-size:15px"><a href="https://tidewick.test/offers/${number}?utm_source=letter&amp;utm_medium=email" style="color:#2f6f62">$${40 + (number % 50)}.00</a></td>
  </tr></table>`;

/**
 * Offers count from 1, so a longer newsletter begins with the same offers as a shorter one and
 * differs by those added at the end.
 */
const newsletter = (offers: number) =>
  `<div>Are these prices still good?</div>${shopMail(
    "Everything for autumn",
    `<h2>The autumn catalogue</h2>${Array.from({ length: offers }, (_, place) => offer(place + 1)).join("")}`,
  )}`;

/** Half a megabyte in the message, and a little more in its stored file. */
export const NEWSLETTER = { sent: newsletter(1000), whole: newsletter(1100) };

/**
 * Only the Arabic part sits in the dir="rtl" block; the Hebrew paragraph after it names no
 * direction. The Latin name and the digits run left to right inside the Arabic line.
 */
export const RIGHT_TO_LEFT = `<div dir="rtl"><p>مرحبًا، طلبت مزهرية <b>Pebble</b> قبل أسبوع ولم تصل بعد. رقم الطلب 11199.</p><ul><li>متى تصل الشحنة؟</li><li>هل يمكن تغيير العنوان؟</li></ul></div>
<p>שלום, אפשר לקבל תשובה גם בעברית? תודה רבה!</p>`;

/**
 * The table opened within the conditional comment doesn't exist for an ordinary parser, which
 * leaves the later closing td without a partner. A "<" before a space is text, not a tag. The 3000
 * divs are never closed, so code that walks the tree by recursion goes that deep. The last href
 * lacks its closing quote: the input ends inside the tag, and a parser drops the link.
 */
export const BROKEN = `<html xmlns:o="urn:office"><body><!--[if mso]><table><tr><td><![endif]-->
<p class=MsoNormal><font face=Calibri color=#1F497D>The rug is <b>too small, <i>not</b> too big</i>.<o:p></o:p>
<p>It is < 2 m & I need > 3 m</span></div></td>
<table><tr><td>Ordered<td>200 × 300<tr><td>Got<td>140 × 200</table>
${"<div>".repeat(3000)}Sent from deep inside my mail program<a href="https://tidewick.test/rugs`;

/** Whatever of it ran would ask for "/bucket/intruder", which the demo notes as a problem. */
const RUN = "fetch('/bucket/intruder')";
/**
 * Nearly each element is another way to load an address or run RUN: some act on display, autofocus
 * sets off onfocus, and the link and the form wait for the user. RUN has single quotes because it
 * also stands inside double-quoted attributes. The last two blocks load nothing but strain the
 * layout: a huge fixed layer, and 180 letters that can't wrap.
 */
export const HOSTILE = `<p>Your account will be closed today.</p><script>${RUN}</script>
<img src="data:image/png;base64,AAAA" width="1" height="1" onerror="${RUN}"><svg onload="${RUN}"></svg>
<iframe src="/bucket/intruder"></iframe><object data="/bucket/intruder"></object>
<link rel="stylesheet" href="/bucket/intruder"><style>@import "/bucket/intruder"; p { background: url(/bucket/intruder) }</style>
<img src="/bucket/intruder" width="1" height="1"><p style="display:none"><img src="/bucket/intruder"></p>
<meta http-equiv="refresh" content="0;url=/bucket/intruder"><base href="/bucket/intruder/">
<p><a href="javascript:${RUN}" onclick="${RUN}">Keep my account</a></p>
<form action="/bucket/intruder"><input name="password" autofocus onfocus="${RUN}"></form>
<div style="position:fixed;top:0;left:0;width:5000px;height:5000px;margin:-400px;z-index:9999;font-size:400px;pointer-events:none">Pay now</div>
<p style="white-space:nowrap">${"URGENT".repeat(30)}</p>`;
