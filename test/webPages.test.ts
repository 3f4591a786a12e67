/*
 * Drives the whole studio with web pages on Live and judges the result mostly by the colour that
 * the output shows. The operator's side is the `surface` in the studio, where clicks, keys and the
 * wheel are given; the output is a separate page that has to follow. Each test waits for one
 * colour before its next step, so a colour also marks that the page has got that far. A studio's
 * folder carries its state from one start to the next.
 */
import { existsSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { showsColour } from './colours.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { openSite } from './openSite.ts';
import { openStudio } from './openStudio.ts';
import { usedFolder } from './startProgram.ts';

const [BLUE, RED, GREEN, CLICKED] = ['#204080', '#c00000', '#00a000', '#0000c0'];

async function goLive(page: Page, address: string) {
  await page.getByRole('tab', { name: 'Web & timers' }).click();
  await page.getByRole('textbox', { name: 'Web address' }).fill(address);
  await page.getByRole('textbox', { name: 'Web address' }).press('Enter');
}

/**
 * Gives the studio with its main output and the surface. The surface is only a locator, so it may
 * be asked for before any page is on Live.
 */
async function open(folder: string) {
  const studio = await openStudio(folder);
  const { page } = studio;
  const output = await studio.openOutput('main');
  return { ...studio, output, surface: page.getByRole('application', { name: 'The web page on Live' }) };
}

test('the operator signs in to the page on Live, scrolls and clicks there, and is still signed in after a restart', async () => {
  const site = await openSite();
  const folder = usedFolder();
  const first = await open(folder);
  const { page, output, surface } = first;
  await goLive(page, site);
  await showsColour(output, BLUE);

  await surface.click({ position: { x: 40, y: 10 } });
  // The cursor comes from the page with a delay, hence the poll. Typing starts only once it shows
  // that the pointer is over a text field.
  await expect.poll(() => surface.evaluate((element) => element.style.cursor)).toBe('text');
  await page.keyboard.type('Ana');
  await page.keyboard.press('Enter');
  await showsColour(output, RED);
  const bar = page.getByRole('toolbar', { name: 'Web page on Live' });
  await bar.getByRole('button', { name: 'Zoom in' }).click();
  await bar.getByRole('button', { name: 'Zoom 110%: click for 100%' }).waitFor();
  // A refused address stays, to be put right.
  const address = bar.getByRole('textbox', { name: 'Address' });
  await address.fill('ftp://church.test');
  await address.press('Enter');
  await page.getByRole('alert').getByText('http').waitFor();
  expect(await address.inputValue()).toBe('ftp://church.test');
  // There the page would end if the click went by its own, larger pixels.
  const { width = 0 } = (await surface.boundingBox()) ?? {};
  // At 110% a surface 1100 pixels wide shows 1000 of the page's own. A click at 1094 must reach
  // the page at about 995; passed on unscaled, it would fall beyond the edge.
  await surface.click({ position: { x: width - 6, y: 10 } });
  await showsColour(output, CLICKED);
  await surface.hover();
  await page.mouse.wheel(0, 2000);
  await showsColour(output, GREEN);

  // The surface takes the keys while it has the focus, so there must be a key that leads out of
  // it.
  await page.keyboard.press('F6');
  await expect.poll(() => surface.evaluate((element) => element === document.activeElement)).toBe(false);
  // The second studio uses the same folder, so the first program must have ended before it starts.
  first.desktop.quit();
  await first.desktop.ended;
  await first.close();

  const second = await open(folder);
  await goLive(second.page, site);
  // Red followed the sign-in above, while a visitor who is not signed in gets blue.
  await showsColour(second.output, RED);
});

test('the list that a field of the page opens is seen on the screens', async () => {
  const site = await openSite();
  const { page, output, surface } = await open(usedFolder());
  await goLive(page, `${site}choice`);
  await showsColour(output, RED);
  await surface.click({ position: { x: 40, y: 10 } });
  await showsColour(output, GREEN);
});

test('a page gets nothing of this computer, whatever it asks for, and its questions do not hold it up', async () => {
  const site = await openSite();
  const folder = usedFolder();
  // By this name the browser would start the mail program.
  writeFileSync(join(folder, 'xdg-open'), `#!/bin/sh\necho "$1" > ${folder}/started`, { mode: 0o755 });
  // Set before the studio starts, with the folder in front, so that a search for the command finds
  // the script above first.
  vi.stubEnv('PATH', `${folder}:${process.env.PATH}`);
  const { page, output } = await open(folder);
  await goLive(page, `${site}greedy`);
  await showsColour(output, GREEN);
  // Looked at only after green, when the page has got through its requests.
  expect(existsSync(join(folder, 'started'))).toBe(false);
});

test('a page that does not load ends the film before it all the same, and the studio says why', async () => {
  const { page, openOutput } = await openChurchStudio();
  const output = await openOutput(await page.evaluate(async () => (await orv.getState()).outputs[0]?.id ?? ''));
  await page.evaluate(async () => {
    await orv.show.preview({ draft: { type: 'media', refId: 'film', themeId: null, advanceEverySec: null, overrides: {} } });
    await orv.show.goLive();
  });
  const films = output.locator('#lane-media video[src]');
  // Without this wait, the count of 0 at the end could be met before the film had ever appeared.
  await films.waitFor();
  await goLive(page, 'http://127.0.0.1:9/');
  // Stops at the prefix, so the test does not depend on which network error the browser reports.
  await page.getByText('The page did not load: ERR_').waitFor();
  await expect.poll(() => films.count()).toBe(0);
});
