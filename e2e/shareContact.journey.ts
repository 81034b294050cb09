/*
 * Checks the contact-sharing panel by reading its QR codes from a screenshot and comparing the
 * decoded links. The tests first change the demo's state or make one of its channels fail, then
 * open the panel, because the page is meant to load what was prepared. From there they move
 * between Email, WhatsApp and Phone, and look at the link, the number on offer or the message
 * shown in place of a code.
 */
import type { Locator, Page } from "@playwright/test";
import jsQR from "jsqr";
import { button } from "./screen";
import { expect, signIn, test } from "./workspace";

/** Reads a code as a customer's camera would, from what is on the screen. */
async function scan(code: Locator): Promise<string | undefined> {
  const picture = (await code.screenshot()).toString("base64");
  // The browser serves as the PNG decoder here: jsQR needs bare RGBA values, and a canvas yields
  // them. They return as a plain array and are wrapped again for jsQR.
  const { pixels, width, height } = await code.page().evaluate(async (png) => {
    const image = new Image();
    image.src = `data:image/png;base64,${png}`;
    await image.decode();
    const canvas = document.createElement("canvas");
    Object.assign(canvas, { width: image.width, height: image.height });
    const context = canvas.getContext("2d");
    context?.drawImage(image, 0, 0);
    const data = context?.getImageData(0, 0, image.width, image.height).data ?? [];
    return { pixels: [...data], width: image.width, height: image.height };
  }, picture);
  // A picture without a readable code gives undefined instead of throwing, so a poll can simply
  // try again.
  return jsQR(new Uint8ClampedArray(pixels), width, height)?.data;
}

const code = (page: Page, to: string) =>
  page.getByRole("img", { name: `QR code to write to ${to}`, exact: true });

/**
 * Polled because the code on screen may still be the previous one just after a tap.
 */
const expectLink = (page: Page, to: string, link: string) =>
  expect.poll(() => scan(code(page, to))).toBe(link);

async function openPanel(page: Page) {
  await page.goto("/");
  await signIn(page);
  await button(page, "More").tap();
  await button(page, "Share contact details").tap();
}

test("each code holds the link that greets the agent by the whole name", async ({ page, app }) => {
  const [home] = app.demo.state.workspaces;
  // The name holds a non-ASCII letter, spaces and an ampersand. Unescaped, the ampersand would end
  // the subject or body early; as %26 it stays part of the greeting, and ë becomes %C3%AB.
  Object.assign(home.users["agent-ann"] ?? {}, { firstName: "Zoë & Bo", lastName: "Ek" });
  // The inactive number stands first, so expecting 0031 below shows that inactive ones are passed
  // over.
  home.channels.smsIntegrations = [
    { channelId: "+15550100030", businessBrandId: "brand-tidewick", isActive: false },
    { channelId: "+15550100031", businessBrandId: "brand-tidewick", isActive: true },
    { channelId: "+15550100032", businessBrandId: "brand-little-tide", isActive: true },
  ];
  const hello = "Hi%20Zo%C3%AB%20%26%20Bo%20Ek";
  await openPanel(page);
  await expectLink(
    page,
    "hello@tidewick.test",
    `mailto:hello@tidewick.test?subject=${hello}&body=${hello}`,
  );

  await button(page, "Phone").tap();
  await expectLink(page, "+15550100031", `sms:+15550100031&body=${hello}`);
  await page.getByRole("radio", { name: "Android" }).tap();
  await expectLink(page, "+15550100031", `sms:+15550100031?body=${hello}`);

  await button(page, "Change +15550100031").tap();
  await expect(page.getByText("+15550100030")).toHaveCount(0);
  await page.getByRole("button", { name: /^\+15550100032\s*Little Tide/ }).tap();
  await expectLink(page, "+15550100032", `sms:+15550100032?body=${hello}`);

  await button(page, "WhatsApp").tap();
  await expectLink(page, "+15550100021", `https://wa.me/+15550100021?text=${hello}`);
  // Coming back to Phone must find both earlier choices kept: number 0032 and the Android form
  // with its question mark.
  await button(page, "Phone").tap();
  await expectLink(page, "+15550100032", `sms:+15550100032?body=${hello}`);
});

test("numbers that could not be loaded are not none", async ({ page, app }) => {
  const { commands } = app.demo;
  commands.fault({ path: "channel/twilio-sms", status: 400, times: Infinity });
  await openPanel(page);
  await button(page, "Phone").tap();
  await expect(page.getByText("Please connect your Phone number.")).toHaveCount(0);
  commands.calm();
  await button(page, "Try again").tap();
  await expect(button(page, /^Change \+1555/)).toBeVisible();
});

test("a swipe turns to the next tab, and a missing channel says how to connect it", async ({
  page,
  app,
}) => {
  // Each WhatsApp channel is set to pending, so no connected one is left to show a code for.
  for (const channel of app.demo.state.workspaces[0].channels.whatsappChannels) {
    channel.status = "PENDING";
  }
  await openPanel(page);
  const expectTab = (name: string) =>
    expect(button(page, name)).toHaveAttribute("aria-selected", "true");
  const mail = code(page, "hello@tidewick.test");
  await expect(mail).toBeInViewport({ ratio: 1 });
  await expectTab("Email");

  // Wheel events go to whatever lies under the pointer, so it has to rest on the code first.
  await mail.hover();
  await page.mouse.wheel(390, 0);
  await expectTab("WhatsApp");
  await expect(page.getByText("Please connect your WhatsApp account.")).toBeInViewport();
  await expect(button(page, /^Change /)).toHaveCount(0);

  await button(page, "Email").tap();
  await expect(mail).toBeInViewport({ ratio: 1 });
});
