/*
 * Checks the frame of the studio: the sizes of panes in three layouts, a pane that fails, slides
 * that go live from one list, and messages that take turns. The tests act on the page by roles and
 * keys and, through `desktop`, from the other side: it sends menu commands to the page and can
 * replace the answer to its calls. Sizes are compared as whole percents of the workspace, and
 * mostly polled, because a key press may return before the panes have settled.
 */
import { readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import type { SongDraft } from '../src/shared/library/songs.ts';
import { openStudio } from './openStudio.ts';

/** What a pane takes of the workspace, in percent; the lines between panes take the rest. */
async function share(page: Page, pane: string): Promise<[width: number, height: number]> {
  // Exact, because "Service" would also fit "Service slides".
  const box = await page.getByRole('region', { name: pane, exact: true }).boundingBox();
  const workspace = await page.getByRole('main').boundingBox();
  if (!box || !workspace) throw new Error(`${pane} is not there`);
  return [Math.round((box.width / workspace.width) * 100), Math.round((box.height / workspace.height) * 100)];
}

test('three layouts, each with sizes of its own that the operator sets by mouse and keys', async () => {
  const { page, desktop } = await openStudio();
  const layout = (name: string) => page.getByRole('radio', { name });
  const lines = page.getByRole('separator', { name: 'Resize the panes left and right' });

  expect(await share(page, 'Service')).toEqual([22, 100]);
  expect(await share(page, 'Live')).toEqual([39, 57]);

  // Shift moves a line by a tenth of the whole, a plain arrow by a fiftieth.
  await lines.first().press('Shift+ArrowRight');
  await lines.first().press('ArrowLeft');
  // 22 and 10 to the right, then 2 back, make 30.
  await expect.poll(() => share(page, 'Service')).toEqual([30, 100]);

  const line = await lines.last().boundingBox();
  if (!line) throw new Error('There is no line between Preview and Live');
  await page.mouse.move(line.x + 4, line.y + 100);
  await page.mouse.down();
  await page.mouse.move(line.x - 100, line.y + 100, { steps: 5 });
  // On to the left edge of the window, further than Preview can shrink.
  await page.mouse.move(0, line.y + 100, { steps: 5 });
  await page.mouse.up();
  // A neighbour keeps a part of it.
  await expect.poll(() => share(page, 'Preview')).toEqual([6, 57]);

  await layout('Live focus').click();
  await expect.poll(() => share(page, 'Live')).toEqual([70, 61]);
  // An arrow key on the chosen radio button takes the next layout, which has no Preview.
  await layout('Live focus').press('ArrowRight');
  await expect.poll(() => share(page, 'Service slides')).toEqual([60, 100]);
  expect(await page.getByRole('region', { name: 'Preview', exact: true }).count()).toBe(0);
  await layout('Contiguous').press('Home');
  // The first layout has kept what was set in it by mouse and keys, though two others were shown
  // since.
  await expect.poll(() => share(page, 'Preview')).toEqual([6, 57]);
  expect(await share(page, 'Service')).toEqual([30, 100]);

  desktop.studio.page.send(IPC.menu, 'resetLayout');
  await page.getByRole('status').getByText('Workspace layout reset').waitFor();
  expect(await share(page, 'Service')).toEqual([22, 100]);
});

test('a pane that fails leaves the others alone and comes back', async () => {
  const { page } = await openStudio();
  // The pane with this name fails on purpose while the name stands on the window; null takes it
  // away again.
  const failOn = (pane: string | null) => page.evaluate((name) => Object.assign(window, { orvellaCheckPaneError: name }), pane);
  const region = (name: string) => page.getByRole('region', { name, exact: true });
  const reload = region('Live').getByRole('button', { name: 'Reload' });

  await failOn('live');
  await page.getByRole('radio', { name: 'Live focus' }).click();
  await region('Live').getByRole('alert').getByText('Something went wrong in this pane.').waitFor();
  await region('Preview').waitFor();
  const { logFile } = await page.evaluate(async () => (await orv.getState()).app);
  // Read once and without polling: the log has to be written by the time the pane shows its alert.
  const log = readFileSync(logFile, 'utf8');
  expect(log).toContain('Studio pane "live" failed: Error: The live pane failed on purpose');
  expect(log).toMatch(/Studio pane "live" component stack:\s+at /);

  // The name is still set, so the first Reload fails again and the button comes back. The second
  // one, after the name is gone, brings the pane.
  await reload.click();
  await reload.waitFor();
  await failOn(null);
  await reload.click();
  await region('Live').getByRole('img', { name: 'Live output' }).waitFor();
  // The Reload button that was clicked is gone with the alert, so the pane itself takes the focus.
  await expect.poll(() => region('Live').evaluate((pane) => pane === document.activeElement)).toBe(true);
});

test('the whole service stands in one list, and a click or an arrow key there goes live at once', async () => {
  const { page } = await openStudio();
  await page.evaluate(async (drafts) => {
    for (const draft of drafts) {
      const refId = await orv.songs.save(draft);
      // The item needs the id that the save answers, and waiting for one song after the other
      // keeps their order in the service.
      await orv.services.addItem({ type: 'song', refId, themeId: null, advanceEverySec: null });
    }
  }, ['Holy, Holy, Holy', 'Amazing Grace'].map(songOfFour));
  await page.getByRole('radio', { name: 'Contiguous' }).click();

  const grace = page.getByRole('listbox', { name: 'Amazing Grace slides' });
  const shown = () => grace.getByRole('option', { selected: true }).getAttribute('aria-label');
  await grace.getByRole('option').nth(2).click();
  await expect.poll(shown).toBe('Verse 3, 3 of 4: Amazing Grace, verse 3');
  await grace.getByRole('option').nth(2).press('ArrowRight');
  await expect.poll(shown).toBe('Verse 4, 4 of 4: Amazing Grace, verse 4');
  // Counted from 0, so the fourth slide is 3.
  expect(await page.evaluate(async () => (await orv.getShow()).live?.index)).toBe(3);
});

test('a failure is read before a notice; each stays its time, whatever the program tells meanwhile', async () => {
  const { page, desktop } = await openStudio();
  await page.getByRole('main').waitFor();
  await page.clock.install();
  // From here on the page's time stands still, and `runFor` alone moves it.
  await page.clock.pauseAt(Date.now() + 60_000);
  const notice = page.getByRole('status').getByText('Workspace layout reset');
  const failure = page.getByRole('alert').getByText('Text is empty');

  desktop.studio.page.send(IPC.menu, 'resetLayout');
  await notice.waitFor();
  // A call that succeeds must leave the notice as it is. It has to come before `onCall` below,
  // which makes calls fail.
  await page.evaluate(() => orv.layers.clearAll());
  await page.clock.runFor(2000);
  desktop.onCall(IPC.call, () => {
    throw new Error('Text is empty');
  });
  await page.keyboard.press('F3');
  await failure.waitFor();
  expect(await notice.count()).toBe(0);

  // The same failure again has its whole time again.
  const first = await failure.elementHandle();
  await page.clock.runFor(5000);
  await page.keyboard.press('F3');
  // The repeated failure stands in an element of its own, so the first one goes.
  await first?.waitForElementState('hidden');
  // Counted from the second press, the failure is still there after 5900 ms and gone after 6100.
  // Counted from the first, it would have ended about a second after the repeat.
  await page.clock.runFor(5900);
  expect(await failure.count()).toBe(1);
  await page.clock.runFor(200);
  await notice.waitFor();
  expect(await failure.count()).toBe(0);
  // The notice was seen for 2000 ms before the failure covered it. Another 2800 leave it standing
  // and 400 more end it, so the time it was covered does not count against it.
  await page.clock.runFor(2800);
  expect(await notice.count()).toBe(1);
  await page.clock.runFor(400);
  await notice.waitFor({ state: 'detached' });
});

/**
 * A const may stand below its use here, since the tests run after the whole module has been
 * evaluated.
 */
const songOfFour = (title: string): SongDraft => ({
  title,
  author: null,
  copyright: null,
  ccliNumber: null,
  themeId: null,
  sections: [1, 2, 3, 4].map((n) => ({ label: `Verse ${n}`, type: 'verse', text: `${title}, verse ${n}` })),
  arrangement: [],
});
