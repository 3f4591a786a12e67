/*
 * Shows the stage output of a running studio and checks it from three sides: what the band's
 * screen displays, what the state of the show says and what reaches the desktop. `openStage` saves
 * a layout, turns the only output into a stage, opens its screen and only then sends the first
 * slide of an item live. Keys pressed on `screen` and on `page` go to different windows, so the
 * tests must pick the right one.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { BAND_STAGE_LAYOUT, DEFAULT_STAGE_LAYOUT, type StageLayoutDef } from '../src/shared/library/stageLayouts.ts';
import { openChurchStudio } from './openChurchStudio.ts';

/** The studio with the sample church's Sunday, and its only output on the stage. */
async function openStage(def: StageLayoutDef, itemId: string) {
  const { page, desktop, openOutput } = await openChurchStudio();
  const outputId = await page.evaluate(async (layout) => {
    const stageLayoutId = await orv.stageLayouts.save({ name: 'Stage', def: layout });
    const [output] = (await orv.getState()).outputs;
    if (!output) throw new Error('There is no output');
    await orv.outputs.update(output.id, { kind: 'stage', stageLayoutId });
    return output.id;
  }, def);
  const screen = await openOutput(outputId);
  await showLive(page, itemId);
  return { page, desktop, screen };
}

const showLive = (page: Page, itemId: string) => page.evaluate((id) => orv.show.liveAt(id, 0), itemId);

test('a clicker on the band’s screen steps the show, once for a key that is held', async () => {
  const { page, screen } = await openStage(BAND_STAGE_LAYOUT, 'grace');
  const liveSlide = () => page.evaluate(async () => (await orv.getShow()).live?.index);
  const overAll = () => page.evaluate(async () => (await orv.getState()).layers.logo?.kind);
  const chords = screen.locator('b');
  await expect.poll(() => chords.allTextContents()).toContain('G');

  await screen.keyboard.down('ArrowRight');
  // A second `down` without an `up` reaches the page as a repeat of a held key. Had it counted,
  // the show would be at slide 2 instead of 1.
  await screen.keyboard.down('ArrowRight');
  await screen.keyboard.up('ArrowRight');
  await expect.poll(() => chords.allTextContents()).toContain('Em');
  expect(await liveSlide()).toBe(1);

  await screen.keyboard.press('Control+b');
  // Ctrl+B should do nothing here. The step back to slide 0 shows that the keys sent so far have
  // been handled, so the check for an empty layer after it means something.
  await screen.keyboard.press('PageUp');
  await expect.poll(liveSlide).toBe(0);
  expect(await overAll()).toBeUndefined();
  // Shift alone does not stop the key from working: the screen is covered with a colour.
  await screen.keyboard.press('Shift+B');
  await expect.poll(overAll).toBe('color');
});

test('another language is chosen with the arrow keys: the open dialog, the menu and the stage speak it at once, and Undo leaves it alone', async () => {
  const { page, desktop, screen } = await openStage(DEFAULT_STAGE_LAYOUT, 'grace');
  // Reads the element that has the focus, since the arrow keys must move both the focus and the
  // choice.
  const chosen = () => page.evaluate(() => [document.activeElement?.textContent, document.activeElement?.ariaChecked]);
  const undo = () => page.evaluate(async () => (await orv.getState()).history.undoLabel);
  expect(await undo()).toBe('Main projector as stage');
  await screen.getByText(/^Next/).waitFor();
  await page.keyboard.press('Control+Shift+O');
  await page.getByRole('button', { name: 'Language' }).click();
  await page.getByRole('radio', { name: 'Same as Windows (English)' }).focus();

  await page.keyboard.press('End');
  await page.getByRole('dialog', { name: 'Configuración' }).waitFor();
  // Spanish is the last choice, so another step down stays on it and does not go round to the
  // first.
  await page.keyboard.press('ArrowDown');
  expect(await chosen()).toEqual(['Español', 'true']);
  await page.keyboard.press('PageUp');
  await page.getByRole('dialog', { name: 'Settings' }).waitFor();
  await page.getByRole('radio', { name: 'Français' }).click();
  await page.getByRole('dialog', { name: 'Paramètres' }).waitFor();
  await screen.getByText(/^Suivant/).waitFor();
  // The menu belongs to the desktop and not to the page, so it has to be translated separately.
  expect(desktop.menu[0]).toMatchObject({ label: 'Fichier' });
  // The label still names the step from `openStage`, now in French, so changing the language added
  // no step of its own. French puts a space that does not break inside its quotation marks.
  expect(await undo()).toBe('«\u00a0Main projector\u00a0» pour la scène');
});

test('a countdown runs on the clock of the show, whatever the page’s own says', async () => {
  // Here the show lives in 1970.
  const { screen } = await openStage(DEFAULT_STAGE_LAYOUT, 'soon');
  // A page that counted by its own clock would be decades off. The last digit is left open because
  // time passes until the screen is read.
  await screen.getByText(/^04:5\d$/).waitFor();
});

test('a stage that cannot be drawn goes dark and says why; the next slide brings it back', async () => {
  const { page, desktop, screen } = await openStage(DEFAULT_STAGE_LAYOUT, 'grace');
  const problems: string[] = [];
  // Listens before the failure is switched on, so that no report is missed.
  desktop.onMessage(IPC.logError, (_from, problem) => problems.push(String(problem)));
  await screen.getByText('Amazing grace').waitFor();

  // The drawing code reads this flag from the window and fails on purpose while it is true.
  await screen.evaluate(() => Object.assign(window, { orvellaCheckStageError: true }));
  await screen.getByText('Amazing grace').waitFor({ state: 'hidden' });
  await expect.poll(() => problems).toHaveLength(2);
  expect(problems[0]).toContain('Stage failed to draw: Error: The stage failed on purpose (orvellaCheckStageError)');

  await screen.evaluate(() => Object.assign(window, { orvellaCheckStageError: false }));
  // The stage is brought back by a slide of another item, so the text waited for cannot be left
  // over from before the failure.
  await showLive(page, 'gloire');
  await screen.getByText('À toi la gloire').first().waitFor();
});
