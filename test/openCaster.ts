/*
 * Starts the remote server through the studio page's own settings, waits until the state reports
 * it as running, and only then sends a second browser to the cast page, which could not load
 * earlier.
 */
import type { Page } from 'playwright-core';
import { expect, onTestFinished } from 'vitest';
import { freePorts } from './freePorts.ts';
import { launchBrowser } from './launchBrowser.ts';

/** Switches remote control on and opens the cast page in a phone's browser, whose camera shows green. */
export async function openCaster(studio: Page) {
  const port = await freePorts();
  await studio.evaluate(async (wanted) => {
    // The port is stored before the switch is turned on, so it is already known when remote
    // control starts.
    await orv.settings.set('remote.port', wanted);
    await orv.settings.set('remote.enabled', true);
  }, port);
  const remote = () => studio.evaluate(async () => (await orv.getState()).remote);
  await expect.poll(async () => (await remote()).running, { timeout: 20_000 }).toBe(true);

  const browser = await launchBrowser({ port }, ['--use-fake-device-for-media-stream']);
  onTestFinished(() => browser.close());
  const context = await browser.newContext({ ignoreHTTPSErrors: true, permissions: ['camera', 'microphone'], locale: 'en-GB' });
  const phone = await context.newPage();
  // HTTPS is one port above the chosen one: 4000 leads to 4001.
  await phone.goto(`https://127.0.0.1:${port + 1}/cast`);
  return { phone, remote };
}
