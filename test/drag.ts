import type { Locator, Page } from 'playwright-core';

/** From the middle of `what`, so many pixels of the screen. */
export async function drag(page: Page, what: Locator, dx: number, dy: number): Promise<void> {
  const { x, y, width, height } = (await what.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
  const [left, top] = [x + width / 2, y + height / 2];
  await page.mouse.move(left, top);
  await page.mouse.down();
  await page.mouse.move(left + dx / 2, top + dy / 2);
  await page.mouse.move(left + dx, top + dy);
  await page.mouse.up();
}
