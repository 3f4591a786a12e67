/*
 * Works the "Web & timers" tab of the studio by roles and names, as an operator would, and then
 * asks the page's `orv` what came of it. `openExtras` gives a test a studio with that tab open,
 * and `block`, which narrows a search to one named region, since a button such as Add occurs in
 * more than one. Within a test the steps build on one another: what was made live or added earlier
 * is still there when later lines check it.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openChurchStudio } from './openChurchStudio.ts';

const show = (page: Page) =>
  page.evaluate(async () => {
    const { preview, live } = await orv.getShow();
    return { preview: preview?.item.title, live: live?.item.title };
  });
/**
 * Without a service this is an empty list, so `at(-1)` gives undefined and the match that follows
 * fails.
 */
const items = (page: Page) => page.evaluate(async () => (await orv.getState()).service?.items.map(({ item }) => item) ?? []);

async function openExtras() {
  const studio = await openChurchStudio();
  await studio.page.getByRole('tab', { name: 'Web & timers' }).click();
  return { ...studio, block: (name: string) => studio.page.getByRole('region', { name }) };
}

test('a countdown and an announcement are tried, shown and put into the service, and so is a web page', async () => {
  const { page, block } = await openExtras();
  const countdown = block('Countdown');
  await countdown.getByRole('combobox', { name: 'Countdown kind' }).selectOption('For a length of time');
  await countdown.getByRole('spinbutton', { name: 'Minutes' }).fill('0.5');
  await countdown.getByRole('textbox', { name: 'Countdown label' }).fill('Soon');
  await countdown.getByRole('button', { name: 'Go live' }).click();
  await expect.poll(() => show(page)).toMatchObject({ live: 'Soon' });
  await countdown.getByRole('button', { name: 'Add' }).click();
  await page.getByRole('status').getByText('Soon added to the service').waitFor();
  // Half a minute, typed as 0.5, is stored as 30 seconds.
  expect((await items(page)).at(-1)).toMatchObject({ countdown: { mode: 'for', seconds: 30, label: 'Soon', fullscreen: true } });

  const announcement = block('Announcement');
  expect(await announcement.getByRole('button', { name: 'Preview' }).isDisabled()).toBe(true);
  await announcement.getByRole('textbox', { name: 'Announcement title' }).fill('Lunch');
  await announcement.getByRole('textbox', { name: 'Announcement text' }).fill('At noon');
  await announcement.getByRole('button', { name: 'Preview' }).click();
  // Both places are compared, so a preview must leave the countdown live.
  await expect.poll(() => show(page)).toEqual({ preview: 'Lunch', live: 'Soon' });

  const web = block('Web page');
  await web.getByRole('textbox', { name: 'Web address' }).fill('example.org/give');
  await web.getByRole('button', { name: 'Add' }).click();
  await page.getByRole('status').getByText('example.org/give added to the service').waitFor();
  // The address was typed without a scheme. The notice repeats it as typed, while the item carries
  // it with https.
  expect((await items(page)).at(-1)).toMatchObject({ type: 'web', url: 'https://example.org/give' });

  await page.getByRole('button', { name: 'Show the clock in the corner' }).click();
  await page.getByRole('button', { name: 'Hide the clock' }).click();
  await page.getByRole('button', { name: 'Show the clock in the corner' }).waitFor();
});

test('pictures take turns before the service in the order in which they were ticked; a single one has no timer', async () => {
  const { page, block } = await openExtras();
  const before = block('Before the service');
  const tick = (name: string) => before.getByRole('checkbox', { name }).click();
  // The new item goes in at the front, so the length is polled before index 0 is read: on the
  // second call that could otherwise still be the item of the first.
  const add = async () => {
    const count = (await items(page)).length;
    await before.getByRole('button', { name: 'Add at the start of the service' }).click();
    await expect.poll(async () => (await items(page)).length).toBe(count + 1);
    return (await items(page))[0];
  };

  await tick('redThenBlue.webm');
  await tick('dawn.jpg');
  await tick('lake.jpg');
  await tick('dawn.jpg');
  await tick('bell.ogg');
  await before.getByRole('spinbutton', { name: 'Seconds each' }).fill('1');
  // dawn.jpg was ticked twice and is out again, which leaves the film and the lake. The typed 1
  // second comes out as 2.
  expect(await add()).toMatchObject({
    advanceEverySec: 2,
    countdown: { announcements: ['film', 'lake'], music: ['bell'], fadeSec: 8, fullscreen: false, advanceAtZero: true },
  });
  // The ticks outlast the adding, so this click takes the film out and leaves the lake alone.
  await tick('redThenBlue.webm');
  expect(await add()).toMatchObject({ advanceEverySec: null, countdown: { announcements: ['lake'] } });
});
