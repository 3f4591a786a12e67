/*
 * Works the settings dialog the way an operator does, by roles and visible labels, and checks what
 * becomes of outputs and layers. Each test opens a studio of its own, so nothing carries over from
 * one to the next. The `desktop` that comes with the studio is the other side: a test sets its
 * displays, its answers to file questions or its failures there, and reads back where an output
 * window went. Changes reach the program asynchronously, so results are waited for or polled
 * rather than read at once.
 */
import { fileURLToPath } from 'node:url';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { openStudio } from './openStudio.ts';
import { openLayer } from './showText.ts';
import { BOOTH, PROJECTOR } from './startProgram.ts';

/**
 * The locators are looked up afresh at each use. `output` is found by the name Main projector, so
 * it matches nothing once that output has another name.
 */
async function openOutputs() {
  const studio = await openStudio();
  const { page } = studio;
  await page.getByRole('button', { name: 'Settings' }).click();
  const dialog = page.getByRole('dialog', { name: 'Settings' });
  return { ...studio, dialog, output: dialog.getByRole('listitem', { name: 'Main projector' }) };
}

test('an output is given its display by name, and keeps it while that is unplugged', async () => {
  const { dialog, output, desktop } = await openOutputs();
  const display = output.getByRole('combobox', { name: 'Display' });
  // Reads the label of the selected option and not its value, because the label is what tells a
  // connected display from a disconnected one.
  const chosen = () => display.locator('option:checked').textContent();
  expect(await chosen()).toBe('Automatic (a screen without Orvella)');

  await display.selectOption('Booth (1920×1080)');
  // The selection returns before the output has moved. The text in the page is the sign that it
  // has, so it must be awaited before the desktop is asked.
  await output.getByText('This covers the studio’s screen.').waitFor();
  expect(desktop.output('main').fullScreenOn).toBe(BOOTH.id);
  await display.selectOption('Projector (1920×1080)');
  await dialog.getByRole('list', { name: 'Connected displays' }).getByText('→ Main projector').waitFor();
  expect(desktop.output('main').fullScreenOn).toBe(PROJECTOR.id);

  // The list replaces the former one, so the projector is unplugged while the booth screen stays.
  // The choice must survive as an option of its own and not fall back to Automatic.
  desktop.setDisplays([BOOTH]);
  await output.getByText('Waiting for Projector').waitFor();
  expect(await chosen()).toBe('Projector (disconnected)');
});

test('a new output comes into sight with its name in hand', async () => {
  const { page, dialog } = await openOutputs();
  await dialog.getByRole('button', { name: '+ Add output' }).click();
  // `nth` counts from zero: 0 is the output that was there before, 1 is the new one.
  const name = dialog.getByRole('textbox', { name: 'Output name' }).nth(1);
  // The typing below goes to whatever has the focus, so the new field must have it before the
  // first key.
  await expect.poll(() => name.evaluate((field) => field === document.activeElement)).toBe(true);
  await page.keyboard.type('Band');
  await page.keyboard.press('Enter');
  await dialog.getByRole('listitem', { name: 'Band' }).getByRole('button', { name: 'Remove' }).waitFor();
});

test('a name is saved when its field is left, also with the dialog, and Escape takes it back', async () => {
  const { page, dialog } = await openOutputs();
  const name = dialog.getByRole('textbox', { name: 'Output name' });
  // Asks the program and not the field, which may show a name that was never stored.
  const saved = () => page.evaluate(async () => (await orv.getState()).outputs[0]?.name);

  await name.fill('Wall');
  await name.press('Escape');
  expect(await name.inputValue()).toBe('Main projector');
  // A name of nothing but spaces is not accepted: Enter brings the former name back, and the
  // stored one is untouched.
  await name.fill('  ');
  await name.press('Enter');
  expect(await name.inputValue()).toBe('Main projector');
  expect(await saved()).toBe('Main projector');

  await name.fill('Wall');
  // The click beside the dialog closes it and takes the focus from the field in one go. The name
  // has to be stored although its field is disappearing, hence the poll after the dialog has gone.
  await page.mouse.click(5, 5);
  await dialog.waitFor({ state: 'detached' });
  await expect.poll(saved).toBe('Wall');
});

test('a name that is refused does not stay in its field', async () => {
  const { dialog, desktop } = await openOutputs();
  // Set after the dialog is open, so that opening it still works and the saving is what fails.
  desktop.onCall(IPC.call, () => {
    throw new Error('The disk is full');
  });
  const name = dialog.getByRole('textbox', { name: 'Output name' });
  await name.fill('Wall');
  await name.press('Enter');
  await expect.poll(() => name.inputValue()).toBe('Main projector');
});

test('layers are chosen together or one by one', async () => {
  const { output } = await openOutputs();
  const preset = output.getByRole('combobox', { name: 'Layer preset' });
  // Switching a single layer leaves a combination that belongs to no preset, which the list shows
  // as Custom.
  await output.getByRole('button', { name: 'Logo / Mask' }).click();
  await expect.poll(() => preset.locator('option:checked').textContent()).toBe('Custom');
  await preset.selectOption('Words only, for keying');
  const shown = output.getByRole('button', { pressed: true });
  await expect.poll(() => shown.allTextContents()).toEqual(['Slide', 'Lower third', 'Messages']);
});

test('a picture is dropped on one layer; a file that the layer does not take is refused', async () => {
  const { page, desktop } = await openStudio();
  const { dialog, layer } = await openLayer(page, 'Background');
  const lake = fileURLToPath(new URL('fixtures/lake.jpg', import.meta.url));
  // The file in the event is a mere filler. The paths come from the desktop's queue of answers, so
  // they must be put there before the drop is sent.
  const drop = async (name: string, paths: string[]) => {
    desktop.answers.paths.push(paths);
    await dialog.getByRole('listitem', { name }).evaluate((target) => {
      const dataTransfer = new DataTransfer();
      dataTransfer.items.add(new File(['file'], 'file'));
      // A browser sends `dragover` before `drop`. Both bubble and can be cancelled, so that a
      // handler further up gets them and can accept the drop.
      for (const type of ['dragover', 'drop']) {
        target.dispatchEvent(new DragEvent(type, { dataTransfer, bubbles: true, cancelable: true }));
      }
    });
  };
  // Chosen but not yet shown. The drops on the other layers below must not reset this open editor.
  await layer.getByRole('radio', { name: 'Colour' }).click();
  await drop('Logo / Mask', ['/films/baptism.mp4']);
  await page.getByRole('alert').getByText('Logo / Mask takes an image or a colour').waitFor();
  await drop('Media', [lake, '/films/baptism.mp4']);
  await dialog.getByRole('listitem', { name: 'Media' }).getByText('Image · lake.jpg').waitFor();

  // The editor that was open has kept what was chosen in it.
  await layer.getByRole('button', { name: 'Show' }).click();
  await layer.getByText('#26243c').waitFor();
  await dialog.getByRole('button', { name: 'Clear all' }).click();
  // The pattern also fits the Clear all button, so zero means that it is disabled too and nothing
  // is left to clear.
  await expect
    .poll(() =>
      dialog
        .getByRole('button', { name: /^Clear / })
        .and(dialog.locator(':enabled'))
        .count(),
    )
    .toBe(0);
});

test('a file that was chosen after Cancel does not go on the screens', async () => {
  const { page, desktop } = await openStudio();
  const { dialog, layer } = await openLayer(page, 'Media');
  // Holds the answer to the latest file question. Each call of `chooseFiles` puts its own
  // `resolve` here, so the test decides when the operator has chosen.
  let choose = (_paths: string[]): void => {};
  desktop.chooseFiles = () => new Promise((resolve) => (choose = resolve));
  const lake = fileURLToPath(new URL('fixtures/lake.jpg', import.meta.url));
  const show = layer.getByRole('button', { name: 'Choose image…' });

  await show.click();
  await expect.poll(() => show.getAttribute('aria-busy')).toBe('true');
  await layer.getByRole('button', { name: 'Cancel' }).click();
  // This answers the first question, whose editor has been cancelled. The second question is asked
  // only afterwards.
  choose([lake]);
  await layer.getByRole('button', { name: 'Set…' }).click();
  await show.click();
  await expect.poll(() => show.getAttribute('aria-busy')).toBe('true');
  // With the second question still open, an image in this layer could only have come from the late
  // first answer.
  expect(await page.evaluate(async () => (await orv.getState()).layers.media)).toBeNull();
  choose([lake]);
  await dialog.getByText('Image · lake.jpg').waitFor();
});

test('a refused text stays typed', async () => {
  const { page, desktop } = await openStudio();
  const { layer } = await openLayer(page, 'Lower third');
  // Comes after the editor is open, so that showing the text is the call that fails.
  desktop.onCall(IPC.call, () => {
    throw new Error('The disk is full');
  });
  const field = layer.getByRole('textbox', { name: 'Text' });
  await field.fill('Ana Souza');
  await layer.getByRole('button', { name: 'Show' }).click();
  await page.getByRole('alert').getByText('The disk is full').waitFor();
  expect(await field.inputValue()).toBe('Ana Souza');
});
