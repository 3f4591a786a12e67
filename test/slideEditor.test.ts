/*
 * Makes and changes presentations in the slide editor by mouse and keyboard, and follows them to
 * the list, the stage and the output screens. `openEditor` starts a studio with the sample church
 * and hands out locators for the dialog, its stage and the elements on it. Elements are found by
 * their spoken labels, which also carry place, size and text, so a label is often the thing that
 * is checked. Many steps need the one before to have finished, such as the dialog being gone
 * before a key is meant for the page behind it.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { drag } from './drag.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import type { StudioWanted } from './openStudio.ts';
import { pictureDifference } from './pictureDifference.ts';

/**
 * This is also what the text box of that presentation says, which is why typing “ today” makes
 * “The road to Gaza today”.
 */
const SERMON = 'The road to Gaza';

/** A new presentation in its editor, or the sermon of the sample church. */
async function openEditor(title: string | null, size?: StudioWanted['size']) {
  // Without a size no options are passed, and the window gets whatever size `openChurchStudio`
  // gives it.
  const studio = await openChurchStudio(undefined, size && { size });
  const { page } = studio;
  await page.getByRole('tab', { name: 'Presentations' }).click();
  const editor = await openAgain(page, title);
  // Matched by pattern, because the label goes on with the number of the slide.
  const stage = editor.getByRole('group', { name: /^Slide \d/ });
  return { ...studio, keyboard: page.keyboard, editor, stage, element: (name: RegExp) => stage.getByRole('button', { name }) };
}

/**
 * A title of null means the New button, whose dialog is called New presentation; otherwise button
 * and dialog share the name “Edit …”. The button's name must match exactly: a plain “New” would
 * also be found in “Edit New presentation”.
 */
async function openAgain(page: Page, title: string | null): Promise<Locator> {
  const button = title === null ? 'New' : `Edit ${title}`;
  await page.getByRole('tabpanel').getByRole('button', { name: button, exact: true }).click();
  const editor = page.getByRole('dialog', { name: title === null ? 'New presentation' : `Edit ${title}` });
  await editor.waitFor();
  return editor;
}

const hasFocus = (what: Locator) => what.evaluate((element) => element === document.activeElement);
const outputOf = (page: Page) => page.evaluate(async () => (await orv.getState()).outputs[0]?.id ?? '');

/**
 * Long enough to break into lines, so that a stage and a screen that break them differently show
 * it in the picture comparison.
 */
const WORDS = 'Then Philip ran up to the chariot and heard the man reading Isaiah the prophet';

/** Each makes a slide of a long text, an ellipse and a picture. */
const HANDS = {
  // The box is moved, then narrowed by its right handle, and then typed into. The patterns are
  // anchored at the start, so that “Add a text box” is not taken for the box itself.
  async mouse(page: Page, editor: Locator) {
    await editor.getByRole('button', { name: 'Add a text box' }).click();
    await drag(page, editor.getByRole('button', { name: /^Text box/ }), -30, -70);
    await drag(page, editor.locator('[data-handle=e]'), -100, 0);
    await editor.getByRole('button', { name: /^Text box/ }).dblclick();
    await page.keyboard.type(WORDS);
    await editor.getByRole('button', { name: 'Add an ellipse' }).click();
    await drag(page, editor.getByRole('button', { name: /^Ellipse/ }), 150, 60);
    await editor.getByRole('button', { name: 'Add an image' }).click();
    await editor.getByRole('button', { name: 'lake.jpg' }).click();
    await drag(page, editor.getByRole('button', { name: /^Image/ }), -90, 80);
    await editor.getByRole('button', { name: 'Save presentation' }).click();
  },
  async keyboard({ keyboard }: Page, editor: Locator) {
    const press = async (keys: string, times = 1) => {
      for (let n = 0; n < times; n++) await keyboard.press(keys);
    };
    // Walks to a button as a keyboard user must. The limit of 60 ends the walk if the button
    // cannot be reached.
    const tabTo = async (name: string) => {
      const wanted = editor.getByRole('button', { name });
      for (let n = 0; n < 60 && !(await hasFocus(wanted)); n++) await press('Tab');
    };
    await tabTo('Add a text box');
    // The first Enter adds the box, the second begins typing in it.
    await press('Enter', 2);
    await keyboard.type(WORDS);
    // The typing has to end first, so that the arrows act on the box and not on the text.
    await press('Escape');
    await press('Control+ArrowUp', 9);
    await press('Control+Shift+ArrowLeft', 9);
    await tabTo('Add an ellipse');
    await press('Enter');
    await press('Control+ArrowRight', 9);
    await tabTo('Add an image');
    // The first Enter opens the choice of pictures, the second takes the one that has the focus.
    await press('Enter', 2);
    await press('Control+ArrowDown', 9);
    await press('Control+S');
  },
};

test.each(['mouse', 'keyboard'] as const)('a presentation that is made by %s is on the screen as on the stage', async (hand) => {
  const { page, editor, stage, openOutput } = await openEditor(null);
  await HANDS[hand](page, editor);
  await editor.waitFor({ state: 'detached' });
  await page.evaluate(async () => {
    // Neither way of making the slide types a title, so it is found under the one that a new
    // presentation starts with.
    const [saved] = await orv.presentations.list('New presentation');
    await orv.show.goLive({ draft: { type: 'presentation', refId: saved?.id ?? '', themeId: null, advanceEverySec: null } }, 0);
  });
  const screen = await openOutput(await outputOf(page));
  await screen.setViewportSize({ width: 960, height: 540 });

  // Saving closed the editor, and its stage went with it. The `stage` locator finds the new one.
  await openAgain(page, 'New presentation');
  // Text, ellipse and picture must all be there before the two pictures are worth comparing.
  await expect.poll(() => stage.getByRole('button').count()).toBe(3);
  // A line that breaks elsewhere makes it 100.
  await expect.poll(() => pictureDifference(stage.locator('canvas'), screen)).toBeLessThan(25);
});

test('words that are still being typed on the stage are on the screens after Ctrl+S and Go live', async () => {
  const { page, keyboard, editor, element } = await openEditor(SERMON);
  // The item is in the preview before its words change, so going live has to pick up the saved
  // words and not those from before.
  await page.evaluate(() => orv.show.preview({ serviceItemId: 'slides' }));
  await element(/^Text box/).dblclick();
  await keyboard.press('Control+A');
  await keyboard.type('The road home');
  await keyboard.press('Control+S');
  // While the editor is open, Space would be a key for the editor.
  await editor.waitFor({ state: 'detached' });
  await keyboard.press('Space');
  await page.getByRole('img', { name: 'Live output' }).and(page.getByLabel('The road home')).waitFor();
});

test('typed words are not lost without a question, whatever is pressed', async () => {
  const { page, keyboard, editor, element } = await openEditor(SERMON, { width: 1800, height: 900 });
  const question = page.getByRole('alertdialog', { name: 'Close without saving your changes?' });
  await element(/^Text box/).dblclick();
  await keyboard.type(' today');
  // Three ways out: a click beside the dialog, the shortcut for the settings, and Cancel. After
  // each, the answer No must bring back the same typed words.
  for (const leave of [
    () => page.mouse.click(4, 4),
    () => keyboard.press('Control+Shift+O'),
    () => editor.getByRole('button', { name: 'Cancel' }).click(),
  ]) {
    await leave();
    await question.getByRole('button', { name: 'No' }).click();
    await element(/^Text box “The road to Gaza today”/).waitFor();
  }
  // Yes goes through with what was asked for, so the settings open in place of the editor.
  await keyboard.press('Control+Shift+O');
  await question.getByRole('button', { name: 'Yes' }).click();
  await page.getByRole('dialog', { name: 'Settings' }).waitFor();
});

test('a second Ctrl+S makes no second presentation, and what is changed while the first is stored stays open', async () => {
  const { page, desktop, keyboard } = await openEditor(null);
  // Must be taken before `onCall` replaces it: the new handler passes the calls on to this one.
  const answer = desktop.answering(IPC.call);
  // One entry for each save that is being held up. Calling the entry lets that save go on, while
  // other calls pass at once.
  const asked: (() => void)[] = [];
  desktop.onCall(IPC.call, async (from, ...call) => {
    if (call[0] === 'presentations.save') await new Promise<void>((goOn) => asked.push(goOn));
    return answer(from, ...call);
  });
  const title = page.getByRole('textbox', { name: 'Presentation title' });
  const list = () => page.evaluate(async () => (await orv.presentations.list()).map((presentation) => presentation.title));

  await title.fill('Easter');
  await keyboard.press('Control+S');
  await keyboard.press('Control+S');
  await title.fill('Easter morning');
  // One save is waiting although Ctrl+S was pressed twice.
  await expect.poll(() => asked.length).toBe(1);
  asked[0]?.();
  // What was stored is the title at the time of the key press. The field keeps the later one, and
  // the editor stays open because of it.
  await page.locator('.toast', { hasText: 'Easter saved' }).waitFor();
  expect(await title.inputValue()).toBe('Easter morning');
  expect(await list()).toEqual(['Easter', SERMON]);

  await keyboard.press('Control+S');
  await expect.poll(() => asked.length).toBe(2);
  asked[1]?.();
  await title.waitFor({ state: 'detached' });
  // Still two entries: the second save renames the stored presentation instead of adding another,
  // and with nothing left to save the editor closes.
  expect(await list()).toEqual(['Easter morning', SERMON]);
});

test('a presentation that cannot be stored stays open, and says why', async () => {
  const { page, keyboard, editor } = await openEditor(SERMON);
  const title = editor.getByRole('textbox', { name: 'Presentation title' });
  await title.fill(' ');
  await keyboard.press('Control+S');
  await page.locator('.toast', { hasText: 'The presentation needs a title' }).waitFor();
  // A failed save must leave the changes counted as unsaved, so leaving still asks.
  await keyboard.press('Escape');
  await page.getByRole('alertdialog', { name: 'Close without saving your changes?' }).waitFor();
});

test.each([
  { width: 1100, height: 700 },
  { width: 1920, height: 1080 },
])('boxes are dragged, snapped and resized on a stage in a window $width wide, each as one step', async (size) => {
  const { page, keyboard, editor, stage, element } = await openEditor(null, size);
  await editor.getByRole('button', { name: 'Add a rectangle' }).click();
  const box = element(/^Rectangle/);
  const place = async () => (await box.getAttribute('aria-label'))?.replace('Rectangle, at ', '');
  // Window pixels for one pixel of the slide, which is 1920 wide. On a stage 960 wide this is 0.5,
  // and a move of 100 on the slide is a drag of 50.
  const scale = ((await stage.boundingBox())?.width ?? 0) / 1920;

  await drag(page, box, 2, 0);
  // A new rectangle stands in the middle: (1920 − 600) / 2 = 660 and (1080 − 340) / 2 = 370. A
  // drag of 2 pixels leaves it there.
  expect(await place()).toBe('660, 370, 600 by 340');
  // It comes near the left edge of the slide, and is 100 lower then.
  await drag(page, box, -660 * scale + 5, 100 * scale);
  // The drag ended 5 window pixels from the edge and was drawn to 0. The height has nothing near
  // it to snap to: 370 + 100 = 470.
  expect(await place()).toBe('0, 470, 600 by 340');
  // With Alt held nothing snaps, so a small move away from the edge stays: 6 window pixels are 12
  // on the slide at a scale of 0.5.
  await keyboard.down('Alt');
  await drag(page, box, 6, 0);
  await keyboard.up('Alt');
  expect(await place()).toBe(`${Math.round(6 / scale)}, 470, 600 by 340`);
  await keyboard.press('Control+Z');
  await drag(page, editor.locator('[data-handle=nw]'), 100 * scale, 900 * scale);
  // The lower right corner stays at 600, 810. The left edge moves by 100, which leaves a width of
  // 500. The top would pass the bottom, so the height stops at 4 and the top at 810 − 4 = 806.
  expect(await place()).toBe('100, 806, 500 by 4');
  // The first takes back the resizing, the second the snapped drag. The drag with Alt was already
  // undone above.
  await keyboard.press('Control+Z');
  await keyboard.press('Control+Z');
  expect(await place()).toBe('660, 370, 600 by 340');
});

test('Tab walks the elements as they are read, and goes on there after one is removed', async () => {
  const { page, keyboard, editor, element } = await openEditor(null);
  // The last is drawn on top, and read first.
  for (const [tool, y] of [
    ['a line', '900'],
    ['an ellipse', '500'],
    ['a rectangle', '100'],
  ]) {
    await editor.getByRole('button', { name: `Add ${tool}` }).click();
    // The field belongs to the element just added, which is the chosen one. The tops run against
    // the order of making, so reading order and drawing order differ.
    await editor.getByRole('spinbutton', { name: 'Top edge in pixels' }).fill(y ?? '');
  }
  await element(/^Rectangle/).focus();
  await keyboard.press('Tab');
  await expect.poll(() => hasFocus(element(/^Ellipse/))).toBe(true);
  await keyboard.press('Delete');
  // The pattern fits any label, so this counts what is left on the stage: the rectangle and the
  // line.
  await expect.poll(() => element(/./).count()).toBe(2);
  await keyboard.press('Tab');
  await expect.poll(() => hasFocus(element(/^Rectangle/))).toBe(true);
  await keyboard.press('Escape');
  await keyboard.press('Escape');
  await page.getByRole('alertdialog', { name: 'Close without saving your changes?' }).waitFor();
});

test('a press on another element ends the typing and moves nothing', async () => {
  const { page, keyboard, editor, element } = await openEditor(null);
  await editor.getByRole('button', { name: 'Add an ellipse' }).click();
  // Gives the ellipse a known place, 760, 0, which must be the same after the drag below.
  await editor.getByRole('button', { name: 'Align top' }).click();
  await editor.getByRole('button', { name: 'Add a text box' }).click();
  await keyboard.press('Enter');
  await keyboard.type('Welcome');
  // Pressed while the text is still being typed: the ellipse becomes the chosen element but does
  // not follow the pointer, and the text keeps its words.
  await drag(page, element(/^Ellipse/), 80, 80);
  await element(/^Ellipse, at 760, 0/)
    .and(page.locator('[aria-pressed=true]'))
    .waitFor();
  await element(/^Text box “Welcome”/).waitFor();
});

test('F2 makes the screens black while a shape is chosen; in a text it begins to type', async () => {
  const { page, keyboard, editor, stage, element } = await openEditor(SERMON);
  await element(/^Text box/).focus();
  await keyboard.press('F2');
  await stage.getByRole('textbox', { name: 'Slide text' }).waitFor();
  await keyboard.press('Escape');
  // The new line becomes the chosen element, so the next F2 meets a shape and not a text.
  await editor.getByRole('button', { name: 'Add a line' }).click();
  await keyboard.press('F2');
  // Had the first one done so too, they would be on again.
  await page.getByRole('status').getByText('Black on').waitFor();
});

test('Ctrl+S in the dialog that places a background does not save the slides behind it', async () => {
  const { page, keyboard, editor } = await openEditor(SERMON);
  await editor.getByRole('button', { name: /^Slide 2 of 2/ }).click();
  await editor.getByRole('button', { name: 'Edit picture…' }).click();
  const placing = page.getByRole('dialog', { name: 'Edit picture: dawn.jpg' });
  await placing.getByRole('spinbutton', { name: 'X' }).fill('300');
  await keyboard.press('Control+S');
  await placing.waitFor({ state: 'detached' });
  // The editor is still there with the placing applied. Had the key reached it as well, it would
  // have saved and closed.
  await editor.getByRole('button', { name: 'Reset' }).waitFor();
});
