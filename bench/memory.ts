/*
 * Opens and leaves the same conversation over and over in one page, and compares the memory still
 * in use after 50 visits with that after 5. What the first visits load for good is in both
 * figures, so the ratio shows what later visits leave behind.
 */
import type { Page } from "@playwright/test";
import { number, type Report } from "./figures.ts";
import { memoryInUse } from "./page.ts";
import { close, openInbox } from "./stage.ts";

async function memoryGrowth() {
  const inbox = await openInbox(60);
  // Objects weigh the same on a fast phone.
  await inbox.devtools.send("Emulation.setCPUThrottlingRate", { rate: 1 });
  const visit = async (times: number) => {
    for (let i = 0; i < times; i++) await openAndLeave(inbox.page);
    return memoryInUse(inbox);
  };
  const after5 = await visit(5);
  // The same page goes on, so 45 more visits make 50.
  const after50 = await visit(45);
  await close(inbox);
  return { after5, after50 };
}

async function openAndLeave(page: Page) {
  await page.getByTestId("conversation-row").nth(2).click();
  await page.getByRole("tab", { name: "Profile" }).click();
  await page.getByRole("heading", { name: "Orders", exact: true }).waitFor();
  const back = page.getByRole("button", { name: "Back", exact: true });
  await back.click();
  // Until the screen is gone, its objects would count as memory in use.
  await back.waitFor({ state: "detached" });
}

export async function measure(report: Report) {
  const memory = await memoryGrowth();
  report({
    what: "Memory after 50 conversations with their profiles, over 5",
    measured: memory.after50 / memory.after5,
    worst: 1.04,
    from: `${number(memory.after50, 1)} and ${number(memory.after5, 1)} MB`,
  });
}
