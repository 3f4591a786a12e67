/*
 * Works the service list in a studio page: previewing, moving, grouping, editing and removing its
 * rows. `openService` fills a new service through the program's own interface, and the tests then
 * act by mouse, keys and menus. What they expect is read from two sides: `titles` and `show` ask
 * the program, while `row`, `hears` and `focused` look at the page. Where other people matter, a
 * test answers the page's calls itself or sends it a changed state, so locks, campuses and roles
 * need no second studio.
 */
import { fileURLToPath } from 'node:url';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import type { ItemDraft } from '../src/shared/library/serviceItems.ts';
import { openStudio } from './openStudio.ts';

const BASE = { themeId: null, advanceEverySec: null };
const heading = (title: string): ItemDraft => ({ ...BASE, type: 'header', title });
/**
 * The text may not be blank, since the program refuses an announcement without one.
 */
const notice = (title: string): ItemDraft => ({ ...BASE, type: 'announcement', title, text: `${title}\n\nMore` });

/** Five sections of eleven notices each: "Part 1", "1.1" to "1.11", "Part 2"… */
const SIXTY = [1, 2, 3, 4, 5].flatMap((part) => [
  heading(`Part ${part}`),
  ...Array.from({ length: 11 }, (_, place) => notice(`${part}.${place + 1}`)),
]);

/**
 * `addItems` names no service, so the new one has to be created first. The drafts go in as an
 * argument because the function runs in the page.
 */
async function openService(drafts: ItemDraft[]) {
  const { page, desktop } = await openStudio();
  await page.getByRole('main').waitFor();
  await page.evaluate(async (items) => {
    await orv.services.create('Sunday');
    await orv.services.addItems(items);
  }, drafts);
  return {
    page,
    desktop,
    // A row is named like "3. 1.1, Announcement…" or "Section: Part 2…". The comma or end after
    // the title keeps 1.1 from also finding 1.11. The title is read as a pattern, so a caller can
    // go on with `.*in Preview`.
    row: (title: string) =>
      page.getByRole('list', { name: 'Service items' }).getByRole('button', { name: new RegExp(`^(Section: |\\d+\\. )${title}(,|$)`) }),
    // The order as the program keeps it, not as the page draws it, so a move counts once the
    // program has made it.
    titles: () => page.evaluate(async () => (await orv.getState()).service?.items.map(({ title }) => title) ?? []),
    show: () =>
      page.evaluate(async () => {
        const { preview, live } = await orv.getShow();
        return [preview?.item.title, live?.item.title];
      }),
    hears: (words: string) => page.locator('[data-announcer="polite"]', { hasText: words }).waitFor({ state: 'attached' }),
    focused: () => page.evaluate(() => document.activeElement?.getAttribute('aria-label')),
  };
}

/** As a hand does it: to the upper half of the other row. */
async function drag(page: Page, from: ReturnType<Page['locator']>, to: ReturnType<Page['locator']>, givenUp = false): Promise<void> {
  // The box is measured after the press, in case the list shifts by then. Two pixels below the top
  // edge is well within the upper half, so the row lands before the other one. Moving in steps
  // gives the page several move events, as a hand would, and Escape has to come before the release
  // to give the drag up.
  await from.hover();
  await page.mouse.down();
  const { x = 0, y = 0 } = (await to.boundingBox()) ?? {};
  await page.mouse.move(x + 30, y + 2, { steps: 5 });
  if (givenUp) await page.keyboard.press('Escape');
  await page.mouse.up();
}

test('a service of sixty rows: a click previews, a double click goes live, sections fold around what is on air', async () => {
  const { page, row, show, hears, focused } = await openService(SIXTY);

  // Beside the title, where a row is pressed just as often.
  await page
    .getByRole('listitem')
    .filter({ hasText: '2.3Announcement' })
    .click({ position: { x: 8, y: 8 } });
  await expect.poll(show).toEqual(['2.3', undefined]);
  expect(await focused()).toContain('. 2.3,');
  await row('2.3, Announcement.*in Preview').waitFor();
  await row('2.3').dblclick();
  // Preview has gone on to what comes next.
  await expect.poll(show).toEqual(['2.4', '2.3']);

  // 2.3 is live and 2.4 is in Preview, so these two rows stay when their section folds.
  await page.getByRole('button', { name: 'Collapse Part 2' }).click();
  await hears('Part 2 collapsed');
  // The counts after this are read once, so the fold has to be finished first.
  await row('2.5').waitFor({ state: 'detached' });
  expect([await row('2.3').count(), await row('2.4').count()]).toEqual([1, 1]);
  await page.getByText('11 items').waitFor();

  // Arrow keys go through the rows that are seen, and never step the show.
  await row('Part 2').focus();
  // From Part 2, Down passes 2.3 and 2.4, all that is left of the folded section, and reaches Part
  // 3. The last two keys leave that one folded.
  for (const key of ['ArrowDown', 'ArrowDown', 'ArrowDown', 'ArrowRight', 'ArrowLeft']) await page.keyboard.press(key);
  await expect.poll(focused).toBe('Section: Part 3, collapsed');
  // Enter on a heading previews the first item of its section, even a folded one, and leaves Live
  // alone.
  await page.keyboard.press('Enter');
  await expect.poll(show).toEqual(['3.1', '2.3']);
  await hears('Part 3 in Preview');

  await page.getByRole('button', { name: 'Collapse all sections' }).click();
  // Five headings, and the two rows that stay: 2.3, which is live, and 3.1 in Preview.
  await expect.poll(() => page.getByRole('list', { name: 'Service items' }).getByRole('listitem').count()).toBe(7);
  await page.getByRole('button', { name: 'Expand all sections' }).click();
  await row('5.11').waitFor();
});

test('rows go where they are dropped, and one step at a time by keys; undo brings them back', async () => {
  // Gives a, b, Word, c, d, e: `concat` takes single drafts and lists alike.
  const { page, row, titles, hears, focused } = await openService([...'ab'].map(notice).concat(heading('Word'), [...'cde'].map(notice)));

  const givenUp = true;
  // Had this drag counted, d would stand before a in the order checked below.
  await drag(page, row('d'), row('a'), givenUp);
  await drag(page, row('e'), row('b'));
  await expect.poll(titles).toEqual(['a', 'e', 'b', 'Word', 'c', 'd']);
  // Chosen rows close up where they land.
  await row('a').press('Control+Space');
  await row('c').press('Control+Space');
  // Both chosen rows go along, though only c is held: a leaves the top and lands right before c,
  // above d.
  await drag(page, row('c'), row('d'));
  await expect.poll(titles).toEqual(['e', 'b', 'Word', 'a', 'c', 'd']);
  // One undo takes back the move of both rows.
  await page.keyboard.press('Control+z');
  await expect.poll(titles).toEqual(['a', 'e', 'b', 'Word', 'c', 'd']);
  // Ends the choice, so that the keys after it move b alone.
  await page.getByRole('button', { name: '2 selected' }).click();

  await row('b').focus();
  // Pressed faster than the program answers.
  for (let presses = 0; presses < 3; presses++) await page.keyboard.press('Alt+ArrowDown');
  // Three presses carry b past Word, c and d, one row each. A press lost or counted from an old
  // order would leave it higher up.
  await expect.poll(titles).toEqual(['a', 'e', 'Word', 'c', 'd', 'b']);
  expect(await focused()).toContain('. b,');
  await page.keyboard.press('Alt+ArrowDown');
  await hears('b is already last');

  await page.keyboard.press('Delete');
  await hears('b removed from the service');
  // The keyboard stays in the list.
  await expect.poll(focused).toContain('. d,');
  await row('d').press('Shift+F10');
  await page.getByRole('menuitem', { name: 'Properties…' }).click();
  await page.getByRole('button', { name: 'Remove from service' }).click();
  // Each time the last row goes, the focus moves to the one before it: from b to d, then from d to
  // c. Without that it would fall out of the list, and the next key would reach no row.
  await expect.poll(focused).toContain('. c,');
});

test('what goes into Preview or Live comes into sight, but not while a row is being moved', async () => {
  const { page, row } = await openService(SIXTY);
  // Goes through the program because a click by Playwright would itself scroll the row into sight,
  // and so hide what is tested.
  const preview = (title: string) =>
    page.evaluate(async (wanted) => {
      const found = (await orv.getState()).service?.items.find((view) => view.title === wanted);
      await orv.show.preview({ serviceItemId: found?.item.id ?? '' });
    }, title);
  // Asks what lies on top at the middle of the row. Outside the window that is null, and under
  // something else it is another element, so both count as out of sight.
  const isInSight = (title: string) =>
    row(title).evaluate((element) => {
      const { x, y, width, height } = element.getBoundingClientRect();
      return element.contains(document.elementFromPoint(x + width / 2, y + height / 2));
    });

  await preview('4.11');
  await expect.poll(() => isInSight('4.11')).toBe(true);
  // 4.11 ends its section, so going live puts 5.1 into Preview, and the list has to show both rows
  // with the heading between them.
  await page.evaluate(() => orv.show.goLive());
  // The next one stands in the next section.
  await row('5.1, Announcement.*in Preview').waitFor();
  expect([await isInSight('4.11'), await isInSight('5.1')]).toEqual([true, true]);

  await row('4.11').hover();
  // The button stays down until the end: the list must not scroll under a row that is held.
  await page.mouse.down();
  await page.mouse.move(100, 400, { steps: 5 });
  await preview('1.1');
  // The page has to know of the new preview first. Otherwise the row would be out of sight merely
  // because nothing had happened yet.
  await row('1.1, Announcement.*in Preview').waitFor();
  expect(await isInSight('1.1')).toBe(false);
});

test('while somebody else moves rows, none move here, and everybody sees why', async () => {
  const { page, desktop, row, titles } = await openService([...'abc'].map(notice));
  const state = await page.evaluate(() => orv.getState());
  const holder = { name: 'Maria', device: 'Booth 2' };
  const moved: unknown[] = [];
  // Takes the place of the program for these calls: the lock is refused, and any other call is
  // noted as an attempt to change something.
  desktop.onCall(IPC.call, (_page, method) => {
    if (method === 'cloud.lock') return { ok: false, holder };
    moved.push(method);
  });

  await drag(page, row('c'), row('a'));
  const refusal = page.getByRole('alert').getByText('Being edited by Maria (Booth 2), so the order can’t change yet.');
  await refusal.waitFor();
  // The first alert has to go, or the wait after the key press would be met by it.
  await page.getByRole('button', { name: 'Dismiss' }).click();
  await row('a').press('Alt+ArrowDown');
  await refusal.waitFor();
  // Neither the drag nor the key got further than asking for the lock.
  expect(moved).toEqual([]);
  expect(await titles()).toEqual(['a', 'b', 'c']);

  // Here the lock is known before anybody tries, so the page has to say so by itself. It expires
  // far in the future and so still holds whenever the test runs.
  const locks = [{ kind: 'service', id: state.service?.id, holder, expiresAt: '2099-01-01T00:00:00Z' }];
  desktop.studio.page.send(IPC.state, { ...state, cloud: { ...state.cloud, locks } });
  await page.getByText('Being edited by Maria (Booth 2): reordering').waitFor();
  // `and` asks for one element that meets both: the button is disabled and its own title gives the
  // reason.
  await page
    .getByRole('button', { name: 'Add a section heading', disabled: true })
    .and(page.getByTitle('Being edited by Maria (Booth 2): the order is locked until they finish.'))
    .waitFor();
});

test('menus bring rows to other sections, and take a section away with its rows after a question', async () => {
  const { page, row, titles, hears } = await openService(
    [...'ab'].map(notice).concat(heading('Word'), notice('c'), heading('Response'), notice('d')),
  );
  // The entries are pressed in turn, so a later one may stand in the submenu that the one before
  // it opened.
  const choose = async (title: string, ...entries: string[]) => {
    await row(title).click({ button: 'right' });
    for (const name of entries) await page.getByRole('menuitem', { name }).click();
  };

  // Puts a at the end of Response: b, Word, c, Response, d, a.
  await choose('a', 'Move to section', 'Response');
  await hears('move 1 item');
  // The heading takes c along past b. That leaves b below it, which is why the section then has 2
  // items.
  await choose('Word', 'Move up');
  await expect.poll(titles).toEqual(['Word', 'c', 'b', 'Response', 'd', 'a']);
  await choose('Word', 'Delete section', 'Delete the section and its 2 items…');
  await page.getByRole('alertdialog', { name: 'Take the section Word and its 2 items out' }).getByRole('button', { name: 'Yes' }).click();
  await expect.poll(titles).toEqual(['Response', 'd', 'a']);
  await page.keyboard.press('Control+z');

  // What is added next goes to the end of Word, after b and before Response, though the service
  // itself ends further down.
  await choose('Word', 'Add items here…');
  await page.getByRole('status').getByText('Adding to Word').waitFor();
  await page.keyboard.press('Control+k');
  await page.keyboard.type('john 3:16');
  // The result has to be the selected one before the keys are pressed, as they act on what is
  // selected.
  await page.getByRole('option', { name: 'Scripture: John 3:16', selected: true }).waitFor();
  await page.keyboard.press('Shift+Enter');
  await expect.poll(titles).toEqual(['Word', 'c', 'b', 'John 3:16', 'Response', 'd', 'a']);
});

test('files from the desktop land where they are dropped, but for those that are no media', async () => {
  const { page, desktop, row, titles } = await openService([...'ab'].map(notice));
  const fixture = (name: string) => fileURLToPath(new URL(`fixtures/${name}`, import.meta.url));
  // Two paths are given for the drop: a picture and the source of this test, which is no media.
  // One file is added, and the other must not stop it.
  desktop.answers.paths.push([fixture('lake.jpg'), fileURLToPath(import.meta.url)]);
  // The upper left corner of b, so the file lands before it.
  const { x = 0, y = 0 } = (await row('b').boundingBox()) ?? {};

  await row('b').evaluate(
    (target, at) => {
      // A `DataTransfer` has to be made in the page. Both events share it, and `dragover` comes
      // first, as in a real drop.
      const dataTransfer = new DataTransfer();
      dataTransfer.items.add(new File(['lake'], 'lake.jpg'));
      for (const type of ['dragover', 'drop']) {
        target.dispatchEvent(new DragEvent(type, { dataTransfer, bubbles: true, cancelable: true, clientX: at.x, clientY: at.y }));
      }
    },
    { x, y },
  );
  await page.getByRole('status').getByText('1 file added to the library and the service').waitFor();
  expect(await titles()).toEqual(['a', 'lake.jpg', 'b']);
});

test('a section is named as soon as it is there; a plan with lengths tells when each row begins', async () => {
  const { page, row, titles } = await openService([notice('Lunch')]);
  await page.getByRole('button', { name: 'Add a section heading' }).click();
  // The field must have the focus by itself, since the typing that follows goes to whatever has
  // it.
  await page.getByRole('textbox', { name: 'Section title' }).and(page.locator(':focus')).waitFor();
  await page.keyboard.type('Offering');
  await page.keyboard.press('Enter');
  await page.getByRole('status').getByText('Offering updated').waitFor();
  expect(await titles()).toEqual(['Lunch', 'Offering']);

  await page.getByRole('button', { name: 'Service plan' }).click();
  await page.getByLabel('Start time').fill('10:20');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('status').getByText('Sunday saved').waitFor();
  await row('Lunch').press('Shift+F10');
  await page.getByRole('menuitem', { name: 'Properties…' }).click();
  // One and a half minutes after 10:20 is 10:21:30. The next row shows 10:21, so the seconds are
  // cut off and not rounded.
  await page.getByRole('spinbutton', { name: 'Length in minutes' }).fill('1.5');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('listitem').filter({ hasText: '10:20' }).getByText('1:30').waitFor();
  await page.getByRole('listitem').filter({ hasText: 'Offering' }).getByText('10:21').waitFor();
});

test('a new service says where the one before it went, and is named at once', async () => {
  const { page, titles } = await openService([notice('Lunch')]);
  await page.getByRole('button', { name: 'New service' }).click();
  await page.getByRole('status').getByText('A new, empty service is open. “Sunday” is kept as it was').waitFor();
  await page.getByRole('textbox', { name: 'Service title' }).and(page.locator(':focus')).waitFor();
  await page.keyboard.type('Easter');
  await page.keyboard.press('Enter');
  const services = page.getByRole('combobox', { name: 'Open service' });
  // The options of a closed select are not visible, so being attached has to do. The number in
  // brackets counts the items.
  await services.locator('option', { hasText: 'Easter (0)' }).waitFor({ state: 'attached' });
  expect(await titles()).toEqual([]);
  await services.selectOption('Sunday (1)');
  await expect.poll(titles).toEqual(['Lunch']);
});

test('what the program refuses stays in the dialog until it is put right', async () => {
  const { page, row } = await openService([notice('Lunch')]);
  await row('Lunch').press('Shift+F10');
  await page.getByRole('menuitem', { name: 'Properties…' }).click();
  const text = page.getByRole('textbox', { name: 'Announcement text' });
  await page.getByRole('textbox', { name: 'Announcement title' }).fill('Supper');
  // A single space counts as empty.
  await text.fill(' ');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('alert').getByText('The announcement is empty').waitFor();
  await text.fill('At seven');
  await page.getByRole('button', { name: 'Save' }).click();
  // The title was typed before the refusal and not again, so the dialog has kept it.
  await row('Supper').waitFor();
  await page.getByRole('dialog').waitFor({ state: 'detached' });

  // An item that goes takes its dialog with it, for good.
  await row('Supper').press('Shift+F10');
  await page.getByRole('menuitem', { name: 'Properties…' }).click();
  await text.waitFor();
  // Removes the item past the dialog, as a change from elsewhere would.
  await page.evaluate(async () => orv.services.removeItems((await orv.getState()).service?.items.map(({ item }) => item.id) ?? []));
  await text.waitFor({ state: 'detached' });
  await page.evaluate(() => orv.history.undo());
  // The undo has to reach the page first. Only then does a count of 0 show that the dialog did not
  // come back with its item.
  await row('Supper').waitFor();
  expect(await page.getByRole('dialog').count()).toBe(0);
});

test('an item that somebody else changes can be looked at; a lock that comes too late is given back', async () => {
  const { page, desktop, row } = await openService([notice('Lunch')]);
  const calls: unknown[] = [];
  let answer = (_lock: object) => {};
  // What the studio asks when it opens may still be on its way.
  const program = desktop.answering(IPC.call);
  // Calls for `cloud.` are noted and the rest goes on to the program. A lock stays pending until
  // the test calls `answer`, so it can be granted after the dialog has closed.
  desktop.onCall(IPC.call, (from, method, ...args) => {
    if (!String(method).startsWith('cloud.')) return program(from, method, ...args);
    calls.push(method);
    if (method === 'cloud.lock') return new Promise((resolve) => (answer = resolve));
  });
  const open = async () => {
    await row('Lunch').press('Shift+F10');
    await page.getByRole('menuitem', { name: 'Properties…' }).click();
    // The fields are disabled while the lock is still being asked for, so nobody types into an
    // item that may be refused.
    await page.getByRole('textbox', { name: 'Item notes', disabled: true }).waitFor();
  };

  await open();
  answer({ ok: false, holder: { name: 'Maria' } });
  await page.getByText('Being edited by Maria. You can look, but not change it until they finish.').waitFor();
  await page.getByRole('button', { name: 'Save', disabled: true }).waitFor();
  await page.keyboard.press('Escape');

  await open();
  // The dialog closes before its lock is granted. Kept, that lock would shut others out of an item
  // that nobody is editing.
  await page.keyboard.press('Escape');
  answer({ ok: true });
  // The first lock was refused, so there was nothing to give back. The one unlock belongs to the
  // second.
  await expect.poll(() => calls).toEqual(['cloud.lock', 'cloud.lock', 'cloud.unlock']);
});

test('a campus chooses among the master services and its own copies; who may only look on is told so', async () => {
  const { page, desktop } = await openService([notice('Lunch')]);
  const state = await page.evaluate(() => orv.getState());
  const service = (id: string, campusId: string | null) => ({
    id,
    title: id,
    scheduledFor: null,
    itemCount: 1,
    campusId,
    masterId: campusId && 'Easter',
  });
  const identity = { member: { name: 'Ana Souza' }, church: { name: 'St Mark’s' }, role: 'viewer' };
  const campuses = [{ id: 'north', name: 'North' }];
  const present = (name: string) => ({ memberId: name, device: 'Booth', name, activity: 'editing' });
  // The page belongs to the north campus but has the copy of the south open, which brings an extra
  // group into the list.
  desktop.studio.page.send(IPC.state, {
    ...state,
    services: [service('Easter', null), service('Easter North', 'north'), service('Easter South', 'south'), service('Easter West', 'west')],
    service: { ...state.service, id: 'Easter South', campusId: 'south', masterId: 'Easter', items: [] },
    cloud: {
      ...state.cloud,
      mode: 'member',
      identity,
      campuses,
      campusId: 'north',
      presence: ['Ana', 'Ben', 'Cleo', 'Dan', 'Eve', 'Finn'].map(present),
    },
  });

  await page.getByText('Nothing in this service yet.').waitFor();
  const groups = page.getByRole('combobox', { name: 'Open service' }).locator('optgroup');
  // The west copy is missing: it is neither a master, nor the campus's own, nor the open one.
  expect(await groups.evaluateAll((found) => found.map((group) => [group.getAttribute('label'), group.textContent]))).toEqual([
    ['Master services', 'Easter (1)'],
    ['North’s copies', 'Easter North (1)'],
    ['Another campus', 'Easter South (1)'],
  ]);
  // Six are present, and two of them are summed up in this one picture.
  await page.getByRole('group', { name: 'Also open' }).getByRole('img', { name: 'and 2 more' }).waitFor();
  await page.getByTitle('Only an Editor or above can create services. You are signed in as Viewer.').waitFor();
});
