/*
 * Works the Bible Library dialog from finding a translation to removing one. openLibrary starts
 * the studio against a site that the test itself serves, so a download can be made to fail by
 * taking its file away and to succeed by putting it back. Outcomes are read from the rows, from
 * the messages and from the saved settings. Much of it watches the keyboard's place, which has to
 * survive buttons that vanish and rows that move.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { openEbibleSite } from './openEbibleSite.ts';
import { openStudio } from './openStudio.ts';
import { smallBible } from './smallBible.ts';
import { usedFolder } from './startProgram.ts';

async function openLibrary() {
  const site = await openEbibleSite();
  const folder = usedFolder();
  const studio = await openStudio(folder, site.environment);
  const { page } = studio;
  await page.getByRole('tab', { name: 'Scripture' }).click();
  await page.getByRole('button', { name: 'Library…' }).click();
  const dialog = page.getByRole('dialog', { name: 'Bible Library' });
  const row = (name: string) => dialog.getByRole('listitem').filter({ hasText: name });
  // The rows come in after the dialog has opened, so callers get it only once a known one is
  // there.
  await row('King James').waitFor();
  return { ...studio, site, folder, dialog, row };
}

const settings = (page: Page) => page.evaluate(async () => (await orv.getState()).settings);
const focused = (page: Page) => page.evaluate(() => document.activeElement?.textContent);

test('a Bible is found by its language, installed by keys alone, and searched at once', async () => {
  const { page, dialog, row, site, desktop } = await openLibrary();
  // Typed without a click first, so the search field must already have the keyboard. The plain n
  // also has to find español.
  await page.keyboard.type('espanol');
  await row('Reina-Valera').waitFor();
  // Selects the old words, so that the next ones replace them.
  await page.keyboard.press('ControlOrMeta+a');
  await page.keyboard.type('biblia de p');
  await dialog.getByRole('button', { name: 'Install', exact: true }).waitFor();
  await expect.poll(() => row('').count()).toBe(1);

  // Presses Tab until the focused element has exactly this text. It gives up after 15 presses, so
  // a button that cannot be reached fails the test instead of looping forever.
  const pressUntil = async (wanted: string) => {
    for (let presses = 0; (await focused(page)) !== wanted; presses++) {
      expect(presses).toBeLessThan(15);
      await page.keyboard.press('Tab');
    }
  };
  await pressUntil('Install');
  await page.keyboard.press('Enter');
  await page.getByText('SPAPRUEBA is installed and ready.').first().waitFor();
  // The button has gone; the keyboard's place is still in that row.
  expect(await focused(page)).toContain('Biblia de Prueba');
  await pressUntil('Make default');
  await page.keyboard.press('Enter');
  await row('Default').waitFor();
  await page.keyboard.press('Enter');
  // The link shows its own address, so the same string finds it by Tab and is what the desktop
  // should be asked to open.
  const terms = new URL('/find/details.php?id=spaprueba', site.environment.EBIBLE_URL).href;
  await pressUntil(terms);
  await page.keyboard.press('Enter');
  // The whole list is compared, so a link that opened twice would fail as well.
  await expect.poll(() => desktop.opened).toEqual([terms]);
  await page.keyboard.press('Escape');

  await page.getByRole('textbox', { name: 'Search scripture' }).fill('luz');
  await page.getByRole('option', { name: 'Una frase de prueba sobre la luz' }).waitFor();
});

test('an install that broke off says why, once, until it is tried again', async () => {
  const { page, dialog, site, row } = await openLibrary();
  // Kept aside, because the same file goes back on the site before the second attempt.
  const file = site.files.get('spaprueba_vpl.zip') ?? '';
  site.files.delete('spaprueba_vpl.zip');
  await dialog.getByRole('textbox').fill('biblia de prueba');
  await row('Biblia de Prueba').getByRole('button', { name: 'Install' }).click();
  const reason = page.getByText('refused the download');
  await reason.waitFor();
  // The row offers Install again after the failure, and by then the reason may stand on the page
  // just once.
  await row('Biblia de Prueba').getByRole('button', { name: 'Install' }).waitFor();
  expect(await reason.count()).toBe(1);

  site.files.set('spaprueba_vpl.zip', file);
  await dialog.getByRole('button', { name: 'Try again' }).click();
  await row('Biblia de Prueba').getByText('Installed').waitFor();
  expect(await reason.count()).toBe(0);
});

test('two stars pressed at once both stay, and the keyboard goes with its row', async () => {
  const { page, dialog, row } = await openLibrary();
  const star = row('Reina-Valera').getByRole('button', { name: 'favourites' });
  await star.focus();
  await dialog.getByRole('list').evaluate((list) => {
    // Both clicks happen in one go inside the page, before an answer to the first can arrive. If
    // the second started from the old list of favourites, RV1909 would be missing from it.
    for (const name of ['RV1909', 'WEB']) list.querySelector<HTMLElement>(`[data-item="${name}"] [aria-pressed]`)?.click();
  });
  await expect.poll(async () => (await settings(page))['bible.favourites']).toEqual(['RV1909', 'WEB']);
  // Favourites move up, so the rows change places while the star of Reina-Valera has the focus. It
  // has to keep it.
  await expect.poll(() => dialog.getByRole('listitem').locator('b').first().textContent()).toBe('WEB');
  expect(await star.evaluate((button) => button === document.activeElement)).toBe(true);
});

test('a Bible is imported and removed; the next one takes its place as the default, and a refusal is no removal', async () => {
  const { page, dialog, row, desktop, folder } = await openLibrary();
  const { meta, verses } = smallBible('MINE', ['JHN 3:16 For God']);
  const file = join(folder, 'mine.json');
  writeFileSync(file, JSON.stringify({ format: 'orvella-bible', version: 1, translation: meta, verses }));
  // The file dialog's answer has to lie ready before the import button asks for it.
  desktop.answers.paths.push([file]);
  await dialog.getByRole('button', { name: 'Import a file…' }).click();
  await row('MINE').getByRole('button', { name: 'Make default' }).click();
  await row('MINE').getByText('Default', { exact: true }).waitFor();

  // The usual handler, kept both to pass other calls on and to be put back for the second attempt.
  const answer = desktop.answering(IPC.call);
  const remove = async () => {
    await row('MINE').getByRole('button', { name: 'Remove MINE' }).click();
    await page.getByRole('button', { name: 'Yes' }).click();
  };
  desktop.onCall(IPC.call, (from, method, ...args) => {
    // Only the removal fails; everything else that the page asks for is still answered.
    if (method === 'bible.remove') throw new Error('The disk is full');
    return answer(from, method, ...args);
  });
  await remove();
  await page.getByText('The disk is full').first().waitFor();
  // Looked at after the error has appeared, when a wrong message of success would have had its
  // chance.
  expect(await page.getByText('was removed').count()).toBe(0);

  desktop.onCall(IPC.call, answer);
  await remove();
  await page.getByText('MINE was removed; the default translation went back to the first one here.').first().waitFor();
  // MINE was the default, so its removal also has to change this setting, here to KJV.
  expect((await settings(page))['bible.translation']).toBe('KJV');
  await row('MINE').waitFor({ state: 'detached' });
});
