import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openChurchStudio } from './openChurchStudio.ts';

const live = (page: Page) => page.evaluate(async () => (await orv.getShow()).live?.item.title ?? null);
const says = (page: Page, text: string) => page.getByRole('status').getByText(text).waitFor();

/** The sample church at midnight, with the tab of its schedules. */
async function openAutomation() {
  const { page, clock } = await openChurchStudio();
  await page.clock.setFixedTime(0);
  await page.getByRole('tab', { name: 'Automation' }).click();
  const schedule = (name: string) => page.getByRole('list', { name: 'Schedules' }).getByRole('listitem').filter({ hasText: name });
  return {
    page,
    schedule,
    dialog: page.getByRole('dialog'),
    async open(row: string) {
      await page.getByRole('button', { name: new RegExp(`\\. ${row},`) }).click({ button: 'right' });
      await page.getByRole('menuitem', { name: 'Schedule…' }).click();
    },
    /** Until it has come to that. */
    async passUntil(title: string | null) {
      await expect
        .poll(async () => {
          clock.pass(1000);
          return live(page);
        })
        .toBe(title);
    },
  };
}

test('a row is scheduled from its menu, plays a minute later and gives the screens back', async () => {
  const { page, dialog, open, passUntil, schedule } = await openAutomation();
  await open('Notices');
  await dialog.getByLabel('Time', { exact: true }).fill('00:01');
  await dialog.getByLabel('Time zone').selectOption('UTC');
  await dialog.getByRole('radio', { name: 'Go back to what was live' }).click();
  await dialog.getByText('Next: Notices, Thu').waitFor();
  await dialog.getByRole('button', { name: 'Save' }).click();
  await says(page, 'Schedule saved: Notices');
  await schedule('Notices · on Live · once · Thu').waitFor();

  await page.evaluate(() => orv.show.liveAt('grace', 1));
  await passUntil('Notices');
  await says(page, 'Playing: Notices (Notices)');
  await passUntil('Amazing Grace');
  const log = page.getByRole('list', { name: 'Log' }).getByRole('listitem');
  await expect
    .poll(() => log.allTextContents())
    .toEqual([expect.stringContaining('DoneNotices'), expect.stringContaining('StartedNotices')]);
  await schedule('not due again').waitFor();
});

test('a schedule is changed, switched off and cancelled; what could never play is not saved', async () => {
  const { page, dialog, schedule } = await openAutomation();
  await page.getByRole('button', { name: 'Schedule this service…' }).click();
  const save = dialog.getByRole('button', { name: 'Save' });
  await save.click();
  const row = schedule('Sunday');

  await row.getByRole('button', { name: 'Edit…' }).click();
  const date = dialog.getByLabel('Date', { exact: true });
  await date.fill('');
  await dialog.getByText('Next: Sunday').waitFor();
  await dialog.getByRole('radio', { name: 'On chosen days' }).click();
  expect(await date.inputValue()).toBe('1970-01-01');
  await dialog.getByRole('checkbox', { name: 'Thu' }).uncheck();
  await dialog.getByText('not due again').waitFor();
  expect(await save.isDisabled()).toBe(true);
  for (const day of ['Fri', 'Mon']) await dialog.getByRole('checkbox', { name: day }).check();
  await dialog.getByRole('textbox', { name: 'Name' }).fill('Foyer');
  await save.click();
  await schedule('All of Sunday, in order · on Live · on Mon, Fri · Fri').getByText('Foyer').waitFor();

  await schedule('Foyer').getByRole('button', { name: 'Turn off' }).click();
  await schedule('on Mon, Fri · off').waitFor();
  await page.getByText('Nothing scheduled').waitFor();
  await schedule('Foyer').getByRole('button', { name: 'Cancel schedule' }).click();
  await page.getByRole('button', { name: 'Yes' }).click();
  await page.getByText('No schedules yet.').waitFor();
});
