/*
 * Works the library beside the service as an operator does: songs, media and presentations are
 * searched, brought in, previewed, sent live, edited and deleted. Each test opens its own studio,
 * some with a church that already has songs and a service, some empty. The actions go through the
 * visible lists, menus and keys, while the results are mostly read from the program's own state,
 * through `preview`, `live` and `service`. Where the program would open a file dialog, the test
 * puts the answer into `desktop.answers.paths` beforehand.
 */
import { copyFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { makeFilm } from './makeFilm.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { openStudio } from './openStudio.ts';

/**
 * Resolved from the place of this module, so the tests find their files whatever folder they are
 * started in.
 */
const fixture = (name: string) => fileURLToPath(new URL(`fixtures/${name}`, import.meta.url));

/**
 * The name of a row begins with the title and a comma, and goes on with more. The anchor and the
 * comma keep a title from matching a longer one. The title becomes part of a pattern unescaped, so
 * it must not hold characters that mean something there.
 */
const song = (page: Page, title: string) =>
  page.getByRole('list', { name: 'Songs' }).getByRole('button', { name: new RegExp(`^${title},`) });
/**
 * Null when nothing is previewed, so that an empty preview can be compared like a title.
 */
const preview = (page: Page) => page.evaluate(async () => (await orv.getShow()).preview?.item.title ?? null);
const live = (page: Page) => page.evaluate(async () => (await orv.getShow()).live?.item.title ?? null);
/**
 * The titles in their order, with section headings such as "Sermon" among them; an empty list when
 * no service is open.
 */
const service = (page: Page) => page.evaluate(async () => (await orv.getState()).service?.items.map(({ title }) => title) ?? []);
const says = (page: Page, text: string | RegExp) => page.getByRole('status').getByText(text).waitFor();

test('a song is found by its words, previewed by a click, sent live by two', async () => {
  const { page } = await openChurchStudio();
  const search = page.getByRole('textbox', { name: 'Search songs' });

  await search.fill('perdido');
  await page.getByText('No songs match.').waitFor();
  // Two words of which the second is unfinished: the search must match beginnings of words, not
  // only whole ones.
  await search.fill('lost bli');
  await song(page, 'Amazing Grace').waitFor();
  expect(await song(page, 'Santo, santo, santo').count()).toBe(0);
  // The keyboard is still in the search field; the arrow leads from there into the results.
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await expect.poll(() => preview(page)).toBe('Amazing Grace');
  await search.fill('');
  await song(page, 'Santo, santo, santo').click();
  await expect.poll(() => preview(page)).toBe('Santo, santo, santo');
  // Two previews by now, and still nothing live: neither Enter in the list nor a single click may
  // reach the screens.
  expect(await live(page)).toBeNull();

  await search.fill('');
  await song(page, 'Castelo forte').dblclick();
  await expect.poll(() => live(page)).toBe('Castelo forte');

  await song(page, 'Amazing Grace').click();
  await search.click();
  // In the search field Space would be a character of the search. Escape gives the keys back to
  // the show without losing the preview, and then Space sends it live.
  await page.keyboard.press('Escape');
  await expect.poll(() => preview(page)).toBe('Amazing Grace');
  await page.keyboard.press('Space');
  await expect.poll(() => live(page)).toBe('Amazing Grace');
});

test('chosen songs go into the service together and are taken out together', async () => {
  const { page } = await openChurchStudio();
  const { keyboard } = page;
  const before = await service(page);

  await song(page, 'Amazing Grace').focus();
  // Amazing Grace and Castelo forte are chosen, then the arrow goes on to Santo, santo, santo,
  // which is not. Control+Enter on a row outside the choice adds that row alone and leaves the two
  // chosen.
  for (const key of ['Control+Space', 'ArrowDown', 'Control+Space', 'ArrowDown', 'Control+Enter']) await keyboard.press(key);
  await says(page, 'Santo, santo, santo added to the service');
  await page.getByText('2 selected').waitFor();
  // One row up is Castelo forte, which belongs to the choice, so the same keys now add both songs,
  // in the order of the list.
  await keyboard.press('ArrowUp');
  await keyboard.press('Control+Enter');
  await says(page, '2 items added to the service');
  expect(await service(page)).toEqual([...before, 'Santo, santo, santo', 'Amazing Grace', 'Castelo forte']);

  // The two songs were added in one step and go in one step; the song added before them stays.
  await keyboard.press('Control+z');
  await expect.poll(() => service(page)).toEqual([...before, 'Santo, santo, santo']);
  await keyboard.press('Escape');
  await page.getByText('2 selected').waitFor({ state: 'detached' });
});

test('what is added goes to the end of the section that was chosen for it; a song can be dragged anywhere', async () => {
  const { page } = await openChurchStudio();
  const before = await service(page);
  // "Sermon" is the heading that follows the Welcome section, so its index is where the end of
  // that section lies.
  const sermon = before.indexOf('Sermon');
  const row = (name: string) => page.getByRole('list', { name: 'Service items' }).getByRole('button', { name, exact: true });

  await row('Section: Welcome').click({ button: 'right' });
  await page.getByRole('menuitem', { name: 'Add items here…' }).click();
  for (const title of ['Castelo forte', 'Santo, santo, santo']) {
    await song(page, title).press('Control+Enter');
    await says(page, `${title} added to the service`);
  }
  // The second song must stand after the first, not before it. `toSpliced` returns a copy, so
  // `before` still has its old length for the count below.
  expect(await service(page)).toEqual(before.toSpliced(sermon, 0, 'Castelo forte', 'Santo, santo, santo'));
  await page.getByRole('button', { name: 'Add at the end of the service again' }).click();
  await song(page, 'Castelo forte').press('Control+Enter');
  // Two songs in the section and one at the end.
  await expect.poll(() => service(page)).toHaveLength(before.length + 3);

  await song(page, 'Amazing Grace').hover();
  await page.mouse.down();
  // Three pixels below the upper edge of the row: the song is dropped above the heading and
  // becomes the first item of all.
  await row('Section: Welcome').hover({ position: { x: 20, y: 3 } });
  await page.mouse.up();
  await expect.poll(async () => (await service(page))[0]).toBe('Amazing Grace');
});

test('a title has its whole row until the mouse comes; the name of a file is cut in its middle', async () => {
  const { page, folder } = await openChurchStudio();
  const row = song(page, 'Amazing Grace').locator('..');
  // The pixels between the end of the title and the right edge of its row.
  const free = () =>
    row.evaluate(
      (element) => element.getBoundingClientRect().right - (element.querySelector('.title')?.getBoundingClientRect().right ?? 0),
    );
  // So little is left that no room can be kept for buttons that are not yet seen.
  expect(await free()).toBeLessThan(12);
  await row.hover();
  // A trial makes all the checks of a click, such as that nothing covers the button, but does not
  // press it, so no editor opens.
  await page.getByRole('button', { name: 'Edit Amazing Grace' }).click({ trial: true });

  const path = join(folder, 'The second film of the water project in Kisumu (2).jpg');
  copyFileSync(fixture('lake.jpg'), path);
  await page.getByRole('tab', { name: 'Media' }).click();
  await page.evaluate((file) => orv.media.import([file]), path);
  const end = page.getByRole('list', { name: 'Media' }).getByText('(2).jpg');
  // Text that is cut off is wider than its box. With no difference the last part, with the number
  // and the ending, is seen whole.
  expect(await end.evaluate((element) => element.scrollWidth - element.clientWidth)).toBe(0);
});

test('song files come in, and what could not be read is told', async () => {
  const { page, desktop, folder } = await openChurchStudio();
  const file = (name: string, text: string) => {
    writeFileSync(join(folder, name), text);
    return join(folder, name);
  };
  const fount = file('fount.txt', 'Come, Thou fount of every blessing\nTune my heart to sing Thy grace');
  const rest = file('rest.cho', '{title: Rest}\n[G]Come unto Me');
  const import_ = page.getByRole('button', { name: 'Import…' });

  // The answer must be waiting before the button is pressed; each list pushed here answers one
  // file dialog.
  desktop.answers.paths.push([fount]);
  await import_.click();
  await says(page, '1 song imported');
  await song(page, 'fount').waitFor();

  desktop.answers.paths.push([rest, file('picture.xml', '<svg/>')]);
  // The operator begins to write a song meanwhile: the report waits until he has done.
  await page.evaluate(() => {
    // Both buttons are pressed within one call in the page, so the import cannot finish between
    // the two clicks.
    const buttons = [...document.querySelectorAll('button')];
    for (const name of ['Import…', 'New']) buttons.find(({ textContent }) => textContent === name)?.click();
  });
  // The song is in the list already while the editor is open; only the report is held back until
  // Cancel.
  await song(page, 'Rest').waitFor();
  await page.getByRole('dialog', { name: 'New song' }).getByRole('button', { name: 'Cancel' }).click();
  const report = page.getByRole('dialog', { name: 'Songs imported' });
  await report.getByRole('listitem').getByText('Rest', { exact: true }).waitFor();
  await report.getByText('picture.xml: not a song file Orvella can read').waitFor();
  await page.keyboard.press('Enter');
  await report.waitFor({ state: 'detached' });

  await song(page, 'Rest').hover();
  await page.getByRole('button', { name: 'Delete Rest' }).click();
  await page.getByRole('alertdialog', { name: 'Delete "Rest"? You can undo this.' }).getByRole('button', { name: 'Yes' }).click();
  await song(page, 'Rest').waitFor({ state: 'detached' });
  // The next arrow key moves on in the list, not on the screens.
  await expect.poll(() => song(page, 'Santo, santo, santo').evaluate((row) => row === document.activeElement)).toBe(true);
});

test('a film or picture that this computer cannot decode is named when it comes in, marked, and never goes live', async () => {
  const { page, desktop, folder } = await openChurchStudio();
  const file = (name: string) => join(folder, name);
  // Both films last one second, hence the 0:01 in their names below. The first has sound as well.
  makeFilm(file('phone.mov'), 'color=red:s=320x180:d=1[out0];sine=d=1[out1]');
  makeFilm(file('sky.webm'), 'color=blue:s=320x180:d=1');
  writeFileSync(file('torn.png'), 'not a picture');
  // The exact name holds the file's name, its kind, its length if it has one, and the mark, so a
  // missing or needless mark fails the test.
  const tile = (name: string) => page.getByRole('list', { name: 'Media', exact: true }).getByRole('button', { name, exact: true });

  await page.getByRole('tab', { name: 'Media' }).click();
  desktop.answers.paths.push(['phone.mov', 'torn.png', 'sky.webm'].map(file));
  await page.getByRole('button', { name: 'Add files…' }).click();
  await page.getByRole('alert').getByText('This computer cannot show 2 of the files: phone.mov, torn.png.').waitFor();
  await tile('sky.webm, video, 0:01').waitFor();
  await tile('torn.png, image, this computer cannot show it').waitFor();

  const phone = tile('phone.mov, video, 0:01, this computer cannot show it');
  // Such a film may still be put into the service, where its item carries the same warning.
  await phone.press('Control+Enter');
  await page.getByRole('list', { name: 'Service items' }).getByText('This computer cannot show it').waitFor();
  const before = await live(page);
  await phone.dblclick();
  // The refusal is awaited first. Compared earlier, the live item could be unchanged merely
  // because nothing had happened yet.
  await page.getByRole('alert').getByText('This computer cannot show phone.mov').waitFor();
  expect(await live(page)).toBe(before);
});

test('a song made of pasted lyrics is found, sung in a service and edited; undo takes each step back', async () => {
  const { page } = await openChurchStudio();
  const { keyboard } = page;
  const editor = page.getByRole('dialog');
  const field = (name: string) => editor.getByRole('textbox', { name, exact: true });
  const slide = (name: string) => editor.getByRole('option', { name });

  await page.getByRole('button', { name: 'New', exact: true }).click();
  await editor.getByRole('button', { name: 'Paste lyrics…' }).click();
  // The first verse has no heading, and the last "Chorus" has no words, so it repeats the one
  // above. That makes three sections but four places in the song: verse, chorus, verse 2, chorus.
  await field('Pasted lyrics').fill(
    'Fast falls the eventide\nThe darkness deepens\n\nChorus\nAbide with me\n\nVerse 2\nSwift to its close\n\nChorus',
  );
  await editor.getByRole('button', { name: 'Split into sections' }).click();
  await says(page, 'Split into 3 sections');
  await slide('Chorus, 4 of 4: Abide with me').waitFor();
  // The button has gone, and the dialog still hears keys.
  expect(await editor.evaluate((dialog) => dialog.contains(document.activeElement))).toBe(true);

  // The title was found as well. A section that gets another name keeps its places in the song.
  await field('Section 2 label').fill('Refrain');
  await field('Refrain lyrics').press('Alt+ArrowDown');
  await slide('Refrain, 4 of 4: Abide with me').waitFor();
  expect(await field('Refrain lyrics').evaluate((lyrics) => lyrics === document.activeElement)).toBe(true);
  // Only the digits are kept: when the song is opened again below, the field shows 2456.
  await field('CCLI song number').fill('CCLI 2-456');
  await field('Verse 2 lyrics').fill('');
  await keyboard.press('Control+s');
  // Nobody typed this title: it is the first line of the pasted words.
  await says(page, 'Fast falls the eventide saved');

  await song(page, 'Fast falls the eventide').press('Control+Enter');
  await expect.poll(async () => (await service(page)).at(-1)).toBe('Fast falls the eventide');
  await page.getByRole('button', { name: 'Edit Fast falls the eventide' }).click();
  expect(await field('CCLI song number').inputValue()).toBe('2456');
  // A song without a title is refused and the editor stays open, so the title can be filled in and
  // saved again.
  await field('Title').fill('');
  await editor.getByRole('button', { name: 'Save song' }).click();
  await editor.getByRole('alert').getByText('The song needs a title').waitFor();
  await field('Title').fill('Eventide');
  await editor.getByRole('button', { name: 'Save song' }).click();
  // The item in the service follows the song and takes its new title, though only the song was
  // edited.
  await expect.poll(async () => (await service(page)).at(-1)).toBe('Eventide');

  // The first undo brings the old title back. The next two take back the adding to the service and
  // the making of the song, after which it is gone from the list.
  await keyboard.press('Control+z');
  await song(page, 'Fast falls the eventide').waitFor();
  await keyboard.press('Control+z');
  await keyboard.press('Control+z');
  await song(page, 'Fast falls the eventide').waitFor({ state: 'detached' });
});

test('a picture and a film are brought in, measured and shown; the film gets another name and leaves the library', async () => {
  const { page, desktop } = await openStudio();
  const files = page.getByRole('list', { name: 'Media' });
  const file = (name: string) => files.getByRole('button', { name, exact: true });
  const choose = async (name: string, entry: string) => {
    await file(name).click({ button: 'right' });
    await page.getByRole('menuitem', { name: entry }).click();
  };
  await page.getByRole('tab', { name: 'Media' }).click();
  await page.getByText('No media yet. Add files, or drop them here.').waitFor();

  desktop.answers.paths.push([fixture('lake.jpg'), fixture('redThenBlue.webm')]);
  await page.getByRole('button', { name: 'Add files…' }).click();
  await says(page, '2 files added to the library');
  await file('redThenBlue.webm, video, 0:06').click();
  await expect.poll(() => preview(page)).toBe('redThenBlue.webm');
  // With the film filtered out one picture is left, which `evaluate` below needs, as it refuses a
  // locator that matches several. The width is polled because it is 0 until the picture has
  // loaded.
  await page.getByRole('radio', { name: 'Images' }).click();
  await file('redThenBlue.webm, video, 0:06').waitFor({ state: 'detached' });
  await expect.poll(() => files.locator('img').evaluate((picture: HTMLImageElement) => picture.naturalWidth)).toBe(480);
  // The arrow moves on to the next filter, under which the film can be chosen again.
  await page.getByRole('radio', { name: 'Images' }).press('ArrowRight');

  await choose('redThenBlue.webm, video, 0:06', 'Rename…');
  // Only the name is typed over; the ending .webm stays, as the next line shows.
  await page.keyboard.type('Baptism');
  await page.keyboard.press('Enter');
  await choose('Baptism.webm, video, 0:06', 'Properties…');
  const details = page.getByRole('dialog', { name: 'Baptism.webm' });
  await details.getByText(/^Video · 2 KB · 32×18 · 0:06$/).waitFor();
  await details.getByRole('spinbutton', { name: 'Out point seconds' }).fill('2.5');
  await details.getByRole('radio', { name: 'Play once' }).click();
  await details.getByRole('button', { name: 'Save' }).click();
  await says(page, 'Baptism.webm saved');
  // Found by the new name in small letters. The 2.5 seconds typed into the dialog are stored as
  // 2500 milliseconds.
  const [film] = await page.evaluate(() => orv.media.list('baptism'));
  expect(film?.settings).toMatchObject({ playMode: 'once', outMs: 2500 });

  await choose('Baptism.webm, video, 0:06', 'Delete from library…');
  await page.getByRole('dialog').getByText('No service uses it.').waitFor();
  await page.getByRole('dialog').getByRole('button', { name: 'Delete' }).click();
  await says(page, '1 file deleted from the library');
  await page.keyboard.press('Control+z');
  await file('Baptism.webm, video, 0:06').waitFor();
});

test('a PowerPoint file that is dropped on the presentations goes live by two clicks; undo takes it away', async () => {
  const { page, desktop } = await openStudio();
  await page.getByRole('tab', { name: 'Presentations' }).click();
  desktop.answers.paths.push([fixture('lent.pptx')]);
  await page.getByText('No presentations yet. Create one, or drop .pptx files here.').evaluate((target) => {
    // A drag cannot be made with the mouse from outside the page, so its events are built here.
    // The file in them holds just a word; the path to the real presentation is the answer pushed
    // above.
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File(['slides'], 'lent.pptx'));
    for (const type of ['dragover', 'drop']) target.dispatchEvent(new DragEvent(type, { dataTransfer, bubbles: true, cancelable: true }));
  });
  await says(page, '1 presentation imported');

  const deck = page.getByRole('list', { name: 'Presentations' }).getByRole('button', { name: /^Stations of Lent/ });
  await deck.dblclick();
  await expect.poll(() => live(page)).toBe('Stations of Lent');
  await page.keyboard.press('Control+z');
  await deck.waitFor({ state: 'detached' });
});

test('a file that is older than a thousand others is found, looked at and deleted', async () => {
  const { page } = await openChurchStudio(({ media }) => {
    const lake = media.row('lake');
    if (!lake) throw new Error('The church has no lake');
    // A thousand copies of the row, each with its own id, path and file name, so that lake.jpg
    // remains the one file with its name.
    for (let n = 0; n < 1000; n++) media.insert({ ...lake, id: `${n}`, path: `${lake.path}${n}`, file_name: `${n}.jpg` });
  });

  await page.getByRole('tab', { name: 'Media' }).click();
  await page.getByRole('textbox', { name: 'Search media' }).fill('lake');
  const file = page.getByRole('button', { name: 'lake.jpg, image', exact: true });
  // Deleting comes last, since the properties need the file to be there.
  for (const [entry, button] of [
    ['Properties…', 'Save'],
    ['Delete from library…', 'Delete'],
  ] as const) {
    await file.click({ button: 'right' });
    await page.getByRole('menuitem', { name: entry }).click();
    await page.getByRole('dialog').getByRole('button', { name: button }).click();
  }
  await file.waitFor({ state: 'detached' });
});

test('files that nothing shows are found and deleted, and what a service shows stays', async () => {
  const { page } = await openChurchStudio();
  await page.evaluate((paths) => orv.media.import(paths), [fixture('lake.jpg'), fixture('bell.ogg')]);
  // The sound is taken out of the library again right after it came in, so that it is there to be
  // cleaned up along with the picture.
  await page.evaluate(async () => orv.media.remove((await orv.media.list('bell'))[0]?.id ?? ''));

  await page.getByRole('button', { name: 'Settings' }).click();
  await page.getByRole('button', { name: 'Library', exact: true }).click();
  await page.getByRole('button', { name: 'Clean up unlinked media…' }).click();
  const dialog = page.getByRole('dialog', { name: 'Clean up unlinked media' });
  await dialog.getByText('5 KB recoverable from 1 file').waitFor();
  // One box is ticked here, yet two files are removed below: the other one was already selected
  // when the dialog opened.
  await dialog.getByRole('checkbox', { name: 'lake.jpg' }).check();
  await dialog.getByRole('button', { name: 'Delete selected' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  await says(page, /^Removed 2 files/);
  // Both lists of the dialog are empty now, and each says so.
  await expect.poll(() => dialog.getByText('None.').count()).toBe(2);
  // Escape closes the upper dialog alone; the settings beneath it are still open.
  await page.keyboard.press('Escape');
  await page.getByRole('dialog', { name: 'Settings' }).getByRole('button', { name: 'Clean up unlinked media…' }).waitFor();
});
