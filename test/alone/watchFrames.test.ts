import { chromium } from 'playwright-core';
import { expect, onTestFinished, test } from 'vitest';
import { findBrowser } from '../../src/desktop/findPrograms.mjs';
import { GROUND } from '../rig/judge.ts';
import { openDisplays } from '../rig/openDisplays.ts';
import { LONGEST_GAP_MS } from '../rig/watchFrames.ts';

const DARK = '#102030';

test('a white flash and a bare ground are found on a display, a calm page is not accused', async () => {
  const displays = await openDisplays({ displays: 1 });
  const page = await openFullScreen(displays.display);
  await (await displays.watch(0)).shown(DARK);

  const watch = await displays.watch(0);
  await page.evaluate(() => new Promise((resolve) => setTimeout(resolve, 500)));
  expect(await watch.wrongFrames({ allowed: [DARK] })).toEqual([]);

  await page.evaluate(async (ms) => {
    document.body.style.background = 'white';
    // A busy browser draws late.
    for (let frames = 0; frames < 2; frames++) await new Promise(requestAnimationFrame);
    await new Promise((resolve) => setTimeout(resolve, ms));
    document.body.style.background = '';
  }, LONGEST_GAP_MS);
  await watch.shown(DARK);
  expect(await watch.wrongFrames()).toContainEqual(expect.objectContaining({ white: 1 }));

  await page.close();
  await watch.shown(GROUND);
  expect(await watch.wrongFrames()).toContainEqual(expect.objectContaining({ foreign: 1 }));
});

test('a browser notices when a display is unplugged and plugged again', async () => {
  const displays = await openDisplays({ displays: 2 });
  const page = await openFullScreen(displays.display);
  const devTools = await page.context().newCDPSession(page);
  const widths = async () => (await devTools.send('Emulation.getScreenInfos')).screenInfos.map(({ width }) => width);
  const browserSees = (...wanted: number[]) => expect.poll(widths, { timeout: 10_000 }).toEqual(wanted);

  await browserSees(1920, 1920);
  await displays.unplug(1);
  await browserSees(1920);
  await displays.plug(1, { width: 3840, height: 2160 });
  await browserSees(1920, 3840);
});

async function openFullScreen(display: string) {
  const browser = await chromium.launchPersistentContext('', {
    executablePath: findBrowser() ?? '',
    args: ['--kiosk', '--no-sandbox', `--display=${display}`],
    headless: false,
    viewport: null,
  });
  onTestFinished(() => browser.close());
  await browser.route('**', (route) => route.fulfill({ contentType: 'text/html', body: `<html style="background: ${DARK}">` }));
  const [page = await browser.newPage()] = browser.pages();
  await page.goto('http://localhost/');
  return page;
}
