/*
 * Goes through a volunteer's first service in one long test: a song, a passage, a picture and a
 * film are added, put in order, shown on the second display and found again after a restart. The
 * steps build on each other, so their order matters. The list in the studio proves the planning,
 * and pictures taken of the display prove the showing.
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { chooseFiles } from '../chooseFiles.ts';
import { openBooth } from '../openBooth.ts';
import { exitByMenu } from '../shellControls.ts';

const fixture = (name: string) => fileURLToPath(new URL(`../fixtures/${name}`, import.meta.url));

/**
 * Three headed parts with blank lines between them, which become the 3 slides awaited below.
 */
const LYRICS = `Verse 1
Come, Thou fount of every blessing
Tune my heart to sing Thy grace

Chorus
Streams of mercy, never ceasing
Call for songs of loudest praise

Verse 2
Here I raise my Ebenezer
Hither by Thy help I’m come
`;

const RED = '#ff0000';
/** Of the lake's hills. */
const HILLS = '#304850';

test('a volunteer makes a service, runs it on the second display, and finds it again after a restart', async () => {
  const booth = await openBooth({ displays: 2 });
  const { studio } = booth;
  const { keyboard } = studio;
  const screen = await booth.displays.watch(1);
  // Whole names are compared when a string is given. A regular expression ignores `exact`, so it
  // fits where more text follows the title.
  const button = (name: string | RegExp) => studio.getByRole('button', { name, exact: true });

  await button('New').click();
  await keyboard.type('Come, Thou Fount');
  await button('Paste lyrics…').click();
  // Puts the text in at once, as pasting does, without a key press for each letter or line break.
  await keyboard.insertText(LYRICS);
  await button('Split into sections').click();
  await studio.getByText('3 slides').waitFor();
  await button('Save song').click();
  await button(/^Come, Thou Fount/).press('Control+Enter');

  await studio.getByRole('tab', { name: 'Scripture' }).click();
  await studio.getByRole('textbox', { name: 'Search scripture' }).click();
  await keyboard.type('ps 23 1-3');
  await keyboard.press('Enter');
  await button('Add').click();

  await studio.getByRole('tab', { name: 'Media' }).click();
  await chooseFiles(studio, () => button('Add files…').click(), [fixture('lake.jpg'), fixture('redThenBlue.webm')]);
  for (const name of [/^lake/, /^redThenBlue/]) await button(name).press('Control+Enter');
  await expect.poll(() => service(studio)).toEqual(['Come, Thou Fount', 'Psalm 23:1–3', 'lake.jpg', 'redThenBlue.webm']);
  // The film moves up past the picture, then the picture is deleted. One undo brings back the
  // picture alone, in fourth place, and leaves the move as it is.
  await row(studio, 'redThenBlue.webm').press('Alt+ArrowUp');
  await row(studio, 'lake.jpg').press('Delete');
  await expect.poll(() => service(studio)).toEqual(['Come, Thou Fount', 'Psalm 23:1–3', 'redThenBlue.webm']);
  await keyboard.press('Control+z');
  const planned = ['Come, Thou Fount', 'Psalm 23:1–3', 'redThenBlue.webm', 'lake.jpg'];
  await expect.poll(() => service(studio)).toEqual(planned);
  // All the planning so far has put nothing on the display.
  await screen.shown('#000000');

  await row(studio, 'Come, Thou Fount').click();
  await keyboard.press('Space');
  await screen.showsSome('#ffffff');
  // Kept as the measure for the rest of the test: the display must match it byte for byte on the
  // way back, and once more after the restart.
  const verse = await screen.still();
  await keyboard.press('ArrowRight');
  await expect.poll(async () => (await screen.still()).equals(verse)).toBe(false);
  await keyboard.press('ArrowLeft');
  await expect.poll(async () => (await screen.still()).equals(verse)).toBe(true);

  // The arrows went from slide to slide; Space goes on to the next item. Three presses lead from
  // the song to the psalm, the film and the picture, although the song has slides left.
  await keyboard.press('Space');
  await expect.poll(async () => (await screen.still()).equals(verse)).toBe(false);
  await keyboard.press('Space');
  await screen.shown(RED);
  await keyboard.press('Space');
  await screen.showsSome(HILLS);
  await keyboard.press('F3');
  await screen.shown('#000000');

  await exitByMenu(studio);
  // The first program has to be gone before the next start, which would otherwise find it running
  // and give up.
  await booth.ended;
  booth.start();
  const again = await booth.joinStudio();
  await expect.poll(() => service(again)).toEqual(planned);
  // The service is kept over a restart, but what was live is not shown again by itself.
  await screen.shown('#000000');
  await row(again, 'Come, Thou Fount').dblclick();
  await expect.poll(async () => (await screen.still()).equals(verse)).toBe(true);
});

/**
 * The buttons are named by number and title, as in '3. lake.jpg', and the number changes when
 * items move. The title goes into the pattern unescaped, so one with brackets or a question mark
 * would need escaping.
 */
const row = (studio: Page, title: string) =>
  studio.getByRole('list', { name: 'Service items' }).getByRole('button', { name: new RegExp(`^\\d+\\. ${title}`) });

/** The titles as they stand in the list. */
const service = (studio: Page) =>
  studio
    .getByRole('list', { name: 'Service items' })
    .getByRole('button', { name: /^\d+\. / })
    .locator('.title')
    .allTextContents();
