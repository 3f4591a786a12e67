/*
 * Drives the Backups dialog of a running studio and checks the result both on the page and in the
 * folder on disk. Each test starts from openBackups, which leaves one usable backup and one that
 * lacks its details, so row counts begin at two. The restore tests depend on order: the handler
 * that holds the call goes in before the click, and the first studio has to be gone before the
 * same folder is opened again to read the report.
 */
import { existsSync, readdirSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { IPC } from '../src/bridge/channels.ts';
import { later } from './later.ts';
import { openStudio } from './openStudio.ts';
import { usedFolder } from './startProgram.ts';

/** With one backup, and one whose details are lost. */
async function openBackups(folder = usedFolder()) {
  const studio = await openStudio(folder);
  const { page } = studio;
  await page.getByRole('main').waitFor();
  // Awaited first, so that the usable backup is complete, and because writeFileSync below makes no
  // folders of its own.
  await page.evaluate(() => orv.backups.backUp());
  const backups = join(folder, 'backups');
  writeFileSync(join(backups, '20260614-093000-000-001-daily.db.gz'), '');
  await page.keyboard.press('Control+Shift+U');
  const dialog = page.getByRole('dialog', { name: 'Backups' });
  return { ...studio, dialog, backups, row: dialog.getByRole('list', { name: 'Backups' }).getByRole('listitem') };
}

test('a backup without its details says why it cannot be restored, and can be deleted', async () => {
  const { page, dialog, row, backups } = await openBackups();
  const lost = row.filter({ hasText: 'Its details file is missing, so it cannot be checked.' });
  expect(await lost.getByRole('button', { name: /^Restore/ }).isDisabled()).toBe(true);
  await lost.getByRole('button', { name: 'Delete the backup of 20260614-093000-000-001-daily' }).click();
  await page.getByRole('alertdialog').getByRole('button', { name: 'Yes' }).click();
  await lost.waitFor({ state: 'detached' });
  expect(await row.count()).toBe(1);
  // Two files are left for the one backup that remains, so nothing of the deleted one stays on
  // disk.
  expect(readdirSync(backups)).toHaveLength(2);

  await dialog.getByRole('button', { name: 'Back up now' }).click();
  await page.getByRole('status').getByText('Backed up: 0 songs · 0 presentations · 0 media files · 1 service').waitFor();
  await expect.poll(() => row.count()).toBe(2);
});

test('a number of backups to keep is saved when it has been typed whole, and only if it is one', async () => {
  const { page, dialog } = await openBackups();
  const kept = dialog.getByRole('spinbutton', { name: 'Daily backups' });
  const saved = () => page.evaluate(async () => (await orv.getState()).settings['backup.keepDaily']);
  // Zero, 366, a fraction and an empty field are all turned down on Enter, and the field goes back
  // to the saved 14.
  for (const wrong of ['0', '366', '2.5', '']) {
    await kept.fill(wrong);
    await kept.press('Enter');
    await expect.poll(() => kept.inputValue()).toBe('14');
  }
  // Escape undoes the typing and leaves the dialog open, since the field can still be read.
  await kept.fill('1');
  await kept.press('Escape');
  expect(await kept.inputValue()).toBe('14');

  // A 1 would be a number in its own right, yet the setting stays 14 while the field is being
  // typed in. The 6 makes it 16, and the click outside both closes the dialog and saves that.
  await kept.fill('1');
  expect(await saved()).toBe(14);
  await kept.pressSequentially('6');
  await page.mouse.click(5, 5);
  await dialog.waitFor({ state: 'detached' });
  await expect.poll(saved).toBe(16);
});

test('nothing leaves a restore while it is made ready, and one that fails leads back to the backups', async () => {
  const { page, desktop, dialog, row } = await openBackups();
  // The backup without details has its button disabled, so asking for an enabled one finds exactly
  // one button.
  const restore = row.getByRole('button', { name: /^Restore/, disabled: false });
  const question = page.getByRole('alertdialog', { name: 'Restore this backup' });
  await restore.click();
  await question.getByText('That is the same number of songs').waitFor();
  await page.keyboard.press('Escape');
  await question.waitFor({ state: 'detached' });
  expect(await dialog.isVisible()).toBe(true);

  // Does nothing until the restore call arrives and puts its own reject here.
  let fail = () => {};
  // Taken before the handler is replaced, so that calls other than the restore still get their
  // usual answer.
  const answer = desktop.answering(IPC.call);
  desktop.onCall(IPC.call, (from, ...call) => {
    if (call[0] !== 'backups.restore') return answer(from, ...call);
    // Left pending on purpose: the studio stays in its waiting state until fail is called.
    return new Promise((_, reject) => {
      fail = () => reject(new Error('The disk is full'));
    });
  });
  await restore.click();
  await page.keyboard.press('Enter');
  const restarting = page.getByRole('alertdialog', { name: 'Getting the backup ready…' });
  await restarting.waitFor();
  // Escape, a click outside and a shortcut are each tried; the waiting dialog has to outlast all
  // three.
  await page.keyboard.press('Escape');
  await page.mouse.click(5, 5);
  await page.keyboard.press('Control+Shift+O');
  expect(await restarting.isVisible()).toBe(true);
  expect(await dialog.count()).toBe(0);

  fail();
  await page.getByRole('alert').getByText('The disk is full').waitFor();
  await restore.waitFor();
  expect(await question.count()).toBe(0);
});

test('the studio tells once what became of a restore, and names the files that the library lacks', async () => {
  const folder = usedFolder((db) => {
    const row = db.prepare("INSERT INTO media (id, kind, path, file_name, size_bytes) VALUES (@name, 'image', @name, @name, 1)");
    // Twelve rows go into the database but no file is made for them, so the restored library names
    // media that the disk lacks.
    for (let number = 1; number <= 12; number++) row.run({ name: `lake ${number}.jpg` });
  });
  const { page, desktop, row, close } = await openBackups(folder);
  await row.getByRole('button', { name: /^Restore/, disabled: false }).click();
  await page.keyboard.press('Enter');
  await expect.poll(() => existsSync(join(folder, 'library/restore.json'))).toBe(true);
  await page.getByRole('alertdialog', { name: 'Restoring the library…' }).waitFor();
  await close();
  desktop.quit();
  await new Promise<void>(later);

  const { page: next } = await openStudio(folder);
  const report = next.getByRole('dialog', { name: 'Library restored' });
  await report.getByText('12 media files in the restored library are no longer on this computer.').waitFor();
  // Ten names are listed and the rest is summed up. Dropping the first eight leaves lake 9, lake
  // 10 and a last line for 12 - 10 = 2 more.
  expect((await report.getByRole('listitem').allTextContents()).slice(8)).toEqual(['lake 9.jpg', 'lake 10.jpg', 'and 2 more']);
  await next.keyboard.press('Enter');
  await report.waitFor({ state: 'detached' });
  await next.reload();
  // Without this wait the count could be taken of a page that has not drawn yet, and zero would
  // prove nothing.
  await next.getByRole('main').waitFor();
  expect(await report.count()).toBe(0);
});
