/*
 * Drives the stage layout editor in a real page through Playwright and checks what reaches both
 * the library and the output's screen. Every test begins with openEditor, which makes the first
 * output a stage screen and hands back locators for the editor, its canvas and its widgets. The
 * first test runs once for each entry of HANDS and compares the canvas with the output through
 * widgetsOf. The others hold back, refuse or interrupt an action and check that the work in the
 * editor survives.
 */
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { drag } from './drag.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { slowCall } from './slowCall.ts';

/** The editor, as it opens while the library has no layout, and the church's only output on the stage. */
async function openEditor() {
  const studio = await openChurchStudio();
  const { page } = studio;
  const outputId = await page.evaluate(async () => {
    const [output] = (await orv.getState()).outputs;
    if (output) await orv.outputs.update(output.id, { kind: 'stage' });
    return output?.id ?? '';
  });
  await page.keyboard.press('Control+Shift+L');
  const editor = page.getByRole('dialog', { name: 'Stage screen layouts' });
  const canvas = editor.getByRole('group', { name: /^Stage screen: / });
  // A widget's accessible name goes on with its place and size, as in "Clock, at 70% across, 2.5%
  // down". A pattern that is anchored to the start, such as /^Clock/, therefore still finds it
  // after it has moved.
  return { ...studio, outputId, keyboard: page.keyboard, editor, canvas, widget: (name: RegExp) => canvas.getByRole('button', { name }) };
}

/** Where each widget of a stage view stands, in tenths of a percent, and how it looks. */
const widgetsOf = (view: Locator) =>
  view.evaluate((root) => {
    // Places are taken relative to the view itself, so the small canvas of the editor and the full
    // screen of the output give equal numbers for equal layouts.
    const whole = root.getBoundingClientRect();
    return [...root.children]
      .filter((widget) => !widget.querySelector('[data-widget]'))
      .map((widget) => {
        const { x, y, width, height } = widget.getBoundingClientRect();
        const across = [(x - whole.x) / whole.width, width / whole.width];
        const down = [(y - whole.y) / whole.height, height / whole.height];
        const { color, textAlign } = getComputedStyle(widget);
        // The order is left, width, top, height. A widget at 5% across and 1.5% down, 40% wide and
        // 8% high, begins with 50,400,15,80. Rounding to tenths of a percent absorbs the subpixel
        // differences between two views of different size.
        return [...[...across, ...down].map((part) => Math.round(part * 1000)), color, textAlign].join();
      });
  });

/** Each makes the same layout for the band. */
const HANDS = {
  async mouse(page: Page, editor: Locator, canvas: Locator) {
    await editor.getByRole('button', { name: '+ New for the band (chords)' }).click();
    await editor.getByRole('textbox', { name: 'Layout name' }).fill('Sunday band');
    // Drags are given in pixels and the layout is in percent, so the canvas is measured first and
    // each distance below is a fraction of it.
    const { width, height } = (await canvas.boundingBox()) ?? { width: 0, height: 0 };
    await canvas.getByRole('button', { name: /^Song title/ }).click();
    await editor.getByRole('button', { name: 'Remove widget' }).click();
    await editor.getByRole('button', { name: 'Add Service timer' }).click();
    await drag(page, canvas.getByRole('button', { name: /^Service timer/ }), -0.3 * width, -0.385 * height);
    // Pulling the lower right corner right and up makes the widget wider by a tenth of the canvas
    // and lower by 12% of its height.
    await drag(page, editor.locator('[data-handle=se]'), 0.1 * width, -0.12 * height);
    await editor.getByRole('radio', { name: 'center' }).click();
    await editor.getByRole('button', { name: 'Save layout' }).click();
  },
  async keyboard({ keyboard }: Page, editor: Locator) {
    const press = async (keys: string, times = 1) => {
      for (let n = 0; n < times; n++) await keyboard.press(keys);
    };
    const tabTo = async (name: RegExp) => {
      const wanted = editor.getByRole('button', { name }).or(editor.getByRole('radio', { name }));
      // Focus is looked at before each Tab, so a control that already has it costs no key. After
      // 60 Tabs the loop ends without an error, and the next key goes to whatever has the focus
      // then.
      for (let n = 0; n < 60 && !(await wanted.evaluate((element) => element === document.activeElement)); n++) await press('Tab');
    };
    await tabTo(/New for the band/);
    await press('Enter');
    await tabTo(/^Song title/);
    await press('Delete');
    await tabTo(/^Add Service timer/);
    await press('Enter');
    // From here too, the keys are those of the new widget.
    await press('Control+ArrowLeft', 6);
    // These steps have to add up to the mouse's way. Seven of 5% and seven of 0.5% make the 38.5%
    // upwards, as six of 5% make the 30% to the left.
    await press('Control+ArrowUp', 7);
    await press('ArrowUp', 7);
    await press('Control+Shift+ArrowRight', 2);
    // Two steps of 5% and four of 0.5% take off the same 12% of height as the mouse does at the
    // corner.
    await press('Control+Shift+ArrowUp', 2);
    await press('Shift+ArrowUp', 4);
    // Tab enters a group of radio buttons at the chosen one, so "left" is what can be reached, and
    // the arrow then goes on to "center".
    await tabTo(/^left$/);
    await press('ArrowRight');
    await press('Control+s');
  },
};

test.each(['mouse', 'keyboard'] as const)('a layout for the band that is made by %s is on the stage as it was drawn', async (hand) => {
  const { page, keyboard, editor, canvas, widget, outputId, openOutput } = await openEditor();
  await HANDS[hand](page, editor, canvas);
  await page.locator('.toast', { hasText: / saved/ }).waitFor();
  // Both hands must end at these same figures. Waiting for them also makes sure that the canvas is
  // up to date before it is measured.
  await widget(/^Service timer, at 5% across, 1.5% down, 40% wide, 8% high/).waitFor();
  const drawn = await widgetsOf(canvas.locator('> :first-child'));

  await widget(/^Clock/).focus();
  // With a widget in focus, the first Escape must leave the editor open. The second one closes it
  // and gives way to Settings.
  await keyboard.press('Escape');
  await editor.waitFor();
  await keyboard.press('Escape');
  const layout = page.getByRole('dialog', { name: 'Settings' }).getByRole('combobox', { name: 'Stage layout' });
  await layout.selectOption({ index: 1 });
  const screen = await openOutput(outputId);
  const shown = () => widgetsOf(screen.locator('body > :first-child'));
  // The output is another page and follows in its own time, so it is measured again until it
  // agrees.
  await expect.poll(shown).toEqual(drawn);

  await page.getByRole('button', { name: 'Edit layouts…' }).click();
  await editor.getByRole('button', { name: /^Delete / }).click();
  // Without its layout the output does not go empty: it falls back to one with seven widgets.
  await expect.poll(async () => (await shown()).length).toBe(7);
  await keyboard.press('Control+z');
  // Nobody chooses the layout again here, so undo has to bring back both the layout and the
  // output's choice of it.
  await expect.poll(shown).toEqual(drawn);
});

test('a message does not flash again while its widget is dragged or another one goes, and Escape puts back what is dragged', async () => {
  const { page, keyboard, editor, canvas, widget } = await openEditor();
  // A handle stays with this one element, while a locator would look for a new one each time. Were
  // the message drawn anew, the old element would no longer be connected, and its animation would
  // start over.
  const message = await canvas.getByText('Two more songs, then the offering').elementHandle();
  await drag(page, widget(/^Message/), -200, -100);
  await widget(/^Message, at (?!69%)/).waitFor();
  await widget(/^Clock/).press('Delete');
  await widget(/^Clock/).waitFor({ state: 'detached' });
  expect(await message?.evaluate((words) => words.isConnected)).toBe(true);

  const before = await widget(/^Notes/).getAttribute('aria-label');
  await widget(/^Notes/).hover();
  await page.mouse.down();
  await page.mouse.move(300, 300);
  // The drag must have taken effect before Escape is pressed, or there would be nothing to put
  // back and the comparison below would prove nothing.
  await widget(/^Notes, at (?!69%)/).waitFor();
  await keyboard.press('Escape');
  // The button is let go only after Escape, so this also shows that the release does not apply the
  // dropped move after all.
  await page.mouse.up();
  expect(await widget(/^Notes/).getAttribute('aria-label')).toBe(before);
  await editor.waitFor();
});

test('a second Ctrl+S makes no second layout, and what is changed meanwhile is still to be saved', async () => {
  const { page, desktop, keyboard, editor } = await openEditor();
  // The save stays unanswered until letGo is called, so the second Ctrl+S and the new name both
  // fall into the time of the first save.
  const letGo = slowCall(desktop, 'stageLayouts.save');
  const name = editor.getByRole('textbox', { name: 'Layout name' });
  await name.fill(' ');
  await keyboard.press('Control+s');
  await keyboard.press('Control+s');
  await name.fill('Choir');
  letGo();
  await page.locator('.toast', { hasText: 'Stage layout saved' }).waitFor();
  // The answer belongs to the blank name that was sent. It must not overwrite what has been typed
  // since.
  expect(await name.inputValue()).toBe('Choir');

  await editor.getByRole('button', { name: '+ New from standard' }).click();
  // The question comes up because "Choir" is not saved yet, and "No" keeps it in the editor.
  await page.getByRole('alertdialog').getByRole('button', { name: 'No' }).click();
  await editor.getByRole('button', { name: 'Save layout' }).click();
  await page.locator('.toast', { hasText: 'Choir saved' }).waitFor();
  const names = await page.evaluate(async () => (await orv.getState()).stageLayouts.map((layout) => layout.name));
  // One name proves two things: the second Ctrl+S added nothing, and the last save changed the
  // first layout instead of making another.
  expect(names).toEqual(['Choir']);
});

test('a layout that cannot be saved or deleted stays open as it was drawn', async () => {
  const { page, desktop, editor, widget } = await openEditor();
  await editor.getByRole('button', { name: '+ New from standard' }).click();
  await editor.getByRole('button', { name: 'Save layout' }).click();
  await editor.getByRole('button', { name: '+ New for the band (chords)' }).click();
  await editor.getByRole('button', { name: 'Save layout' }).click();
  await editor.getByRole('button', { name: 'Delete Band' }).waitFor();
  // Leaves a change that is not saved, which moves the clock to 2.5% down. The loop below looks
  // for it after each failure.
  await widget(/^Clock/).press('ArrowDown');

  // The usual answer is kept for two uses: calls that have nothing to do with stage layouts still
  // go through it, and it is put back for the double click.
  const answer = desktop.answering(IPC.call);
  desktop.onCall(IPC.call, (from, ...call) => {
    if (String(call[0]).startsWith('stageLayouts.')) throw new Error(`The disk is full (${call[0]})`);
    return answer(from, ...call);
  });
  for (const [name, call] of [
    ['Save layout', 'save'],
    ['Delete Band', 'remove'],
  ] as const) {
    await editor.getByRole('button', { name }).click();
    // The message names the call, so the toast left from the failed save cannot pass for that of
    // the failed delete.
    await page.locator('.toast', { hasText: `The disk is full (stageLayouts.${call})` }).waitFor();
    await widget(/^Clock, at 70% across, 2.5% down/).waitFor();
    expect(await editor.getByRole('button', { name: 'Save layout' }).isEnabled()).toBe(true);
  }

  // The second click of a double click would delete the next one.
  desktop.onCall(IPC.call, answer);
  await editor.getByRole('button', { name: 'Delete Band' }).dblclick();
  await editor.getByRole('button', { name: 'Delete Stage' }).waitFor();
  // "Stage" is still in the list, so the double click has deleted Band alone.
  await editor.getByRole('button', { name: 'Stage', exact: true }).waitFor();
});
