import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { openStudio } from './openStudio.ts';
import { BOOTH, PROJECTOR } from './startProgram.ts';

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
  const chosen = () => display.locator('option:checked').textContent();
  expect(await chosen()).toBe('Automatic (a screen without Orvella)');

  await display.selectOption('Booth (1920×1080)');
  await output.getByText('This covers the studio’s screen.').waitFor();
  expect(desktop.output('main').fullScreenOn).toBe(BOOTH.id);
  await display.selectOption('Projector (1920×1080)');
  await dialog.getByRole('list', { name: 'Connected displays' }).getByText('→ Main projector').waitFor();
  expect(desktop.output('main').fullScreenOn).toBe(PROJECTOR.id);

  desktop.setDisplays([BOOTH]);
  await output.getByText('Waiting for Projector').waitFor();
  expect(await chosen()).toBe('Projector (disconnected)');
});

test('a new output comes into sight with its name in hand', async () => {
  const { page, dialog } = await openOutputs();
  await dialog.getByRole('button', { name: '+ Add output' }).click();
  const name = dialog.getByRole('textbox', { name: 'Output name' }).nth(1);
  await expect.poll(() => name.evaluate((field) => field === document.activeElement)).toBe(true);
  await page.keyboard.type('Band');
  await page.keyboard.press('Enter');
  await dialog.getByRole('listitem', { name: 'Band' }).getByRole('button', { name: 'Remove' }).waitFor();
});

test('a name is saved when its field is left, also with the dialog, and Escape takes it back', async () => {
  const { page, dialog } = await openOutputs();
  const name = dialog.getByRole('textbox', { name: 'Output name' });
  const saved = () => page.evaluate(async () => (await orv.getState()).outputs[0]?.name);

  await name.fill('Wall');
  await name.press('Escape');
  expect(await name.inputValue()).toBe('Main projector');
  await name.fill('  ');
  await name.press('Enter');
  expect(await name.inputValue()).toBe('Main projector');
  expect(await saved()).toBe('Main projector');

  await name.fill('Wall');
  await page.mouse.click(5, 5);
  await dialog.waitFor({ state: 'detached' });
  await expect.poll(saved).toBe('Wall');
});

test('a name that is refused does not stay in its field', async () => {
  const { dialog, desktop } = await openOutputs();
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
  await output.getByRole('button', { name: 'Logo / Mask' }).click();
  await expect.poll(() => preset.locator('option:checked').textContent()).toBe('Custom');
  await preset.selectOption('Words only, for keying');
  const shown = output.getByRole('button', { pressed: true });
  await expect.poll(() => shown.allTextContents()).toEqual(['Slide', 'Lower third', 'Messages']);
});
