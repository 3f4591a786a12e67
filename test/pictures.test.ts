/*
 * Places a picture with fields, keys and mouse, and checks where it ends up: on the output
 * screens, in the program's state or in the library. Two editors are used: one for what is in
 * Preview, whose changes are staged until they go live or are discarded, and a dialog reached from
 * the Media tab, which saves to the settings of the file. The frame carries its size and position
 * in its accessible name, so waiting for a name means waiting for a placement.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { openStudio } from './openStudio.ts';

const preview = (page: Page, serviceItemId: string) => page.evaluate((id) => orv.show.preview({ serviceItemId: id }), serviceItemId);
const frame = (page: Page) => page.getByRole('button', { name: /^dawn\.jpg: / });
/**
 * Exact, as "X" could otherwise also find fields that merely have an x in their names.
 */
const field = (page: Page, name: string) => page.getByRole('spinbutton', { name, exact: true });
const edit = (page: Page) => page.getByRole('button', { name: 'Edit picture', exact: true });

/** The studio with a picture of the sample church in Preview, where it is being placed. */
async function openPlacing() {
  const studio = await openChurchStudio();
  await preview(studio.page, 'picture');
  await edit(studio.page).click();
  await frame(studio.page).waitFor();
  return studio;
}

/** Drags by so many pixels of the screen, from the middle of something. */
async function drag(page: Page, name: string, dx: number, dy: number) {
  // Here `name` is a CSS selector, not an accessible name.
  const { x = 0, y = 0, width = 0, height = 0 } = (await page.locator(name).boundingBox()) ?? {};
  await page.mouse.move(x + width / 2, y + height / 2);
  // The button stays down, so that a caller can interrupt the drag; the caller has to release it.
  await page.mouse.down();
  await page.mouse.move(x + width / 2 + dx, y + height / 2 + dy, { steps: 3 });
}

/** Which corners and edges of a screen show a picture, in three rows from left to right: "#" for a picture, "." for black. */
async function seen(screen: Page): Promise<string> {
  const png = (await screen.screenshot()).toString('base64');
  return screen.evaluate(async (source) => {
    const picture = new Image();
    picture.src = `data:image/png;base64,${source}`;
    await picture.decode();
    const pen = new OffscreenCanvas(30, 30).getContext('2d');
    pen?.drawImage(picture, 0, 0, 30, 30);
    // Only red, green and blue count, since alpha is full in black too. Values up to 12 still pass
    // for black.
    const at = (x: number, y: number) =>
      pen
        ?.getImageData(x, y, 1, 1)
        .data.slice(0, 3)
        .some((part) => part > 12)
        ? '#'
        : '.';
    // The points are cells of a 30 by 30 copy. Column 14 ends exactly at the middle of the screen,
    // so a picture that fills just the right half leaves it black.
    return [4, 15, 25].map((y) => [2, 14, 27].map((x) => at(x, y)).join('')).join(' ');
  }, png);
}

test('a picture that was turned and cropped goes live, on one screen in a place of its own, and again after a restart', async () => {
  const { page, folder, desktop, openOutput, close } = await openPlacing();
  const second = await page.evaluate(async () => {
    await orv.outputs.create();
    const id = (await orv.getState()).outputs.at(-1)?.id ?? '';
    await orv.outputs.update(id, { name: 'Foyer', enabled: true, mode: 'window' });
    return id;
  });
  const first = await page.evaluate(async () => (await orv.getState()).outputs[0]?.id ?? '');
  const screens = [await openOutput(first), await openOutput(second)];
  await page.bringToFront();

  await page.getByRole('button', { name: 'Crop', exact: true }).click();
  await field(page, 'Left').fill('50');
  await page.getByRole('button', { name: 'Align left' }).click();
  await field(page, 'Turn').fill('90');
  // What was set before holds for all screens; from here on only Foyer changes, and it keeps the
  // crop.
  await page.getByRole('combobox', { name: 'Applies to' }).selectOption('Foyer');
  await field(page, 'Turn').fill('0');
  await page.getByRole('button', { name: 'Align right' }).click();
  await page.getByText('Foyer (its own placement)').waitFor({ state: 'attached' });
  await page.getByRole('button', { name: 'Go live Space' }).click();

  // Half of it, turned by a quarter, lies across the middle; that of the foyer stands at the right.
  const wanted = ['##. ##. ##.', '..# ..# ..#'];
  await expect.poll(() => Promise.all(screens.map(seen))).toEqual(wanted);
  await close();
  desktop.quit();

  // Only the folder is handed on, so the placements, the outputs and their ids must all come from
  // it.
  const again = await openStudio(folder);
  await preview(again.page, 'picture');
  await again.page.evaluate(() => orv.show.goLive());
  const reopened = [await again.openOutput(first), await again.openOutput(second)];
  await expect.poll(() => Promise.all(reopened.map(seen))).toEqual(wanted);
});

test('what was moved last goes live with the next key, and F2 makes the screens black meanwhile', async () => {
  const { page } = await openPlacing();
  await frame(page).focus();
  await page.keyboard.press('F2');
  await page.getByRole('button', { name: 'Black F2', pressed: true }).waitFor();
  await page.keyboard.press('F2');
  await page.keyboard.press('ArrowRight');
  await page.keyboard.press('Control+ArrowRight');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Shift+ArrowRight');
  await page.keyboard.press('Control+Z');
  await page.keyboard.press('Space');
  const shown = () => page.evaluate(async () => (await orv.getState()).layers.media);
  // The two steps to the right give x = 1 + 10 and the one down gives y = 1; Control+Z took back
  // just the step with Shift. Space follows without a wait, so the last change must count by then.
  await expect.poll(shown).toMatchObject({ name: 'dawn.jpg', transform: { x: 11, y: 1, w: 1920 } });
});

test('a picture keeps its place in Preview when its editor is opened again, and gets the old one back when the operator wants that', async () => {
  const { page } = await openPlacing();
  const staged = () => page.evaluate(async () => (await orv.getShow()).stagedPicture === true);
  await field(page, 'Width').fill('960');
  await expect.poll(staged).toBe(true);
  // A dialog that lies over it has the keys.
  await page.keyboard.press('Control+Shift+O');
  await page.getByRole('dialog', { name: 'Settings' }).waitFor();
  await page.keyboard.press('Control+Z');
  await page.keyboard.press('Escape');
  // Half the width brings half the height and keeps the middle: (1920 - 960) / 2 = 480 and (1080 -
  // 540) / 2 = 270. Had Control+Z reached the editor behind the dialog, the old size would be
  // back.
  await page.getByRole('button', { name: 'dawn.jpg: 960 by 540 at 480, 270' }).waitFor();
  // The editor is open since openPlacing, so this press closes it; the one after the two previews
  // opens it again.
  await edit(page).click();
  await preview(page, 'grace');
  await preview(page, 'picture');
  await edit(page).click();
  await page.getByRole('button', { name: 'dawn.jpg: 960 by 540 at 480, 270' }).waitFor();
  expect(await staged()).toBe(true);
  // The placement outlives the editor, but its undo steps do not.
  expect(await page.getByRole('button', { name: 'Undo', exact: true }).last().isEnabled()).toBe(false);

  await page.getByRole('button', { name: 'Discard changes' }).click();
  await page.getByRole('button', { name: 'dawn.jpg: 1920 by 1080 at 0, 0' }).waitFor();
  expect(await staged()).toBe(false);
});

/** Opens what the menu of the picture in the library offers. */
async function openFile(page: Page, entry: string) {
  await page.getByRole('tab', { name: 'Media' }).click();
  await page.getByRole('button', { name: 'dawn.jpg, image', exact: true }).click({ button: 'right' });
  await page.getByRole('menuitem', { name: entry }).click();
}

test('Escape puts back what is being dragged and closes nothing; a place that is saved stays with all else that is chosen', async () => {
  const { page } = await openChurchStudio();
  await openFile(page, 'Properties…');
  const details = page.getByRole('dialog', { name: 'dawn.jpg', exact: true });
  // This is not saved yet when the editor opens; the last check wants it stored together with the
  // new place.
  await details.getByText('Fill the screen').click();
  await details.getByRole('button', { name: 'Edit picture…' }).click();
  const dialog = page.getByRole('dialog', { name: 'Edit picture: dawn.jpg' });
  const save = dialog.getByRole('button', { name: 'Save' });
  const untouched = page.getByRole('button', { name: 'dawn.jpg: 1920 by 1080 at 0, 0' });
  await untouched.waitFor();

  await drag(page, '[data-handle="se"]', -100, -60);
  // The drag must have taken effect before Escape, or there would be nothing to put back.
  await untouched.waitFor({ state: 'detached' });
  await page.keyboard.press('Escape');
  await page.mouse.up();
  await untouched.waitFor();
  expect(await save.isEnabled()).toBe(false);
  await frame(page).focus();
  // With no drag under way, Escape must leave the dialog open as well: the field filled next is in
  // it.
  await page.keyboard.press('Escape');

  await field(page, 'X').fill('100');
  await page.keyboard.press('Control+S');
  await dialog.waitFor({ state: 'detached' });
  await details.getByRole('button', { name: 'Save' }).click();
  await details.waitFor({ state: 'detached' });
  const settings = () => page.evaluate(async () => (await orv.media.get(['dawn']))[0]?.settings);
  expect(await settings()).toMatchObject({ fit: 'cover', transform: { x: 100, w: 1920 } });
});

test('a place that could not be saved is not lost', async () => {
  const { page, desktop } = await openChurchStudio();
  await openFile(page, 'Edit picture…');
  const dialog = page.getByRole('dialog', { name: 'Edit picture: dawn.jpg' });
  await field(page, 'X').fill('100');
  // Set only once the dialog is open, so that the failure meets the saving and not the opening.
  desktop.onCall(IPC.call, () => {
    throw new Error('Another program holds the library');
  });
  await dialog.getByRole('button', { name: 'Save' }).click();
  await dialog.getByRole('alert').getByText('Another program holds the library').waitFor();
  expect(await field(page, 'X').inputValue()).toBe('100');
  // One step leads back to the stored place, which leaves nothing to save.
  await dialog.getByRole('button', { name: 'Undo' }).click();
  expect(await dialog.getByRole('button', { name: 'Save' }).isEnabled()).toBe(false);
});
