/*
 * Works the hands page in a real browser, mostly by keys, and checks where the focus lands after
 * each step. Each test opens a page of its own, so none depends on another. The helpers read the
 * name of the focused element, find a song's row and read what was last announced.
 */
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { openHands } from './openHands.ts';

/** The name of what has the keyboard. */
const focused = (page: Page) =>
  page.evaluate(() => document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.textContent?.slice(0, 40));
/**
 * Exact, since “Song 1” would otherwise also match “Song 10” and “Actions for Song 1”.
 */
const song = (page: Page, n: number) => page.getByRole('button', { name: `Song ${n}`, exact: true });
const said = (page: Page) => page.locator('[data-announcer="polite"]').last().textContent();

test('a thousand songs are one stop of the Tab key; rows are walked, chosen and moved by keys', async () => {
  const page = await openHands();
  const { keyboard } = page;
  await song(page, 1).focus();
  // End reaches Song 1000 wherever the first two keys led. ArrowDown must stay there instead of
  // wrapping, and PageUp goes ten rows back, to 990.
  for (const key of ['PageDown', 'ArrowDown', 'End', 'ArrowDown', 'PageUp']) await keyboard.press(key);
  expect(await focused(page)).toBe('Song 990');
  expect(await song(page, 990).isVisible()).toBe(true);
  await keyboard.press('Tab');
  expect(await focused(page)).toBe('Actions for Song 990');
  await keyboard.press('Tab');
  expect(await focused(page)).toBe('Open song');
  await keyboard.press('Shift+Tab');
  await keyboard.press('Shift+Tab');
  expect(await focused(page)).toBe('Song 990');

  // Chooses 990, walks to 988 and extends the choice to it: 988, 989 and 990 make three.
  // Alt+ArrowUp then moves them one place up, so Song 988 stands at 987 and keeps the focus.
  await keyboard.press('Control+Space');
  await keyboard.press('ArrowUp');
  await keyboard.press('ArrowUp');
  await keyboard.press('Shift+Space');
  expect(await page.locator('[data-state="chosen"]').count()).toBe(3);
  await keyboard.press('Alt+ArrowUp');
  expect(await focused(page)).toBe('Song 988');
  await vi.waitFor(async () => expect(await said(page)).toBe('Song 988 moved to 987 of 1,000'));
});

test('a dialog in a dialog: keys reach only the upper one, and the focus goes back the way it came', async () => {
  const page = await openHands();
  const { keyboard } = page;
  await page.getByRole('button', { name: 'Open song' }).focus();
  await keyboard.press('Enter');
  // The input has neither an aria-label nor text content, so focused() would give an empty string;
  // the element itself is compared.
  expect(await page.getByRole('textbox', { name: 'Title' }).evaluate((field) => field === document.activeElement)).toBe(true);
  // Backwards from Title come Close and then, round the end, Save. The focus must not leave the
  // dialog for the page.
  await keyboard.press('Shift+Tab');
  await keyboard.press('Shift+Tab');
  expect(await focused(page)).toBe('Save');
  await keyboard.press('Tab');
  expect(await focused(page)).toBe('Close');

  await page.getByRole('button', { name: 'Themes…' }).focus();
  await keyboard.press('Enter');
  // The upper dialog has four stops: Name, Cancel, Save and Close. Four Tabs from Name come back
  // to it, unless a key reaches the dialog below.
  for (let presses = 0; presses < 4; presses++) await keyboard.press('Tab');
  expect(await page.getByRole('textbox', { name: 'Name' }).evaluate((field) => field === document.activeElement)).toBe(true);
  // A key that is held down.
  await keyboard.down('Escape');
  // A second down without an up between is a repeat. It must not close the song dialog as well, so
  // the focus is expected on a button inside it.
  await keyboard.down('Escape');
  await keyboard.up('Escape');
  expect(await focused(page)).toBe('Themes…');

  await page.getByRole('button', { name: 'More' }).focus();
  await keyboard.press('ArrowDown');
  expect(await focused(page)).toBe('Duplicate');
  // The first Escape closes just the menu, the next one the dialog.
  await keyboard.press('Escape');
  expect(await focused(page)).toBe('More');
  await keyboard.press('Escape');
  expect(await focused(page)).toBe('Open song');
});

test('a question is answered No by Enter and by Escape, and asks again', async () => {
  const page = await openHands();
  const { keyboard } = page;
  await page.getByRole('button', { name: 'Open song' }).click();
  const remove = page.getByRole('button', { name: 'Delete', exact: true });
  // The question opens with No focused, so Enter declines as Escape does. The second round also
  // shows that it can be asked again after a No.
  for (const key of ['Enter', 'Escape']) {
    await remove.click();
    expect(await focused(page)).toBe('No');
    await keyboard.press(key);
    expect(await focused(page)).toBe('Delete');
  }
  await remove.click();
  await page.getByRole('alertdialog', { name: 'Delete “Abide with Me”?' }).getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
});

test('a press beside a dialog closes it and nothing else', async () => {
  const page = await openHands();
  // Measured before the dialog covers the button, to press at that very spot later.
  const announce = await page.getByRole('button', { name: 'Announce' }).boundingBox();
  await page.getByRole('button', { name: 'Open busy' }).click();
  // This dialog refuses Escape through escapeCloses, however often it is pressed.
  for (let presses = 0; presses < 3; presses++) await page.keyboard.press('Escape');
  expect(await page.getByRole('dialog', { name: 'Restoring' }).isVisible()).toBe(true);
  await page.mouse.click((announce?.x ?? 0) + 5, (announce?.y ?? 0) + 5);
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  expect(await focused(page)).toBe('Open busy');
  // Had the press gone through to the button below, “Slide 2 of 5” would have been said.
  expect(await said(page)).toBe('');
});

test.each(['topLeft', 'topRight', 'bottomLeft', 'bottomRight'])(
  'a menu in the corner %s is whole, and its submenu, too',
  async (corner) => {
    const page = await openHands();
    const { keyboard } = page;
    await page.getByRole('button', { name: corner }).focus();
    await keyboard.press('Space');
    const isWhole = async () => {
      // A menu that is not visible has no box; the zeros then fail x >= 8 instead of passing by
      // accident. The locator also demands a single menu, so the submenu has to take the place of
      // the first one.
      const { x, y, width, height } = (await page.getByRole('menu').boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
      return x >= 8 && y >= 8 && x + width <= 1092 && y + height <= 692;
    };
    expect(await isWhole()).toBe(true);
    await keyboard.press('ArrowUp');
    expect(await focused(page)).toMatch(/^Remove/);
    await keyboard.press('ArrowUp');
    // Disabled: it says why, and Enter does nothing.
    expect(await page.locator('.tooltip').textContent()).toMatch(/^Being edited by Maria/);
    await keyboard.press('Enter');
    // From Rename one step up leads to “Move to section”, past the separator. Had Enter on the
    // disabled entry closed the menu, these keys would not reach “Back”.
    await keyboard.press('ArrowUp');
    await keyboard.press('ArrowRight');
    expect(await focused(page)).toBe('Back');
    expect(await isWhole()).toBe(true);
    await keyboard.press('Escape');
    await keyboard.press('Escape');
    expect(await focused(page)).toBe(corner);
  },
);
