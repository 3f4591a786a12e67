/*
 * Walks phones through pairing and a service, and compares what they show with what the program
 * holds. A phone is a browser page, used by its labels and buttons, while `orv` asks or changes
 * the program directly. A press only starts something, so the steps wait for the phone or poll the
 * program before they rely on the result. Within a test each step builds on the state left by
 * those before it, so their order matters.
 */
import type { Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { openPhones } from './openPhones.ts';

/**
 * A string must be the whole name, since a part of it would match otherwise; a pattern decides for
 * itself.
 */
const press = (phone: Page, name: string | RegExp) => phone.getByRole('button', { name, exact: typeof name === 'string' }).click();
const card = (phone: Page, name: string) => phone.getByRole('region', { name, exact: true });

test('a phone pairs, loses the computer and returns by itself, until the operator removes it', async () => {
  const { openPhone, pin, orv } = await openPhones();
  const phone = await openPhone();
  // Nothing that a phone lacks here may be used: no real one trusts the computer in the booth.
  expect(await phone.evaluate(() => window.isSecureContext)).toBe(false);
  const typePin = async (text: string) => {
    await phone.getByLabel('PIN').fill(text);
    await press(phone, 'Pair this phone');
  };
  await typePin('a12');
  await phone.getByRole('alert').getByText('Enter the PIN').waitFor();
  // This is never the real PIN: one that starts with 1 is met with 2222, any other, such as 4711,
  // with 1111.
  await typePin(pin().startsWith('1') ? '2222' : '1111');
  await phone.getByRole('alert').getByText('That PIN is not right').waitFor();
  await phone.getByLabel('Language').selectOption('Français');
  // The complaint already on the phone changes its language without another try, and so does the
  // label, which has to be looked up as "Langue" next.
  await phone.getByRole('alert').getByText('Ce code PIN n’est pas le bon').waitFor();
  await phone.getByLabel('Langue').selectOption('English');
  await typePin(pin());
  await card(phone, 'Live').getByText('Nothing live').waitFor();

  await orv.settings.set('remote.enabled', false);
  await phone.getByRole('status').getByText('Reconnecting…').waitFor();
  await press(phone, 'Next');
  await phone.getByRole('alert').getByText('Not connected to Orvella').waitFor();
  await orv.settings.set('remote.enabled', true);
  // Being in the page is enough here: the word need not be visible.
  await phone.getByRole('status').getByText('Connected', { exact: true }).waitFor({ state: 'attached' });

  // It was opened with the PIN of a sign in the hall: removed once, it pairs again; removed twice, it asks.
  await phone.goto(`http://booth.test/?pin=${pin()}&from=hall`);
  await card(phone, 'Live').waitFor();
  expect(phone.url()).toBe('http://booth.test/?from=hall');
  const remove = async () => {
    const [client] = (await orv.getState()).remote.clients;
    await orv.remote.removeClient(client?.id ?? '');
    return client?.id;
  };
  const first = await remove();
  // Gives [true] while the old client is listed, [] while there is none, and [false] once exactly
  // one with a new id has come.
  await expect.poll(async () => (await orv.getState()).remote.clients.map(({ id }) => id === first)).toEqual([false]);
  await card(phone, 'Live').waitFor();
  // Removed while it is cut off, the phone can learn of it only when it comes back.
  await orv.settings.set('remote.enabled', false);
  await remove();
  await orv.settings.set('remote.enabled', true);
  await phone.getByRole('alert').getByText('This phone is no longer paired').waitFor();
});

test('a phone runs a service from its countdown to the last message', async () => {
  const { openPhone, pin, orv } = await openPhones();
  const phone = await openPhone(`/?pin=${pin()}`);
  // Counts from one: the song at index 1 reads "Amazing Grace 2". Null when nothing is live.
  const onScreens = async () => {
    const { live } = await orv.getShow();
    return live && `${live.item.title} ${live.index + 1}`;
  };
  const layers = async () => (await orv.getState()).layers;
  const service = card(phone, 'Service');
  // "Live" may stand before the title, so the same locator finds a row before and after it goes
  // live.
  const row = (title: string) => service.getByRole('button', { name: new RegExp(`^(Live )?${title}`) });

  await row('We begin soon').click();
  const countdown = card(phone, 'Countdown');
  await countdown.getByRole('button', { name: /A minute more/ }).click();
  await countdown.getByText('6:00').waitFor();
  // It has no slide, and yet the hall sees it.
  expect(await card(phone, 'Live').getByText('Slide cleared').count()).toBe(0);
  await countdown.getByRole('button', { name: 'Pause' }).click();
  await countdown.getByText('Paused').waitFor();

  await row('Amazing Grace').click();
  await card(phone, 'Live').getByText('Amazing grace, how sweet the sound').waitFor();
  await countdown.waitFor({ state: 'detached' });
  await press(phone, 'Next');
  await card(phone, 'Live').getByText('2/6').waitFor();
  expect(await onScreens()).toBe('Amazing Grace 2');

  // The song is edited meanwhile: its open slides are those of now.
  await press(phone, "Show Amazing Grace's slides");
  // The slides must be open before the song is saved, or the list would not have to follow the
  // edit.
  await service.getByRole('button', { name: /Twas grace/ }).waitFor();
  const song = await orv.songs.get('grace');
  if (!song) throw new Error('The song is gone');
  await orv.songs.save({ ...song, arrangement: ['Verse 2', 'Verse 1', 'Verse 2'] });
  await expect
    .poll(() =>
      service
        .getByRole('button', { name: /^Verse/ })
        .first()
        .textContent(),
    )
    .toContain('Twas grace');
  // Verse 2 now comes first with slides 1 and 2, so the second part of Verse 1 is slide 4.
  await service.getByRole('button', { name: /^Verse 1 \(2/ }).click();
  await expect.poll(onScreens).toBe('Amazing Grace 4');

  await orv.show.preview({ serviceItemId: 'notices' }, 1);
  await card(phone, 'Preview').getByRole('button', { name: 'Go live' }).click();
  await expect.poll(onScreens).toBe('Notices 2');
  for (const name of ['Logo', 'Black']) {
    await press(phone, name);
    await phone.getByRole('button', { name, pressed: true }).waitFor();
  }
  await press(phone, 'Clear');
  await phone.getByRole('button', { name: 'Clear', pressed: true }).waitFor();
  expect((await layers()).slide).toBeNull();

  const message = card(phone, 'Message');
  await message.getByRole('textbox').fill('  Car 12, please move ');
  await message.getByText('Ticker').click();
  await message.getByText('Stage').click();
  await press(phone, 'Show message');
  await message.getByText('On screen · Ticker · Stage').waitFor();
  // Sending empties the field, and the blanks typed around the text do not reach the program.
  expect(await message.getByRole('textbox').inputValue()).toBe('');
  expect((await layers()).messages).toMatchObject({ text: 'Car 12, please move', style: 'ticker', targets: 'stage' });
  await press(phone, 'Take down');
  await expect.poll(async () => (await layers()).messages).toBeNull();
});
