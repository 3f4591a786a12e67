import { once } from 'node:events';
import { createServer } from 'node:net';
import { type BrowserContext, chromium, type Page } from 'playwright-core';
import { onTestFinished, vi } from 'vitest';

/** The running program's pages, through the port that `ORVELLA_DEBUG_PORT` has opened. */
export async function joinBrowser(port: number): Promise<BrowserContext> {
  const browser = await vi.waitFor(() => chromium.connectOverCDP(`http://127.0.0.1:${port}`, { noDefaults: true }), 20_000);
  onTestFinished(() => browser.close());
  const [context] = browser.contexts();
  if (!context) throw new Error('The browser has no pages');
  // Without a listener the tool answers the question before closing itself.
  const leaveQuestions = (page: Page) => page.on('dialog', () => {});
  context.pages().forEach(leaveQuestions);
  context.on('page', leaveQuestions);
  return context;
}

/** The system names one that nobody listens on. */
export async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const address = server.address();
  server.close();
  if (typeof address !== 'object' || !address) throw new Error('No free port');
  return address.port;
}
