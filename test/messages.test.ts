/*
 * Tests the panel for messages to the audience: filling in templates, managing them, and what
 * happens when a call fails. `openMessages` opens the panel from its button, and `shown` reads the
 * message layer from the state, so that a test sees what is really live. Much of it concerns the
 * keyboard: where the focus goes, and what Enter does at each point.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { openStudio } from './openStudio.ts';

const shown = (page: Page) => page.evaluate(async () => (await orv.getState()).layers.messages);

async function openMessages() {
  const studio = await openStudio();
  const { page } = studio;
  const button = page.getByRole('button', { name: 'Message', exact: true });
  await button.click();
  return { ...studio, button, panel: page.getByRole('dialog', { name: 'Show a message' }) };
}

test('the blanks of a template are filled in, and the message runs over the picture until it is taken off', async () => {
  const { page, button, panel } = await openMessages();
  await panel.getByRole('combobox', { name: 'Template' }).selectOption('Car: Vehicle {plate}: your lights are on');
  const { keyboard } = page;
  // With the blank still empty, Enter shows nothing.
  await keyboard.press('Enter');
  expect(await shown(page)).toBeNull();
  // These signs have a meaning in the replacement text of `String.replace`: `$&` is the match and
  // `$'` is what follows it. Put in that way, the message would read "Vehicle {plate} 12 : your
  // lights are on: your lights are on". They must come out as typed.
  await keyboard.type("$& 12 $'");
  await panel.getByText("Vehicle $& 12 $': your lights are on").waitFor();
  await keyboard.press('Enter');

  await panel.waitFor({ state: 'detached' });
  expect(await shown(page)).toEqual({
    kind: 'message',
    text: "Vehicle $& 12 $': your lights are on",
    style: 'ticker',
    targets: 'audience',
  });
  // When the panel closes, the focus returns to the button that opened it.
  expect(await button.evaluate((element) => element === document.activeElement)).toBe(true);
  await page.getByRole('img', { name: "Live output: Vehicle $& 12 $': your lights are on" }).waitFor();

  await page.getByRole('button', { name: 'Clear message', exact: true }).click();
  await expect.poll(() => shown(page)).toBeNull();
  await button.click();
  // The blank keeps its last words after the message was cleared and the panel opened again.
  expect(await panel.getByRole('textbox', { name: 'plate' }).inputValue()).toBe("$& 12 $'");
  await keyboard.press('Escape');
  await panel.waitFor({ state: 'detached' });
});

test('a template comes and goes; the words for one that has gone are the operator’s own again', async () => {
  const { page, panel } = await openMessages();
  await panel.getByRole('button', { name: 'Message templates' }).click();
  await panel.getByRole('textbox', { name: 'Template name' }).fill('Lost');
  // The word in braces becomes a blank of that name, which is the field waited for below.
  await panel.getByRole('textbox', { name: 'Template text' }).fill('Who has lost {thing}?');
  await page.keyboard.press('Enter');
  await panel.getByRole('combobox', { name: 'Template' }).selectOption('Lost: Who has lost {thing}?');
  await panel.getByRole('textbox', { name: 'thing' }).waitFor();
  await panel.getByRole('button', { name: 'Delete Lost' }).click();
  // With its template deleted, the panel falls back to the free message and puts the focus there.
  const own = panel.getByRole('textbox', { name: 'Message', exact: true });
  await expect.poll(() => own.evaluate((field) => field === document.activeElement)).toBe(true);

  // A press elsewhere does what it always does.
  await page.getByRole('button', { name: 'Black F2' }).click();
  // A single press outside does both: it closes the panel and presses the button.
  await panel.waitFor({ state: 'detached' });
  await page.getByRole('button', { name: 'Black F2', pressed: true }).waitFor();
});

test('what was refused stays typed', async () => {
  const { page, desktop, panel } = await openMessages();
  // From here on, calls through this channel fail, both for showing a message and for storing a
  // template.
  desktop.onCall(IPC.call, () => {
    throw new Error('The disk is full');
  });
  const message = panel.getByRole('textbox', { name: 'Message', exact: true });
  await message.fill('Lunch is ready');
  await message.press('Enter');
  await page.getByRole('alert').getByText('The disk is full').waitFor();
  await panel.getByRole('button', { name: 'Message templates' }).click();
  await panel.getByRole('textbox', { name: 'Template name' }).fill('Lunch');
  await panel.getByRole('textbox', { name: 'Template text' }).fill('Ready');
  await panel.getByRole('button', { name: 'Add' }).click();
  // Waits until the attempt to add is over. Read earlier, the fields would still be filled even if
  // a failure emptied them.
  await panel.locator('[aria-busy=false]', { hasText: 'Add' }).waitFor();
  // The values come in page order: the message, then the name and the text of the template.
  const typed = await panel.getByRole('textbox').evaluateAll((fields: HTMLInputElement[]) => fields.map(({ value }) => value));
  expect(typed).toEqual(['Lunch is ready', 'Lunch', 'Ready']);
});
