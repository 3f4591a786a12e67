/*
 * Tries the controls by real key presses and mouse moves: lists, dialogs, menus, grids, dragging,
 * sliders and the words for screen readers. Each test opens a page of its own with `openControls`.
 * What happened is read mostly from the name of the focused element, and otherwise from data
 * attributes, the announcer's text or the place of a box. A key goes to whatever the step before
 * left focused, so the order of presses in a test is part of what it checks, and a line put
 * between them can change the meaning of those after it.
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { expect, test, vi } from 'vitest';
import { openControls } from './openControls.ts';

const film = fileURLToPath(new URL('./fixtures/redThenBlue.webm', import.meta.url));

/** The name of what has the keyboard. */
const focused = (page: Page) =>
  page.evaluate(() => document.activeElement?.getAttribute('aria-label') ?? document.activeElement?.textContent?.slice(0, 40));
const song = (page: Page, n: number) => page.locator(`[data-song="Song ${n}"] [data-roving]`);
/**
 * A row tells by its state that it is chosen, apart from the focus, which can stand on another
 * row.
 */
const chosen = (page: Page) => page.locator('[data-song][data-state="chosen"]');
/**
 * An open dialog holds a polite region of its own besides the page's, hence the last one.
 */
const said = (page: Page) => page.locator('[data-announcer="polite"]').last().textContent();

test('a thousand songs are one stop of the Tab key; rows are walked, chosen and moved by keys', async () => {
  const page = await openControls();
  const { keyboard } = page;
  await song(page, 1).focus();
  // From 1 to 11, 12 and 1000. The second ArrowDown stays at the end instead of going round to the
  // first song, so a page of ten rows back gives 990.
  for (const key of ['PageDown', 'ArrowDown', 'End', 'ArrowDown', 'PageUp']) await keyboard.press(key);
  expect(await focused(page)).toBe('Song 990');
  expect(await song(page, 990).isVisible()).toBe(true);
  await keyboard.press('Tab');
  expect(await focused(page)).toBe('Actions for Song 990');
  await keyboard.press('Tab');
  expect(await page.getByRole('list', { name: 'Songs' }).locator(':focus').count()).toBe(0);
  // Back over the row's actions to the same row: the list remembers where its one stop was.
  await keyboard.press('Shift+Tab');
  await keyboard.press('Shift+Tab');
  expect(await focused(page)).toBe('Song 990');

  // Control+Space chooses 990. The arrows then move the focus to 988 without choosing, and
  // Shift+Space chooses the range between the two, three songs.
  await keyboard.press('Control+Space');
  await keyboard.press('ArrowUp');
  await keyboard.press('ArrowUp');
  await keyboard.press('Shift+Space');
  expect(await chosen(page).count()).toBe(3);
  await keyboard.press('Alt+ArrowUp');
  expect(await focused(page)).toBe('Song 988');
  // The three move up as one block, so 988, the first of them, is now in place 987. The words may
  // come later than the move, so they are waited for.
  await vi.waitFor(async () => expect(await said(page)).toBe('Song 988 moved to 987 of 1,000'));
});

test('a dialog in a dialog: keys reach only the upper one, and the focus goes back the way it came', async () => {
  const page = await openControls();
  const { keyboard } = page;
  const dialog = page.getByRole('dialog', { name: 'Be Thou My Vision' });
  await page.getByRole('button', { name: 'Open song' }).focus();
  await keyboard.press('Enter');
  expect(await dialog.getByRole('textbox', { name: 'Title' }).evaluate((field) => field === document.activeElement)).toBe(true);
  // The title has the focus although it is not the first stop. Back from it come Close and then,
  // round the end, Save; Tab goes round again the other way.
  await keyboard.press('Shift+Tab');
  await keyboard.press('Shift+Tab');
  expect(await focused(page)).toBe('Save');
  await keyboard.press('Tab');
  expect(await focused(page)).toBe('Close');

  await dialog.getByRole('button', { name: 'Themes…' }).focus();
  await keyboard.press('Enter');
  // The Tab key goes round within the upper dialog and does not walk on into the lower one.
  for (let presses = 0; presses < 4; presses++) await keyboard.press('Tab');
  expect(await dialog.getByRole('textbox', { name: 'Name' }).evaluate((field) => field === document.activeElement)).toBe(true);
  // A key that is held down.
  await keyboard.down('Escape');
  // A second press without a release counts as a repeat. It must not go on to close the lower
  // dialog as well, whose button has the focus by then.
  await keyboard.down('Escape');
  await keyboard.up('Escape');
  expect(await focused(page)).toBe('Themes…');

  await dialog.getByRole('button', { name: 'More' }).focus();
  await keyboard.press('ArrowDown');
  expect(await focused(page)).toBe('Duplicate');
  // Escape closes one layer at a time: first the menu, whose button gets the focus back, then the
  // dialog.
  await keyboard.press('Escape');
  expect(await focused(page)).toBe('More');
  await keyboard.press('Escape');
  expect(await focused(page)).toBe('Open song');
});

test('a question is answered No by Enter and by Escape, and asks again', async () => {
  const page = await openControls();
  const { keyboard } = page;
  await page.getByRole('button', { name: 'Open song' }).click();
  const remove = page.getByRole('dialog').getByRole('button', { name: 'Delete' });
  // Enter presses No, which has the focus, and Escape leaves the question. After both the song's
  // dialog is still open, and the second round shows that the question is asked anew.
  for (const key of ['Enter', 'Escape']) {
    await remove.click();
    expect(await focused(page)).toBe('No');
    await keyboard.press(key);
    expect(await focused(page)).toBe('Delete');
  }
  await remove.click();
  await page.getByRole('alertdialog', { name: 'Delete “Abide with Me”?' }).getByRole('button', { name: 'Yes' }).click();
  // The role "dialog" does not take in "alertdialog", so this waits for the song's own dialog,
  // which Yes closes too.
  await page.getByRole('dialog').waitFor({ state: 'detached' });
});

test('a press beside a dialog closes it and nothing else', async () => {
  const page = await openControls();
  await page.getByRole('button', { name: 'Open busy' }).click();
  const announce = await page.getByRole('button', { name: 'Announce' }).boundingBox();
  // This dialog does not give way to Escape, yet it does to a press beside it.
  for (let presses = 0; presses < 3; presses++) await page.keyboard.press('Escape');
  expect(await page.getByRole('dialog', { name: 'Restoring' }).isVisible()).toBe(true);
  await page.mouse.click((announce?.x ?? 0) + 5, (announce?.y ?? 0) + 5);
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  expect(await focused(page)).toBe('Open busy');
  // The press fell on the place of Announce. Had the button got it, the announcer would have
  // words.
  expect(await said(page)).toBe('');
});

test('who closes a dialog by a double click presses nothing that lay under it', async () => {
  const page = await openControls();
  const below = page.getByRole('button', { name: 'Announce' });
  await page.getByRole('button', { name: 'Open song' }).click();
  // Announce is stretched over the whole window, so that a press which gets past the dialog is
  // sure to land on it. It writes the events it receives into its own text.
  await below.evaluate((button) => {
    button.setAttribute('style', 'position: fixed; inset: 0; z-index: 9; height: auto');
    for (const press of ['mousedown', 'click', 'dblclick']) button.addEventListener(press, () => button.append(` ${press}`));
  });
  await page.getByRole('dialog').getByRole('button', { name: 'Close' }).dblclick();
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  await below.click();
  // The single click left its two events, and nothing stands before them from the double click,
  // whose second half came when the dialog was closing. It also shows that presses get through
  // again afterwards.
  expect(await below.textContent()).toBe('Announce mousedown click');
});

test('a dialog that a double click opens stays open', async () => {
  const page = await openControls();
  // The second click falls when the dialog is already open and could be taken for a press beside
  // it, which would close it.
  await page.getByRole('button', { name: 'Open busy' }).dblclick();
  expect(await page.getByRole('dialog', { name: 'Restoring' }).isVisible()).toBe(true);
});

test('menus in the four corners of the window are whole, and so are the menus within them', async () => {
  const page = await openControls();
  const { keyboard } = page;
  // The bounds are those of a window of 1100 by 700 with 8 pixels kept free on each side. A menu
  // that is not there counts as 0 by 0 at the corner, and so fails.
  const isWhole = async () => {
    const { x = 0, y = 0, width = 0, height = 0 } = (await page.getByRole('menu').boundingBox()) ?? {};
    return x >= 8 && y >= 8 && x + width <= 1092 && y + height <= 692;
  };
  const opener = page.getByRole('button', { name: 'Menu', exact: true });
  for (const corner of ['top: 0; left: 0', 'top: 0; right: 0', 'bottom: 0; left: 0', 'bottom: 0; right: 0']) {
    // The style is replaced as a whole, so nothing of the corner before is left.
    await opener.evaluate((button, place) => button.setAttribute('style', `position: fixed; ${place}`), corner);
    await opener.focus();
    await keyboard.press('Space');
    expect(await isWhole(), corner).toBe(true);
    // Up from the first row goes round to the last.
    await keyboard.press('ArrowUp');
    expect(await focused(page)).toMatch(/^Remove/);
    await keyboard.press('ArrowUp');
    // Disabled: it says why, and Enter does nothing.
    expect(await page.locator('.tooltip').textContent()).toMatch(/^Being edited by Maria/);
    await keyboard.press('Enter');
    // The menu is still open after Enter on the disabled row, or these two keys would not lead
    // into the inner menu.
    await keyboard.press('ArrowUp');
    await keyboard.press('ArrowRight');
    expect(await focused(page)).toBe('Back');
    expect(await isWhole(), corner).toBe(true);
    // One Escape for the inner menu and one for the outer.
    await keyboard.press('Escape');
    await keyboard.press('Escape');
    expect(await focused(page)).toBe('Menu');
  }
});

test('a row of a menu that cannot be chosen says why to the mouse as well', async () => {
  const page = await openControls();
  await page.getByRole('button', { name: 'Menu', exact: true }).click();
  await page.getByRole('menuitem', { name: 'Rename' }).hover();
  await page.locator('.tooltip', { hasText: 'Being edited by Maria' }).waitFor();
});

test('a key that is held down opens a menu, and chooses nothing in it', async () => {
  const page = await openControls();
  await page.getByRole('button', { name: 'Menu', exact: true }).focus();
  // The first round opens the menu and puts the focus on its first row. The other three are
  // repeats of the same press, and would choose that row if they counted.
  for (let times = 0; times < 4; times++) {
    await page.keyboard.down('Enter');
    expect(await focused(page)).toBe('Send to Live');
  }
  await page.keyboard.up('Enter');
  // After the release a fresh press does choose, which closes the menu and gives the focus back.
  await page.keyboard.press('Enter');
  expect(await focused(page)).toBe('Menu');
});

test('the menu of a row opens by keys right after it has been scrolled to, and goes when the list is scrolled', async () => {
  const page = await openControls();
  await song(page, 1).focus();
  // End scrolls the list, and the menu is asked for at once. It must outlive the scrolling that
  // End itself has caused.
  for (const key of ['End', 'Shift+F10', 'ArrowDown']) await page.keyboard.press(key);
  expect(await focused(page)).toBe('Properties…');
  await song(page, 996).hover();
  // The pointer is over the list, and the wheel turns upwards because the list already stands at
  // its end.
  await page.mouse.wheel(0, -200);
  await page.getByRole('menu').waitFor({ state: 'detached' });
});

test('chosen rows are dragged together to what is seen under the pointer, and the drop is no click', async () => {
  const page = await openControls();
  await song(page, 2).click();
  await song(page, 4).click({ modifiers: ['Shift'] });
  const place = (name: string) => page.getByRole('region', { name, exact: true });
  // Scrolling moves the boxes on the page, so it comes before they are measured.
  await place('Kitchen').scrollIntoViewIfNeeded();
  const preview = await place('Preview').boundingBox();
  const row = await song(page, 3).boundingBox();

  /** Where other places are scrolled out of sight. */
  async function dragToPreview() {
    await song(page, 3).hover();
    await page.mouse.down();
    await page.mouse.move((preview?.x ?? 0) + 20, (preview?.y ?? 0) + 40, { steps: 4 });
  }
  await dragToPreview();
  // The row under the pointer gives the name, and the other two chosen rows are counted.
  expect(await page.locator('[data-drag-ghost]').textContent()).toBe('Song 3+2');
  await page.mouse.up();
  // One entry in the list means that no other place took the drop, not even one scrolled out of
  // sight whose box lies there.
  expect(await page.getByText('dropped').allTextContents()).toEqual([expect.stringMatching('^Preview 3 dropped')]);

  await dragToPreview();
  // This drag ends on the row where it began, where a browser can report a click after the
  // release. The choice must still be three rows.
  await page.mouse.move((row?.x ?? 0) + 20, (row?.y ?? 0) + 5);
  await page.mouse.up();
  expect(await chosen(page).count()).toBe(3);
});

test('arrow keys follow the rows of a grid, however wide it is', async () => {
  const page = await openControls();
  // The comma keeps "Verse 1" from fitting "Verse 10" as well.
  const slide = (n: number) => page.getByRole('listbox', { name: 'Slides' }).getByRole('option', { name: `Verse ${n},` });
  const left = async (n: number) => (await slide(n).boundingBox())?.x;
  // At 1100 the slide below the second is the tenth, so there are eight in a row; at 1600 it is
  // the seventh, so there are five.
  for (const [width, below] of [
    [1100, 10],
    [1600, 7],
  ] as const) {
    await page.setViewportSize({ width, height: 700 });
    await slide(2).focus();
    await page.keyboard.press('ArrowDown');
    expect(await focused(page)).toMatch(`Verse ${below},`);
    // The same left edge proves that both stand in one column.
    expect(await left(below)).toBe(await left(2));
  }
});

test('the same announcement twice is read twice', async () => {
  const page = await openControls();
  await page.evaluate(() => {
    const region = document.querySelector('[data-announcer="polite"]');
    const heard: string[] = [];
    Object.assign(window, { heard });
    // Emptying the region is a change too, so changes that leave no text are not counted. Words
    // that are the same as before count if they are put in anew.
    if (region) new MutationObserver(() => region.textContent && heard.push(region.textContent)).observe(region, { childList: true });
  });
  for (const times of [1, 2]) {
    await page.getByRole('button', { name: 'Announce' }).click();
    await page.waitForFunction((count) => Reflect.get(window, 'heard').length === count, times);
  }
});

test('the last announcement is read again when a dialog opens and when it closes, however old it is', async () => {
  const page = await openControls();
  await page.clock.install();
  await page.getByRole('button', { name: 'Announce' }).click();
  // Takes a region that holds some text, so the empty ones do not get in the way. Below it is also
  // looked for inside the dialog.
  const words = page.locator('[data-announcer="polite"]', { hasText: /./ });
  const text = await words.textContent();
  // Ten minutes, which would run out any timer of less that clears the words.
  await page.clock.fastForward('10:00');
  await page.getByRole('button', { name: 'Open theme' }).click();
  expect(await page.getByRole('dialog').locator(words).textContent()).toBe(text);
  await page.keyboard.press('Escape');
  await page.getByRole('dialog').waitFor({ state: 'detached' });
  expect(await words.textContent()).toBe(text);
});

test('a film tells its length once it is known, and one that cannot be read tells none', async () => {
  const page = await openControls();
  const asked: string[] = [];
  // Addresses with "short" get the film from the disk, and the others fail as if they could not be
  // reached. Both kinds are noted.
  await page.route('**/media/lib/**', (route) => {
    const url = route.request().url();
    asked.push(url);
    return url.includes('short') ? route.fulfill({ path: film, contentType: 'video/webm' }) : route.abort();
  });
  await page.getByRole('button', { name: 'Film short' }).click();
  await page.getByText(/^short: \d/).waitFor();
  await page.getByRole('button', { name: 'Film lost' }).click();
  await expect.poll(() => asked.at(-1)).toContain('lost');
  await page.getByText('lost: length not known').waitFor();
  const before = asked.length;
  await page.getByRole('button', { name: 'Film short' }).click();
  await page.getByText(/^short: \d/).waitFor();
  // The length of the first film is known by now, so asking again sends no further request.
  expect(asked).toHaveLength(before);
});

test('a box that reaches out of the slide is resized by handles at its edge, and goes back by Escape', async () => {
  const page = await openControls();
  // The button's name is the box's left, top, width and height, so this finds it at its first size
  // and at no other.
  const box = page.getByRole('button', { name: '480 270 2400 540' });
  await box.scrollIntoViewIfNeeded();
  const handle = await page.locator('[data-handle="e"]').boundingBox();
  if (!handle) throw new Error('There is no handle');
  const [x, y] = [handle.x + 5, handle.y + 5];

  // One pixel is ten of the slide.
  await page.mouse.move(x, y);
  await page.mouse.down();
  // 48 pixels to the left are 480 of the slide: 2400 becomes 1920. The 30 upwards change nothing,
  // because this handle moves the right edge alone.
  await page.mouse.move(x - 48, y - 30);
  await page.getByRole('button', { name: '480 270 1920 540' }).waitFor();
  await page.keyboard.press('Escape');
  await box.waitFor();
  // The mouse button is still down after Escape, but the drag is over, and moving on must not take
  // it up again.
  await page.mouse.move(x - 60, y);
  await page.mouse.up();
  expect(await box.isVisible()).toBe(true);

  await page.mouse.move(x, y);
  await page.mouse.down();
  await page.mouse.move(x - 144, y);
  // The system takes the pointer away, as when a window comes in front.
  const canvas = page.locator('div:has(> [data-crop] > [data-handle])');
  await canvas.evaluate((element) => element.releasePointerCapture(1));
  // The 144 pixels made the width 960. Once the pointer is taken away the drag ends there, so
  // going back to the start does not widen the box again.
  await page.mouse.move(x, y);
  await page.mouse.up();
  expect(await page.getByRole('button', { name: '480 270 960 540' }).isVisible()).toBe(true);
});

test('however far a slider is moved, it is one step back', async () => {
  const page = await openControls();
  const slider = page.getByRole('slider', { name: 'Largest size' });
  await slider.scrollIntoViewIfNeeded();
  const { x = 0, y = 0, width = 0 } = (await slider.boundingBox()) ?? {};
  // Two drags from the middle, with five moves in each. A drag counts as one step, so the sum is 2
  // and not 10.
  for (const to of [0.2, 0.9]) {
    await page.mouse.move(x + width / 2, y + 12);
    await page.mouse.down();
    await page.mouse.move(x + width * to, y + 12, { steps: 5 });
    await page.mouse.up();
  }
  await page.getByText('steps back: 2').waitFor();
});
