/**
 * What customers send, as the mail programs and shop systems of many makers write it. Pictures under
 * "pictures.test" are there to be seen. What is asked for under "spy.test" tells a sender that the mail
 * was read.
 */

const PICTURE = "https://pictures.test";
const SPY = "https://spy.test";
const PIXEL = `<img src="${SPY}/open?id=7f3a" width="1" height="1" alt="" style="display:block;border:0">`;
/** Keeps the words of the mail out of the line that inboxes show. */
const PADDING = "&#847;&zwnj;&nbsp;&#8199;&shy;".repeat(150);

const table = (attributes: string, rows: string) =>
  `<table role="presentation" cellpadding="0" cellspacing="0" border="0" ${attributes}><tbody>${rows}</tbody></table>`;

/** Mails of one's own. Each is the HTML that the service stores with the message. */
export const MAILS: Record<string, string> = {
  "columns without blanks between them": `<!doctype html><html lang="en" dir="auto"><head><title></title>
<!--[if !mso]><!--><meta http-equiv="X-UA-Compatible" content="IE=edge"><!--<![endif]-->
<style type="text/css">#outlook a { padding:0; } body { margin:0;padding:0; } @media only screen and (min-width:480px) { .column-50 { width:50% !important; max-width: 50%; } }</style></head>
<body style="word-spacing:normal;background-color:#F4F4F4;">
<div style="display:none;font-size:1px;color:#ffffff;line-height:1px;max-height:0px;max-width:0px;opacity:0;overflow:hidden;">Your rug is on its way${PADDING}</div>
<div style="background-color:#F4F4F4;"><!--[if mso | IE]><table align="center" width="600"><tr><td><![endif]-->
<div style="background:#ffffff;margin:0px auto;max-width:600px;">${table(
    'align="center" style="background:#ffffff;width:100%;"',
    `<tr><td style="direction:ltr;font-size:0px;padding:20px 0;text-align:center;">
<div class="column-50" style="font-size:0px;text-align:left;direction:ltr;display:inline-block;vertical-align:top;width:100%;">${table(
      'width="100%"',
      `<tr><td align="left" style="font-size:0px;padding:10px 25px;"><div style="font-family:Helvetica;font-size:20px;line-height:1;text-align:left;color:#2f6f62;">It has left our workshop</div></td></tr>
<tr><td align="left" style="font-size:0px;padding:10px 25px;"><div style="font-size:13px;line-height:1.4;">Hello Amelia,<br/>we have handed your parcel to the carrier.</div></td></tr>`,
    )}</div>
<div class="column-50" style="font-size:0px;display:inline-block;width:100%;">${table(
      'width="100%"',
      `<tr><td align="center" style="font-size:0px;padding:10px 25px;"><img alt="A folded rug" height="auto" src="${PICTURE}/rug.png" style="border:0;display:block;outline:none;height:auto;width:100%;font-size:13px;" width="250"></td></tr>`,
    )}</div></td></tr>`,
  )}</div></div>${PIXEL}</body></html>`,

  "a letter with sections": `<!DOCTYPE html><html xmlns:v="urn:v"><head><meta charset="UTF-8"><style>
p{margin:10px 0;padding:0;} #bodyTable{background-color:#FAFAFA;} h1{color:#202020;font-size:26px}
#templateHeader{background:#F7F7F7 url("${SPY}/header.png") no-repeat center/cover;}
@media only screen and (max-width: 480px){ .contentImage{width:100% !important;} }</style></head><body>
<!--[if !gte mso 9]><!----><span class="previewText" style="display:none; font-size:0px; line-height:0px; max-height:0px; max-width:0px; opacity:0; overflow:hidden; visibility:hidden; mso-hide:all;">Twelve new colours for autumn</span><!--<![endif]-->
<center>${table(
    'id="bodyTable" width="100%" height="100%"',
    `<tr><td id="templateHeader" align="center" style="padding:20px"><a href="https://tidewick.test/?e=[UNIQID]" target="_blank"><img class="contentImage" src="${PICTURE}/header.png" alt="Tidewick" width="564"></a></td></tr>
<tr><td style="padding:9px 18px"><h1 style="text-align:left;">Twelve new colours</h1><p>Undyed wool is lovely. But <em>sometimes</em> a room wants <strong>moss green</strong>.</p>
<ul><li>Moss</li><li>Rust<ul><li>light</li><li>dark</li></ul></li><li>Ink</li></ul></td></tr>
<tr><td align="center" style="padding:18px"><table style="border-radius:3px;background-color:#2F6F62;"><tr><td align="center" style="padding:15px;"><a href="https://tidewick.test/colours" style="font-weight:bold;color:#FFFFFF;text-decoration:none">See them all</a></td></tr></table></td></tr>
<tr><td align="center" style="font-size:12px;color:#656565"><em>Copyright &copy; 2025 Tidewick, All rights reserved.</em><br><br>Want to change how you receive these emails?<br>You can <a href="https://tidewick.test/preferences">update your preferences</a> or <a href="https://tidewick.test/unsubscribe">unsubscribe from this list</a>.</td></tr>`,
  )}</center><img src="${SPY}/track/open.php?u=1&id=2" height="1" width="1" alt=""></body></html>`,

  "an order from a shop system": `<html><head><style>.button__cell{background:#1990c6} a{color:#1990c6}</style></head><body>
<table class="body"><tr><td><table class="header row"><tr><td class="header__cell"><center><table class="container"><tr><td><table class="row"><tr>
<td class="shop-name__cell"><img src="${PICTURE}/logo.png" alt="Tidewick" width="180"></td><td class="order-number__cell" align="right"><span class="order-number__text">Order #11231</span></td></tr></table></td></tr></table></center></td></tr></table>
<table class="row content"><tr><td><h2>Thank you for your purchase!</h2><p>We're getting your order ready to be shipped. We will notify you when it has been sent.</p>
<table class="row actions"><tr><td class="empty-line">&nbsp;</td></tr><tr><td class="actions__cell"><table class="button main-action-cell"><tr><td class="button__cell"><a href="https://tidewick.test/orders/11231" class="button__text" style="color:#fff">View your order</a></td></tr></table><table class="link secondary-action-cell"><tr><td class="link__cell">or <a href="https://tidewick.test">Visit our store</a></td></tr></table></td></tr></table></td></tr></table>
<table class="row section"><tr><td><h3>Order summary</h3><table class="row"><tr class="order-list__item"><td><table><tr><td style="width:60px"><img src="${PICTURE}/vase.png" align="left" width="60" height="60" class="order-list__product-image"/></td><td style="width:100%"><span>Pebble vase&nbsp;&times;&nbsp;2</span><br/><span style="color:#999">Sand / Large</span></td><td style="white-space:nowrap"><p align="right">$124.00</p></td></tr></table></td></tr></table>
<table class="row subtotal-lines"><tr><td class="subtotal-spacer"></td><td><table class="row"><tr><td><p>Subtotal</p></td><td align="right"><strong>$124.00</strong></td></tr><tr><td><p>Shipping</p></td><td align="right"><strong>$8.00</strong></td></tr></table>
<table class="row"><tr><td><p>Total</p></td><td align="right"><strong style="font-size:24px">$132.00 USD</strong></td></tr></table></td></tr></table></td></tr></table></td></tr></table></body></html>`,

  "a dark letter by its body's colours": `<html><body bgcolor="#101418" text="#ffffff" link="#7fd1c0" style="margin:0;padding:0;background:#101418 url(${SPY}/stars.jpg) top center"><div style="max-height:0;overflow:hidden">Only tonight</div>
<h1 style="text-align:center">Night sale</h1><p style="text-align:center">From eight until midnight, every lamp costs a third less.</p>
<p style="text-align:center"><a href="https://tidewick.test/night">Come in</a></p></body></html>`,

  "a dark letter by its style sheet": `<html class="night"><head><style>
  :root { color-scheme: light dark } html.night, body.night { background-color: #1b1b1f; color: #f2f2f2 }
  .night .card { background: #2a2a30; border-radius: 12px; padding: 16px } .night .card:before { content: "\\2605"; color: gold }
  .hero { background-image: u\\72l(${SPY}/hero.jpg); min-height: 60px } .hero2 { background: image-set("${SPY}/2x.jpg" 2x) }
  </style></head><body class="night" style="font-family:Georgia,serif"><div class="hero"></div><div class="hero2"></div><div class="card"><b>You have earned a star</b><br>It is worth $5 with your next order.</div>
  <p style="visibility:hidden;height:0">invisible</p><p hidden>also invisible</p></body></html>`,

  "a dark letter by its tables": `<body style="margin:0">${table(
    'width="100%" style="background-color:#000000"',
    `<tr><td align="center" style="padding:30px 10px;color:#ffffff;font-family:Arial"><p style="font-size:28px;color:#ffffff;margin:0">MIDNIGHT</p><p style="color:#bbbbbb">The black collection</p>
${table('width="300" style="background-color:#222222"', '<tr><td style="padding:12px;color:#eeeeee">Ink vase</td><td align="right" style="padding:12px;color:#eeeeee">$48</td></tr>')}</td></tr>`,
  )}</body>`,

  "pictures and little else": `<div style="font-size:0;line-height:0">News from Tidewick</div><center><a href="https://tidewick.test/a"><img src="${PICTURE}/top.png" width="600" height="300" alt="The big spring sale" style="display:block"></a><br>
<a href="https://tidewick.test/b"><img src="${PICTURE}/missing-left.png" width="300" height="200" alt="Rugs from $90"></a><a href="https://tidewick.test/c"><img src="${PICTURE}/missing-right.png" width="300" height="200"></a>
<img src="${PICTURE}/spacer.gif" width="600" height="2"><p><font size="1" color="#999999">Tidewick, 4 Harbour Lane</font></p></center>`,

  "one version for the phone and one for the desk": `<html><head><style>@media (max-width:600px){ .desk{display:none!important} .phone{display:block!important;max-height:none!important;overflow:visible!important} }</style></head><body>
<div class="desk"><table width="640"><tr><td width="320"><b>Wide:</b> three lamps side by side</td><td width="320">and their prices</td></tr></table></div>
<!--[if !mso]><!--><div class="phone" style="display:none;max-height:0;overflow:hidden"><b>Narrow:</b> three lamps, one under the other<br><img src="${PICTURE}/phone.png" alt="Three lamps" width="300"></div><!--<![endif]--></body></html>`,

  "a word processor": `<html xmlns:v="urn:schemas:vml" xmlns:o="urn:schemas:office" xmlns:w="urn:schemas:word"><head><meta name=Generator content="Word 15 (filtered medium)"><style><!--
/* Font Definitions */ @font-face {font-family:Calibri; panose-1:2 15 5 2 2 2 4 3 2 4;} p.MsoNormal, li.MsoNormal {margin:0in; font-size:11.0pt; font-family:"Calibri",sans-serif;} --></style>
<!--[if gte mso 9]><xml><o:shapedefaults v:ext="edit" spidmax="1026" /></xml><![endif]--></head>
<body lang=EN-GB link="#0563C1" vlink="#954F72" style='word-wrap:break-word'><div class=WordSection1><p class=MsoNormal>Good morning,<o:p></o:p></p><p class=MsoNormal><o:p>&nbsp;</o:p></p>
<p class=MsoNormal>Could you please send a <b>VAT invoice</b> for order 11204?<o:p></o:p></p><p class=MsoNormal><o:p>&nbsp;</o:p></p>
<p class=MsoListParagraph style='margin-left:.5in;text-indent:-.25in;mso-list:l0 level1 lfo1'><![if !supportLists]><span style='mso-list:Ignore'>1.<span style='font:7.0pt "Times New Roman"'>&nbsp;&nbsp; </span></span><![endif]>made out to Hartley &amp; Sons Ltd<o:p></o:p></p>
<p class=MsoNormal><o:p>&nbsp;</o:p></p><p class=MsoNormal><span style='font-size:10.0pt;color:#1F497D'>Kind regards,<br>Ruth Hartley | Office Manager<br>T: +44 20 7946 0991 | <a href="mailto:ruth@hartley.example"><span style='color:#0563C1'>ruth@hartley.example</span></a></span><o:p></o:p></p>
<div style='border:none;border-top:solid #E1E1E1 1.0pt;padding:3.0pt 0in 0in 0in'><p class=MsoNormal><b>From:</b> Tidewick &lt;hello@tidewick.test&gt; <br><b>Sent:</b> 04 March 2025 09:12<br><b>To:</b> Ruth Hartley &lt;ruth@hartley.example&gt;<br><b>Subject:</b> Your order<o:p></o:p></p></div><p class=MsoNormal>It is on its way.<o:p></o:p></p></div></body></html>`,

  "an answer above the quoted mail": `<div dir="ltr">Yes please, the blue one.<div><br></div><div>Tom</div></div><br><div class="quote"><div dir="ltr" class="attr">On Tue, 4 Mar 2025 at 09:12, Tidewick &lt;<a href="mailto:hello@tidewick.test">hello@tidewick.test</a>&gt; wrote:<br></div><blockquote class="quote" style="margin:0px 0px 0px 0.8ex;border-left:1px solid rgb(204,204,204);padding-left:1ex"><div>Hi Tom,<br><br>we have it in blue and in sand. Which one may we send?<br></div></blockquote></div>`,

  "an answer from a telephone": `<html><head><meta http-equiv="content-type" content="text/html; charset=utf-8"></head><body dir="auto">It still hasn’t come 😕<br><br><div dir="ltr">Sent from my phone</div><div dir="ltr"><br><blockquote type="cite">On 4 Mar 2025, at 09:12, Tidewick &lt;hello@tidewick.test&gt; wrote:<br><br></blockquote></div><blockquote type="cite"><div dir="ltr">﻿It should arrive today.</div></blockquote></body></html>`,

  "a signature with a table": `<div>Please cancel my order 11208, I have found a lamp in the attic.</div><div><br></div><div>--&nbsp;</div><table cellpadding="0" style="font-family:Arial;font-size:12px"><tbody><tr><td style="padding-right:12px;border-right:2px solid #2f6f62"><img src="${PICTURE}/portrait.png" width="70" height="70" style="border-radius:35px" alt="Nora Lindqvist"></td><td style="padding-left:12px"><b style="font-size:14px">Nora Lindqvist</b><br>Interior architect<br><a href="tel:+46812345678">+46 8 123 456 78</a><br><a href="https://lindqvist.example">lindqvist.example</a></td></tr></tbody></table><p style="font-size:9px;color:#888888">This message may contain confidential information. If you are not the intended recipient, please delete it.</p>${PIXEL}`,

  "Arabic with Latin words": `<html dir="rtl" lang="ar"><body style="font-family:Tahoma"><p>السلام عليكم،</p><p>طلبت مصباح <b>Heron desk lamp</b> (رقم الطلب <span dir="ltr">#11199</span>) ولم يصل بعد.</p><table border="1" width="100%"><tr><th>المنتج</th><th>السعر</th></tr><tr><td>Heron desk lamp</td><td>$95.00</td></tr></table><ol><li>متى يصل؟</li><li>هل أستطيع إلغاءه؟</li></ol><p>راسلوني على <a href="mailto:layla@example.test">layla@example.test</a></p></body></html>`,

  "Hebrew above an English quote": `<div dir="rtl">שלום, קיבלתי את האגרטל אבל הוא סדוק 😢<br>אפשר להחליף?</div><br><div dir="ltr">On Mon, Tidewick wrote:<blockquote>Your vase has arrived!</blockquote></div>`,

  "Japanese in an old form": `<html><body><font face="MS PGothic" size="2"><p>お世話になっております。<br>注文番号11210の花瓶について、<br>詳しくはhttps://tidewick.test/faqをご覧ください。</p><p>＊＊＊＊＊＊＊＊＊＊＊＊<br>山田　花子<br>hanako@example.test<br>＊＊＊＊＊＊＊＊＊＊＊＊</p></font></body></html>`,

  "markup that was never closed": `<p>Hello,<p>the <b>lamp hums. I have tried:<ul><li>another socket<li>another <i>bulb<li>switching it off</ul>Nothing helps</font></div></td><table><tr><td>Bought<td>2 March<tr><td>Price<td>$95</table><p>Thanks <a href="https://tidewick.test/lamps`,

  "addresses in brackets": `<div>Please write to my husband instead: Tom <tom.hartley@example.com> or <mailto:t.hartley@work.example></div><div>The parcel: <https://parcels.test/track/1?a=1&b=2> (size <M>, colour <dark blue>)</div>`,

  "a form that the shop's page has mailed": `<table border="1" cellpadding="5" bordercolor="#ccc"><tr><td bgcolor="#eeeeee"><strong>Name</strong></td></tr><tr><td>Jürgen Größler</td></tr><tr><td bgcolor="#eeeeee"><strong>Email</strong></td></tr><tr><td>j&uuml;rgen+shop@größler.example</td></tr><tr><td bgcolor="#eeeeee"><strong>Message</strong></td></tr><tr><td>Is the lamp
dimmable?
I'd like two.</td></tr></table>`,

  "a letter made of headings and rules": `<h1>March</h1><hr><h2>What is new</h2><p>A <u>quiet</u> month.</p><hr/><h3>Prices</h3><pre>Vase    $62
Lamp    $95
Rug    $240</pre><dl><dt>Sale</dt><dd>until the 31st</dd></dl><p><small>All prices <sup>1</sup> with tax</small></p><s>$80</s> <strong>$62</strong>`,

  "an invitation with columns": `<div style="background-color:#f6f1e7;padding:24px"><div style="max-width:560px;margin:auto;background:linear-gradient(#ffffff,#fbf7ef);padding:24px"><p style="letter-spacing:3px;color:#a08040;font-size:11px;text-transform:uppercase">You are invited</p><h1 style="font-weight:300;font-size:34px;line-height:38px">Open workshop</h1><table width="100%"><tr><td valign="top" width="33%"><b>When</b><br>Friday,<br>5 to 8 pm</td><td valign="top" width="33%"><b>Where</b><br>4 Harbour Lane</td><td valign="top" width="33%"><b>Bring</b><br>Nothing but time</td></tr></table><a href="https://tidewick.test/rsvp" style="display:block;background:#a08040;color:#fff;text-align:center;padding:14px;text-decoration:none">I’ll be there</a></div></div><div style="display:none;white-space:nowrap;font:15px courier;line-height:0">&nbsp; &nbsp; &nbsp; &nbsp;</div>`,

  "a bounce": `<html><head><style>* { font-family:Roboto, "Helvetica Neue", Helvetica, Arial, sans-serif; }</style></head><body><table cellpadding="0" cellspacing="0" class="email-wrapper" style="padding-top:32px;background-color:#ffffff;"><tbody><tr><td><table cellpadding=0 cellspacing=0><tbody><tr><td style="max-width:560px;padding:24px 24px 32px;background-color:#fafafa;border:1px solid #e0e0e0;border-radius:2px"><img style="padding:0 24px 16px 0;float:left" width=72 height=72 alt="Error Icon" src="cid:icon.png"><table style="min-width:272px;padding-top:8px"><tbody><tr><td><h2 style="font-size:20px;color:#212121;font-weight:bold;margin:0">Address not found</h2></td></tr><tr><td style="padding-top:20px;color:#757575;font-size:16px;font-weight:normal;text-align:left">Your message wasn't delivered to <a style="color:#212121;text-decoration:none"><b>amelia@exmaple.test</b></a> because the domain exmaple.test couldn't be found.</td></tr></tbody></table></td></tr></tbody></table></td></tr></tbody></table><p>The response was:</p><p style="font-family:monospace">DNS Error: DNS type 'mx' lookup of exmaple.test responded with code NXDOMAIN</p></body></html>`,
};

/** Chats, text messages and mails without HTML, as they were typed. */
export const CHATS: Record<string, string> = {
  "a plain mail with its quoted headers": `Hi,

the second chair is still missing. Could you check with Tom <tom.hartley@example.com>?

Best,
Ruth

-----Original Message-----
From: Tidewick <hello@tidewick.test>
Sent: Tuesday, 4 March 2025 09:12
To: Ruth Hartley <ruth@hartley.example>; jürgen@shop.example
Subject: RE: Order 11204

> Both chairs left our workshop today.
>> Where are my chairs?`,
  "addresses in sentences":
    "My address is john+shop@mail.test, not john@mail.test. The page (https://shop.test/produkte/größe/rot) shows another red than https://shop.test/wiki/Red_(colour). And www.shop.test/a?b=1&section=2&copy=3!",
  "signs that are no markup":
    "I need > 2 m but < 3 m <3 and my son's is size <M> or <L>. If width<height it won't fit & that's it",
  "a joke about code":
    "Your page shows <b>bold</b> and </div> under every price, e.g. <br>$62<br/>. Is that a bug?",
  "many short lines": "Hi\n\n\n\n\n\nare you there?\n\n\nhello??\n\n\n\n\n\n\n\n\n\n",
  emoji: "👍🏽 👩‍👩‍👧 🇳🇴 thanks!! ❤️",
  "Arabic with a link": "مرحبا، المنتج هنا https://tidewick.test/lamps/heron هل هو متوفر؟",
  "a long word": `The code on the parcel is ${"X7Q4".repeat(30)} and it won’t scan`,
  "Chinese without blanks": "请看https://tidewick.test/lamps，谢谢！我的邮箱是mei@example.test。",
  "a copied address in brackets":
    "See [this page](https://tidewick.test/rugs), <https://tidewick.test/lamps>, “https://tidewick.test/vases” or write me: <jo.o'brien@example.test>.",
  "a complaint in capitals": `WHERE IS MY ORDER???????? ${"I WANT MY MONEY BACK. ".repeat(30)}`,
  "a list with dashes":
    "Still missing:\n- 1 x lamp\n- 2 x vase (sand)\n  * the big one\n  * the small one\nTotal: $219",
};
