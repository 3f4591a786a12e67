/*
 * Takes sermon notes through the studio's dialog: blank text, a file that is refused, then slides
 * in the service.
 */
import { writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openChurchStudio } from './openChurchStudio.ts';

const NOTES = `Faith over fear
Pastor Ruth Adeyemi
Text: Joshua 1:9

1. God is with us — Isaiah 41:10
2. Fear shrinks when we remember what God has done
3. Faith takes the next step — Hebrews 11:8`;

test('notes are pasted, kept when a file cannot be read, and become slides of the service', async () => {
  const { page, desktop, folder } = await openChurchStudio();
  const dialog = page.getByRole('dialog', { name: 'Slides from sermon notes' });
  await page.keyboard.press('Control+Shift+N');
  const field = dialog.getByRole('textbox', { name: 'Sermon notes' });
  const make = dialog.getByRole('button', { name: 'Make slides' });
  const openFile = dialog.getByRole('button', { name: 'Open a file…' });
  // A space and a line break are typed straight into the dialog, which has the focus once opened;
  // blank text makes no slides.
  await page.keyboard.type(' \n');
  expect(await make.isDisabled()).toBe(true);

  await field.fill(NOTES);
  // He cancels the first time.
  await openFile.click();
  const old = join(folder, 'Old.doc');
  writeFileSync(old, Buffer.from('d0cf11e0a1b11ae1', 'hex'));
  // Only now is there a path to answer with, so the second click gets the file.
  desktop.answers.paths.push([old]);
  await openFile.click();
  await page.getByRole('alert').getByText('"Old.doc" is an older Word (.doc) file').waitFor();
  // The refusal leaves the pasted text untouched.
  expect(await field.inputValue()).toBe(NOTES);
  // What comes next would be said after it.
  await page.getByRole('button', { name: 'Dismiss' }).click();

  await make.click();
  await page.getByText('7 slides from “Faith over fear” added to the service in 0.0 s').waitFor();
  await dialog.waitFor({ state: 'detached' });
  // A reference from the last line of the notes shows that they were read to their end.
  await page.getByText('Hebrews 11:8', { exact: true }).first().waitFor();
});
