/*
 * Exercises the studio's shortcuts, search palette, output button, notifications and dialogs as an
 * operator would, in haste or without a mouse. Results are read from what is announced, from the
 * buttons' names, or from the state behind the page. Several tests stack dialogs and close them
 * with Escape one at a time, so the order of the key presses matters. Keys that are held down or
 * pressed twice are imitated too, because a switch that reacts to both presses ends where it
 * began.
 */
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { openStudio } from './openStudio.ts';
import { BOOTH } from './startProgram.ts';

test('a whole service is run from the keyboard alone', async () => {
  const { page } = await openChurchStudio();
  const { keyboard } = page;
  const press = async (...keys: string[]) => {
    for (const key of keys) await keyboard.press(key);
  };
  // Waits for the element to be attached, not visible, because text for a screen reader need not
  // be seen.
  const hears = (hasText: string | RegExp) => page.locator('[data-announcer="polite"]', { hasText }).waitFor({ state: 'attached' });
  // Ends when the wanted option is the selected one, so that an Enter from the caller takes that
  // option.
  const find = async (words: string, title: string) => {
    await press('Control+k');
    await keyboard.type(words);
    await page.getByRole('option', { name: title, selected: true }).waitFor();
  };

  await find('amazing', 'Songs: Amazing Grace');
  // Enter brings the song into the preview, and Space puts its first slide on air.
  await press('Enter', 'Space');
  await hears('Live: Amazing Grace, Verse 1 (1/2), 1 of 6. Amazing grace, how sweet the sound');
  // Both keys go one slide forward: from 1 to 2, then to 3, the first half of verse 2.
  await press('ArrowRight', 'PageDown');
  await hears('Live: Amazing Grace, Verse 2 (1/2), 3 of 6. ’Twas grace that taught my heart to fear');
  await press('F2');
  await hears('Black on');
  // F1 is a switch: the first press turns the logo on, the second turns it off.
  await press('F1', 'F1');
  await hears('Logo off');

  await find('acts 8:30-39', 'Scripture: Acts 8:30–39');
  await press('Shift+Enter');
  await page.getByRole('status').getByText('Acts 8:30–39 added to the service').waitFor();
  // Both conditions have to hold for the same button: its short name, and a title that tells what
  // would be undone.
  await page.getByRole('button', { name: 'Undo' }).and(page.getByTitle('Undo add Acts 8:30–39 (Ctrl+Z)')).waitFor();
  await press('Control+z');
  await page.getByRole('button', { name: 'Redo' }).and(page.getByTitle('Redo add Acts 8:30–39 (Ctrl+Y)')).waitFor();

  // The title bar comes before the workspace; keys of the show work on its buttons as well.
  await press('F6', 'Tab', 'ArrowLeft');
  // The show stood at 3 of 6, so ArrowLeft went to the show although a button of the title bar had
  // the focus.
  await hears(/2 of 6/);
  await press('Control+Alt+1');
  await page.getByRole('button', { name: 'Main projector: off air. Click to put it on air.' }).waitFor();

  await press('?');
  const list = page.getByRole('dialog', { name: 'Keyboard shortcuts' });
  await list.getByRole('row', { name: 'F3 Clear the screen' }).waitFor();
  // It scrolls between its title and its button, and takes neither along.
  expect(await list.evaluate((dialog) => dialog.scrollHeight - dialog.clientHeight)).toBe(0);
  // Pressed while the list is open: F3 still reaches the show and clears it.
  await press('Space', 'b', 'F3');
  await hears('Nothing live');
  await press('Escape');
  await list.waitFor({ state: 'detached' });

  // A hand that rests on an arrow key gets no further than the end of the song.
  await find('amazing', 'Songs: Amazing Grace');
  await press('Enter', 'Space');
  await hears(/1 of 6/);
  for (let times = 0; times < 9; times++) {
    // Pressing down again without a release counts as a key that repeats. Slide 1 goes to 2 in the
    // first round and to 6 in the fifth, and the last four rounds stay there.
    await keyboard.down('ArrowRight');
    await hears(`${Math.min(times + 2, 6)} of 6`);
  }
  await keyboard.up('ArrowRight');

  // However long Enter is held on a button, it is pressed once.
  await page.getByRole('button', { name: 'Black' }).focus();
  // An even number of repeats: if each one worked the switch, black would be off again at the end.
  for (let times = 0; times < 4; times++) await keyboard.down('Enter');
  await keyboard.up('Enter');
  expect(await page.evaluate(async () => (await orv.getState()).layers.logo?.kind)).toBe('color');
});

test('what is typed last is what Enter shows, however fast', async () => {
  const { page } = await openChurchStudio();

  await page.keyboard.press('Control+k');
  await page.keyboard.type('john 3');
  await page.getByRole('option', { name: 'Scripture: John 3:1–36' }).waitFor();
  // Typed without a wait after it, so Enter comes while the results for the whole chapter may
  // still be listed. The verse has to win.
  await page.keyboard.type(':16');
  await page.keyboard.press('Enter');
  await expect.poll(() => page.evaluate(async () => (await orv.getShow()).preview?.item.title)).toBe('John 3:16');
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('an output whose screen is unplugged gets six seconds, and then offers what can be done', async () => {
  const { page, desktop } = await openStudio();
  const output = (words: string) => page.getByRole('button', { name: `Main projector: ${words}` });
  await output('on air.').waitFor();
  await page.clock.install();
  // From here the page's timers stand still, and the six seconds pass only as far as runFor lets
  // them.
  await page.clock.pauseAt(Date.now() + 60_000);
  await page.evaluate(() => orv.outputs.update('main', { displayId: 2 }));
  // The output was just given display 2, and now the booth's screen is the only one left.
  desktop.setDisplays([BOOTH]);

  await output('going on air…').waitFor();
  // Five seconds are still within the six, and the two more below make seven, which is past them.
  await page.clock.runFor(5000);
  // A press changes nothing meanwhile.
  await output('going on air…').click({ force: true });
  await page.clock.runFor(2000);
  await output('waiting for Projector to be plugged in. Click for choices.').click();
  await page.getByRole('menuitem', { name: 'Turn it off' }).click();
  await output('off air.').waitFor();
});

test('a version that could not be given back can be tried again, also over the palette and a dialog', async () => {
  const { page, desktop } = await openStudio();
  await page.getByRole('main').waitFor();
  // Read before the handler below is replaced, because that one refuses every call except the list
  // of notifications.
  const state = await page.evaluate(() => orv.getState());
  const kept = { id: 'hymn', kind: 'conflict', title: 'Maria changed the hymn', body: '', at: new Date().toISOString(), read: false };
  desktop.onCall(IPC.call, (_page, method) => {
    if (method === 'cloud.notifications') return [{ ...kept, local: true, restorable: true }];
    throw new Error('That item is locked');
  });
  // Sends the real state back with one number changed, so the rest of the page keeps working. From
  // 150 the badge shows 99+.
  desktop.studio.page.send(IPC.state, { ...state, cloud: { ...state.cloud, unread: 150 } });

  await page.getByRole('button', { name: 'Notifications, 150 unread' }).getByText('99+').waitFor();
  // Three layers are opened on top of each other: the shortcuts, the palette and the
  // notifications. Each Escape below takes away just the uppermost.
  await page.keyboard.press('?');
  await page.keyboard.press('Control+K');
  await page.keyboard.press('Control+Shift+B');
  const restore = page.getByRole('dialog', { name: 'Notifications' }).getByRole('button', { name: 'Restore mine' });
  await restore.click();
  await page.getByRole('alert').getByText('That item is locked').waitFor();
  await restore.press('Escape');
  await restore.waitFor({ state: 'detached' });
  await page.keyboard.press('Escape');
  await page.getByRole('dialog', { name: 'Search everything' }).waitFor({ state: 'detached' });
  const list = page.getByRole('region', { name: 'All shortcuts' });
  // With both layers gone, the keyboard is back in the list that lay at the bottom.
  expect(await list.evaluate((region) => region === document.activeElement)).toBe(true);
});

test('the notifications leave what lies below them as it was, and make way for whatever opens', async () => {
  const { page } = await openStudio();
  const { keyboard } = page;
  const dialog = (name: string) => page.getByRole('dialog', { name });
  const gear = page.getByRole('button', { name: 'Settings' });
  await gear.click();
  await keyboard.press('Control+Shift+B');
  await dialog('Notifications').waitFor();
  await keyboard.press('Escape');
  await dialog('Notifications').waitFor({ state: 'detached' });
  // Nothing behind the dialog can be pressed.
  expect(await dialog('Settings').evaluate((settings) => settings.matches(':modal'))).toBe(true);

  await keyboard.press('Control+Shift+B');
  await dialog('Notifications').waitFor();
  await keyboard.press('Control+K');
  // Typed right after the shortcut, so no letter may be lost while the notifications give way to
  // the search.
  await keyboard.type('grace');
  expect(await page.getByRole('combobox', { name: 'Search everything' }).inputValue()).toBe('grace');
  expect(await dialog('Notifications').count()).toBe(0);
  // The first Escape closes the search, the second Settings, and the focus returns to the button
  // that opened it.
  await keyboard.press('Escape');
  await keyboard.press('Escape');
  await dialog('Settings').waitFor({ state: 'detached' });
  await expect.poll(() => gear.evaluate((button) => button === document.activeElement)).toBe(true);
});

test('who clicks twice, as many people do, gets what one click gives', async () => {
  const { page } = await openChurchStudio();
  const clickTwice = (name: string) => page.getByRole('button', { name, exact: true }).dblclick({ delay: 100 });
  // Two clicks that both counted would switch black on and off again, and the layer would be empty
  // below.
  await clickTwice('Black F2');
  await clickTwice('Message');
  await page.getByRole('dialog', { name: 'Show a message' }).waitFor();
  await page.keyboard.press('Escape');
  await page.getByRole('tab', { name: 'Channels' }).click();
  await clickTwice('New channel');

  const { layers, channels } = await page.evaluate(() => orv.getState());
  expect(layers.logo).toMatchObject({ kind: 'color' });
  expect(channels.map(({ name }) => name)).toEqual(['Channel 1']);

  await page.getByRole('tab', { name: 'Lower thirds' }).click();
  await page.getByRole('button', { name: 'New lower third' }).click();
  const name = page.getByRole('textbox', { name: 'First line (name or title)' });
  await expect.poll(() => name.evaluate((field) => field === document.activeElement)).toBe(true);
  // The second press of a double click, at the spot where the pointer still rests from New lower
  // third. The new field must keep the focus, or Kim would be typed elsewhere.
  await page.mouse.down({ clickCount: 2 });
  await page.mouse.up({ clickCount: 2 });
  await page.keyboard.type('Kim');
  await page.getByRole('button', { name: 'Kim', exact: true }).waitFor();
});
