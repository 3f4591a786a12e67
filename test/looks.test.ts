/*
 * Drives the studio page in a browser to check how a change to a theme or lower third reaches
 * Preview, the live song and an output screen. `openLooks` prepares the church so that one song
 * stands in both Preview and Live, and the tests then work through the Themes tab as an operator
 * would. `bands` reads the result back from the show state, as a pair with Preview first and Live
 * second. Waiting for Preview or a status message comes before a check that Live stayed the same,
 * since that check alone would also pass too early.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { cleanTheme } from '../src/shared/library/cleanTheme.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { slowCall } from './slowCall.ts';

const AT_ONCE = { type: 'none', durationMs: 0 };
/** A lower third for songs, which comes without a movement. */
const BAND = { name: 'Band', def: { layout: { kind: 'lyrics', entrance: AT_ONCE, exit: AT_ONCE } } };

/** The themes of the sample church, with a song in Preview and on Live that is shown in the default one, or in a lower third. */
async function openLooks(inBand = false) {
  // The lower third is stored in either case, but never as the default. Only with `inBand` does
  // the setting for lyrics point to it, so the same song starts either in the default theme or in
  // the band.
  const studio = await openChurchStudio(({ themes, settings }) => {
    themes.put({ ...cleanTheme(BAND), id: 'band', isDefault: false });
    // The value is the id given to the theme one line above, and the two must stay equal.
    if (inBand) settings.set('templates.lyrics', 'band');
  });
  const { page } = studio;
  // Both places get the same song, so a difference between Preview and Live comes from the look
  // and not from the words.
  await page.evaluate(async () => {
    await orv.show.liveAt('gloire', 0);
    await orv.show.preview({ serviceItemId: 'gloire' });
  });
  await page.getByRole('tab', { name: 'Themes' }).click();
  // The name goes into the pattern as it is, so a name with characters that mean something in a
  // regular expression would need escaping. The pattern is open at its end, because the label may
  // go on after the word "theme".
  const card = (name: string) => page.getByRole('button', { name: new RegExp(`^Edit the ${name} theme`) });
  return { ...studio, keyboard: page.keyboard, card };
}

/** Where the lower third stands, from the top, in pixels of the slide. */
const bands = (page: Page) =>
  page.evaluate(async () => {
    // A slide without an overlay gives `undefined`, and so does a place with no song. A result of
    // `[770, undefined]` therefore means a lower third in Preview and a full slide on Live.
    const { preview, live } = await orv.getShow();
    return [preview, live].map((position) => {
      const slide = position?.item.slides[position.index]?.layers.slide;
      return slide?.kind === 'slide' ? slide.slide.overlay?.box.y : undefined;
    });
  });

test('a lower third is designed while it is live: Preview follows, the screen keeps its look until the new one is applied', async () => {
  const { page, keyboard, card, openOutput } = await openLooks(true);
  const screen = await openOutput(await page.evaluate(async () => (await orv.getState()).outputs[0]?.id ?? ''));
  const black = await screen.screenshot();
  // Waits until the output has drawn something other than its first picture. Without this,
  // `before` could be a picture from before the song appeared, and the later comparisons would
  // mean nothing.
  await expect.poll(async () => (await screen.screenshot()).equals(black)).toBe(false);
  const before = await screen.screenshot();

  await card('Band').press('Space');
  const designer = page.getByRole('dialog', { name: 'Design Band' });
  await designer.getByRole('button', { name: 'Lower third' }).click();
  const canvas = designer.getByRole('img', { name: /^Lower-third preview/ });
  // Moves by a share of the canvas height, upwards when negative, and leaves the mouse button
  // down. The caller decides how the drag ends: with Escape, or by letting go.
  const drag = async (byScreens: number) => {
    const { x, y, width, height } = (await canvas.boundingBox()) ?? { x: 0, y: 0, width: 0, height: 0 };
    // Between two of its fields.
    const [left, top] = [x + width * 0.5, y + height * 0.937];
    await page.mouse.move(left, top);
    await page.mouse.down();
    await page.mouse.move(left, top + byScreens * height, { steps: 4 });
  };
  const top = designer.getByRole('spinbutton', { name: 'Lower third Y' });

  // Escape in the middle of a drag puts the band back at 770. Letting go of the button afterwards
  // must not bring the dragged place back.
  await drag(-0.25);
  await keyboard.press('Escape');
  await page.mouse.up();
  await expect.poll(() => top.inputValue()).toBe('770');
  await drag(-0.5);
  await page.mouse.up();
  // Half of a slide that is 1080 high is 540, and 770 - 540 = 230. The precision of -1 accepts
  // anything less than 5 away, as mouse positions on a scaled canvas do not fall on exact slide
  // pixels.
  await expect.poll(async () => Number(await top.inputValue())).toBeCloseTo(230, -1);
  // Nothing is saved yet: Preview already follows the design.
  await expect.poll(async () => (await bands(page))[0]).toBeLessThan(240);
  // One undo takes back the whole drag, although the mouse moved in four steps. Undo is then
  // disabled, which shows that the drag given up with Escape left no step behind.
  await keyboard.press('Control+z');
  await expect.poll(() => top.inputValue()).toBe('770');
  expect(await designer.getByRole('button', { name: 'Undo' }).isDisabled()).toBe(true);
  // Brings the band back to about 230, so that the save below has a change to store.
  await keyboard.press('Control+y');

  await keyboard.press('Control+s');
  await page.getByRole('status').getByText('Band saved; Preview shows it').waitFor();
  // Saving reaches Preview only. Live still has its band at 770, and the picture on the output is
  // the same to the byte.
  const [inPreview, onLive] = await bands(page);
  expect([inPreview, onLive]).toEqual([Number(await top.inputValue()), 770]);
  expect((await screen.screenshot()).equals(before)).toBe(true);

  await designer.getByRole('button', { name: 'Apply to Live' }).click();
  await page.getByRole('status').getByText('Band saved and applied to Live').waitFor();
  await expect.poll(async () => (await screen.screenshot()).equals(before)).toBe(false);
  expect(await bands(page)).toEqual([inPreview, inPreview]);
});

test('a new lower third is stored once, keeps what is changed meanwhile, and leaves the live song as it is', async () => {
  const { page, desktop, keyboard } = await openLooks();
  // Holds back the answer to the save until `letGo` is called, so that the steps in between happen
  // while the first save is still on its way.
  const letGo = slowCall(desktop, 'themes.save');
  await page.getByRole('group', { name: 'New lower third:' }).getByRole('button', { name: 'Lyrics' }).click();
  const name = page.getByRole('textbox', { name: 'Template name' });
  await name.fill('Choir');
  await keyboard.press('Control+s');
  // A second save while the first is pending must not store a second theme. The list of names
  // further down would then hold two that start with "Choir".
  await keyboard.press('Control+s');
  await name.fill('Choir and band');
  letGo();
  await page.getByRole('status').getByText('Choir saved').waitFor();
  // The title takes the name that was saved, while the field keeps the longer one typed during the
  // save.
  await page.getByRole('dialog', { name: 'Design Choir' }).waitFor();
  expect(await name.inputValue()).toBe('Choir and band');
  // This save has to change the theme stored before, not add another, so only the later name
  // remains in the list.
  await keyboard.press('Control+s');
  await page.getByRole('status').getByText('Choir and band saved').waitFor();

  const names = await page.evaluate(async () => (await orv.getState()).themes.map((theme) => theme.name));
  expect(names.filter((saved) => saved.startsWith('Choir'))).toEqual(['Choir and band']);
  // From now on songs are shown in it, but for the one that is live.
  expect(await bands(page)).toEqual([770, undefined]);
  await page.getByRole('button', { name: 'Apply to Live' }).last().click();
  await expect.poll(() => bands(page)).toEqual([770, 770]);
});

test('a page that is loaded anew leaves no half designed look in Preview', async () => {
  const { page, card } = await openLooks(true);
  await card('Band').dblclick();
  await page.getByRole('button', { name: 'Lower third', exact: true }).click();
  await page.getByRole('spinbutton', { name: 'Lower third Y' }).fill('100');
  // Makes sure the unsaved design has reached Preview before the page is loaded again. Otherwise
  // the last check could pass without anything having been put back.
  await expect.poll(() => bands(page)).toEqual([100, 770]);
  await page.reload();
  await expect.poll(() => bands(page)).toEqual([770, 770]);
});

test('a theme with a photo that was placed becomes the default one, and the live song changes', async () => {
  const { page, keyboard, card } = await openLooks();
  const background = () => page.evaluate(async () => (await orv.getState()).layers.background);
  const before = await background();
  await page.getByRole('button', { name: 'New theme' }).click();
  const editor = page.getByRole('dialog', { name: 'New theme' });
  // A save without a name is refused with a message, and the editor stays open for the next steps.
  await editor.getByRole('textbox', { name: 'Theme name' }).fill('');
  await keyboard.press('Control+s');
  await page.getByText('The theme needs a name').first().waitFor();
  await editor.getByRole('textbox', { name: 'Theme name' }).fill('Morning');
  await editor.getByRole('button', { name: 'Image' }).click();
  await editor.getByRole('button', { name: 'Edit picture…' }).click();
  const placing = page.getByRole('dialog', { name: /^Edit picture: / });
  await placing.getByRole('button', { name: 'Original size' }).click();
  // It belongs to the picture alone: the theme is not saved by it.
  await keyboard.press('Control+s');
  await placing.waitFor({ state: 'detached' });
  await editor.getByRole('button', { name: 'Save theme' }).click();
  await editor.waitFor({ state: 'detached' });
  // A saved theme that is not the default one leaves the live background as it was.
  expect(await background()).toEqual(before);

  await page.getByRole('button', { name: 'Make Morning the default theme' }).click();
  // The crop of the whole picture comes from "Original size" in the picture dialog, so the placing
  // has gone through the editor and the stored theme to the live layer.
  await expect.poll(background).toMatchObject({ kind: 'image', transform: { crop: { w: 1, h: 1 } } });
  // Space goes to whatever has the focus, so the test waits until the focus is on the new card.
  await card('Morning').and(page.locator(':focus')).waitFor();
  // The key opens the theme; heard by the studio, it would send Preview live.
  await keyboard.press('Space');
  await page.getByRole('dialog', { name: 'Edit theme Morning' }).waitFor();
});

test('the arrow keys walk the themes as they stand: down is the one below', async () => {
  const { page } = await openChurchStudio(({ themes }) => {
    // Nine more themes make the list long enough to wrap into rows, without which there would be
    // no card below the first.
    for (let n = 0; n < 9; n++) themes.put({ ...cleanTheme({ name: `Theme ${n}` }), id: `theme-${n}`, isDefault: false });
  });
  await page.getByRole('tab', { name: 'Themes' }).click();
  // `focused` is looked up anew at each use, so after the arrow key it stands for the card that
  // was reached. The same x with a greater y means straight down, not merely the next card.
  const [first, focused] = [page.getByRole('button', { name: /, the default$/ }), page.locator(':focus')];
  await first.press('ArrowDown');
  const [above, below] = [await first.boundingBox(), await focused.boundingBox()];
  expect(below?.x).toBe(above?.x);
  expect(below?.y).toBeGreaterThan(above?.y ?? 0);
});
