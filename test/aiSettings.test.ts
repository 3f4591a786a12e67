/*
 * Works the AI settings dialog as an operator does, with keys, clicks and a dragged slider, and
 * checks the outcome in the visible text or through the page's `orv` object. Each test opens a
 * studio of its own and then the dialog by its shortcut. Where an outside service is involved, its
 * helper is opened first, because the studio takes that helper's environment when it starts; the
 * test can then change how the service behaves halfway through.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openChurchStudio } from './openChurchStudio.ts';
import { openKeyServices } from './openKeyServices.ts';
import { openModelServer } from './openModelServer.ts';
import { openStudio } from './openStudio.ts';

async function openAiSettings(page: Page): Promise<void> {
  // A key press is not repeated as a locator's wait is, so one sent before the page stands would
  // be lost.
  await page.getByRole('main').waitFor();
  await page.keyboard.press('Control+Shift+I');
}

test('a key of an online service is refused, accepted and removed, and does not stay on the page', async () => {
  const { environment, is } = await openKeyServices({ known: 'a-key-that-is-known' });
  const { page } = await openStudio(undefined, environment);
  await openAiSettings(page);
  const row = page.getByRole('listitem').filter({ hasText: 'Deepgram' });
  const field = row.getByRole('textbox', { name: 'Paste the Deepgram key' });
  // Looks in this row's status alone, so a message about another service does not count. The wait
  // fails by itself when the text does not come.
  const says = (text: string | RegExp) => row.getByRole('status').getByText(text).waitFor();

  await field.fill('a-key-that-nobody-knows');
  await field.press('Enter');
  await says('The service refused this key.');
  // A refused key stays in the field, where a typing mistake can be mended; an accepted one must
  // be gone from the page.
  expect(await field.inputValue()).toBe('a-key-that-nobody-knows');

  await field.fill('a-key-that-is-known');
  await row.getByRole('button', { name: 'Save' }).click();
  await says('Saved: Deepgram accepted the key.');
  expect(await field.inputValue()).toBe('');
  // Without exact, 'Saved' would also match the status text 'Saved: Deepgram accepted the key.',
  // and a locator that finds two elements fails.
  await row.getByText('Saved', { exact: true }).waitFor();

  await row.getByRole('button', { name: 'Remove' }).click();
  await says('The Deepgram key is removed.');
  await row.getByText('Not set').waitFor();

  // From here the service does not answer. The same key as before is now kept, but with a warning
  // that it is unchecked.
  is('away');
  await field.fill('a-key-that-is-known');
  await field.press('Enter');
  await says('Saved, but Deepgram could not be reached to check it');
});

test('saved quotations are changed, shown and planned where they stand', async () => {
  const { page } = await openChurchStudio();
  await openAiSettings(page);
  const dialog = page.getByRole('dialog', { name: 'Settings' });
  const quotes = dialog.getByRole('list', { name: 'Saved quotations' });
  const field = (name: string) => dialog.getByRole('textbox', { name });

  // The empty name is there for the text that takes its place in the list, checked below.
  for (const [text, attribution] of [
    ['Be still.', ''],
    ['He is no fool who gives what he cannot keep.', 'Jim Elliot'],
  ] as const) {
    await field('Quotation').fill(text);
    await field('Who said it').fill(attribution);
    await dialog.getByRole('button', { name: 'Save quotation' }).click();
    // The form empties itself after saving. Filling in the next quotation before that could lose
    // it to the clearing.
    await expect.poll(() => field('Quotation').inputValue()).toBe('');
  }
  // Locators look anew at each use: `still` is whichever item comes first and `fool` whichever
  // comes last. Once one of the two is removed, both would mean the same item.
  const [still, fool] = [quotes.getByRole('listitem').first(), quotes.getByRole('listitem').last()];
  await still.getByText('— No name saved').waitFor();

  // Both fields are left in one movement, before the studio hears of the first change.
  await still.getByRole('button', { name: 'Edit' }).click();
  // Looked up inside the list, because the form for a new quotation has fields with the same names
  // elsewhere in the dialog.
  await quotes.getByRole('textbox', { name: 'Quotation' }).fill('Be still, my soul.');
  await quotes.getByRole('textbox', { name: 'Who said it' }).fill('Katharina von Schlegel');
  await quotes.getByRole('button', { name: 'Done' }).click();
  await still.getByText('“Be still, my soul.”').waitFor();
  await still.getByText('— Katharina von Schlegel').waitFor();

  await fool.getByRole('button', { name: 'Live' }).click();
  // The live item takes its title from the name of the speaker, not from the words.
  await expect.poll(() => page.evaluate(async () => (await orv.getShow()).live?.item.title)).toBe('Jim Elliot');
  await fool.getByRole('button', { name: 'Add to the service' }).click();
  await page.getByText('Jim Elliot added to the service').first().waitFor();
  await fool.getByRole('button', { name: 'Remove' }).click();
  await expect.poll(() => quotes.getByRole('listitem').count()).toBe(1);
});

test('the threshold can be set before Auto mode is on, and is one step to undo, however far its slider was moved', async () => {
  const { page } = await openStudio();
  await openAiSettings(page);
  const slider = page.getByRole('slider', { name: 'Auto mode threshold' });
  const box = await slider.boundingBox();
  if (!box) throw new Error('There is no slider');
  // Turns a share of the slider's width into a point on the page, at half its height. With a box
  // that starts at 100 and is 200 wide, 0.9 gives 280.
  const at = (share: number) => [box.x + box.width * share, box.y + box.height / 2] as const;
  await page.mouse.move(...at(0.9));
  await page.mouse.down();
  // Ten moves within one press change the value many times, which is what the single undo below
  // has to take back.
  await page.mouse.move(...at(0.5), { steps: 10 });
  await page.mouse.up();
  const threshold = () => page.evaluate(async () => (await orv.getState()).settings['ai.autoThreshold']);
  // One decimal place means less than 0.05 away from 0.75, which leaves room for the slider's
  // steps and for where exactly the mouse lands.
  await expect.poll(threshold).toBeCloseTo(0.75, 1);
  await page.evaluate(() => orv.history.undo());
  // The value from before the press. A step of its own for the press or for a single move would
  // leave some other number here.
  expect(await threshold()).toBe(0.95);
});

test('a speech model is offered; its download is stopped, goes on where it was, and can be removed again', async () => {
  const server = await openModelServer();
  // Held partway, so that the download cannot finish before it is cancelled.
  server.holdAt(20_000_000);
  const { page, clock } = await openStudio(undefined, server.environment);
  await openAiSettings(page);
  const dialog = page.getByRole('dialog', { name: 'Settings' });
  const model = dialog.getByRole('listitem').filter({ hasText: 'Accurate (large-v3-turbo)' });
  const press = (name: string) => model.getByRole('button', { name }).click();

  await dialog.getByRole('checkbox', { name: 'Listening on' }).click();
  await dialog.getByText('No speech model is on this computer.').waitFor();
  const offer = dialog.getByRole('region', { name: 'Download the Accurate (large-v3-turbo) speech model?' });
  await offer.getByRole('button', { name: 'Download' }).click();
  await expect
    .poll(() => {
      // Time is moved on within the poll, so that progress which waits for this clock can appear
      // between two looks.
      clock.pass(300);
      return model.getByText(/ MB of 30.7 MB · \d+%/).count();
    })
    .toBe(1);
  expect(await offer.count()).toBe(0);
  await press('Cancel downloading');
  await model.getByText(/^Paused at .* of 30.7 MB/).waitFor();
  await page.getByRole('contentinfo').getByText('Speech model download paused').waitFor();

  // Lets the server go beyond the point where it held the first download.
  server.breakAt();
  await press('Download');
  await model.getByText('Downloaded · 30.7 MB').waitFor();
  // The places from which the server was asked to send: first the beginning, then somewhere
  // further on. A download that started over would show a second 0.
  expect(server.asked).toEqual([0, expect.any(Number)]);
  expect(server.asked[1]).toBeGreaterThan(0);
  // Listening was switched on before there was a model, so it has to begin by itself once the
  // download is complete.
  await dialog.getByText('Listening with large-v3-turbo').waitFor();

  await press('Remove');
  await page.getByRole('button', { name: 'Yes' }).click();
  await model.getByText('Not on this computer · 30.7 MB to download').waitFor();
});
