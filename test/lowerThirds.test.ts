/*
 * Tests name straps from the list and editor through to the live layer, in a studio page run by a
 * browser. `openStraps` stores the straps a test starts with, opens their tab and hands out
 * locators for the list, its rows and the first line. `live` and `saved` read the state behind the
 * page, so a test can tell what is typed from what is shown and what is stored.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { DEFAULT_LOWER_THIRD_STYLE } from '../src/shared/library/lowerThirds.ts';
import { openChurchStudio } from './openChurchStudio.ts';

const strap = (id: string, line1: string) => ({ id, line1, line2: '', style: DEFAULT_LOWER_THIRD_STYLE });
const live = (page: Page) => page.evaluate(async () => (await orv.getState()).layers.lowerThird);
const saved = (page: Page) => page.evaluate(async () => (await orv.getState()).settings['lowerThirds.saved'].map(({ line1 }) => line1));

async function openStraps(straps = [strap('ana', 'Ana Souza'), strap('kim', 'Kim Lee')]) {
  const studio = await openChurchStudio(({ settings }) => settings.set('lowerThirds.saved', straps));
  const { page } = studio;
  await page.getByRole('tab', { name: 'Lower thirds' }).click();
  const list = page.getByRole('list', { name: 'Saved lower thirds' });
  return {
    ...studio,
    list,
    // The name matches any part of a label, whatever the case: "Kim" finds the row both as "Kim
    // Lee" and as "Kim Park".
    row: (name: string) => list.getByRole('button', { name }),
    line: page.getByRole('textbox', { name: 'First line (name or title)' }),
  };
}

test('a name strap is made, tried over Preview, and shown and hidden by F4', async () => {
  const { page, line, list } = await openStraps([]);
  await page.getByRole('button', { name: 'New lower third' }).click();
  // The keyboard types into whatever has the focus, so the new strap's field must have it first.
  await expect.poll(() => line.evaluate((field) => field === document.activeElement)).toBe(true);
  await page.keyboard.type('María  Fernández ');
  await page.getByRole('radio', { name: 'Top right' }).click();

  await page.getByRole('button', { name: 'Preview', exact: true }).click();
  await page.getByRole('img', { name: /^Preview slide: María Fernández/ }).waitFor();
  await line.fill('María Gómez ');
  await page.getByRole('img', { name: /^Preview slide: María Gómez/ }).waitFor();
  // Trying the strap over Preview follows the typing but puts nothing on Live.
  expect(await live(page)).toBeNull();

  await page.getByRole('button', { name: 'Show on Live' }).click();
  await list.getByText('On Live').waitFor();
  await page.keyboard.press('F4');
  await list.getByText('On Live').waitFor({ state: 'detached' });
  expect(await live(page)).toBeNull();
  await page.keyboard.press('F4');
  await list.getByText('On Live').waitFor();
  // The space typed at the end is gone from the live text. The place and the alignment come from
  // "Top right".
  expect(await live(page)).toMatchObject({ text: 'María Gómez', style: { x: 0.94, y: 0.2, align: 'right' } });

  // The speaker changes at the last moment: the key shows what is typed, saved or not.
  await page.keyboard.press('F4');
  // F4 both shows and hides, so the strap must be gone before the next press, which would
  // otherwise hide it again.
  await expect.poll(() => live(page)).toBeNull();
  await line.fill('Ana Lima');
  await page.keyboard.press('F4');
  await expect.poll(() => live(page)).toMatchObject({ text: 'Ana Lima' });
});

test('what was typed last is saved when another strap is chosen, and does not bring back one that was deleted', async () => {
  const { page, row, line } = await openStraps();
  await row('Ana Souza').click();
  await line.fill('Ana Lima');
  // Choosing another row saves the pending change at once.
  await row('Kim Lee').click();
  await expect.poll(() => saved(page)).toEqual(['Ana Lima', 'Kim Lee']);

  await expect.poll(() => line.inputValue()).toBe('Kim Lee');
  await line.fill('Kim Park');
  // The new name may still be waiting to be saved when its strap is deleted. A late save must not
  // put the strap back, which is why the stored list is read only after the pause below.
  await page.getByRole('button', { name: 'Delete', exact: true }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  await row('Kim').waitFor({ state: 'detached' });
  // Longer than a change waits before it is saved.
  await page.waitForTimeout(600);
  expect(await saved(page)).toEqual(['Ana Lima']);
  // Undo, in contrast, does bring the deleted strap back.
  await page.keyboard.press('Control+z');
  await row('Kim').waitFor();
});

test('chosen straps go into the service together; a full list takes no more', async () => {
  // Exactly as many as the list may hold, so the button for a new one must be disabled.
  const straps = Array.from({ length: 200 }, (_, n) => strap(`s-${n}`, `Speaker ${n}`));
  const { page, row } = await openStraps(straps);
  // "Speaker 1" is also part of "Speaker 10" and "Speaker 100", so the first match is taken. The
  // other strap is found by its exact name instead.
  await row('Speaker 1')
    .first()
    .click({ modifiers: ['Control'] });
  await page.getByRole('button', { name: 'Speaker 3', exact: true }).click({ modifiers: ['Control'] });
  await page.getByRole('button', { name: 'Add to service' }).click();
  await page.getByRole('status').getByText('2 items added to the service').waitFor();
  const added = page.getByRole('button', { name: 'New lower third' });
  expect(await added.isDisabled()).toBe(true);
  expect(await added.getAttribute('title')).toBe('Orvella keeps up to 200 lower thirds. Delete one first.');
});
