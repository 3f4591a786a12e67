import { type Browser, chromium, type Page } from 'playwright-core';

/** The studio of a program that has been started with this `ORVELLA_DEBUG_PORT`. */
export async function joinStudio(port: number): Promise<{ joined: Browser; page: Page }> {
  const joined = await chromium.connectOverCDP(`http://127.0.0.1:${port}`, { noDefaults: true });
  const pages = joined.contexts().flatMap((context) => context.pages());
  const page = pages.find((one) => one.url().endsWith('/index.html'));
  if (!page) throw new Error('There is no studio to measure');
  return { joined, page };
}
