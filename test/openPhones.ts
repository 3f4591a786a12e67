import { type BrowserContextOptions, devices } from 'playwright-core';
import { onTestFinished } from 'vitest';
import { launchBrowser } from './launchBrowser.ts';
import { openRemote } from './openRemote.ts';

/** The program of the sample church with remote control on, and phones in the hall. */
export async function openPhones() {
  const program = await openRemote();
  const browser = await launchBrowser(program);
  onTestFinished(() => browser.close());

  return {
    ...program,
    /** One with a browser that has never been here. */
    async openPhone(path = '/', options: BrowserContextOptions = {}) {
      const context = await browser.newContext({ ...devices['Pixel 7'], locale: 'en-GB', ...options });
      const page = await context.newPage();
      await page.goto(`http://booth.test${path}`);
      return page;
    },
  };
}
