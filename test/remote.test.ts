/*
 * Works the "Remote & sync" settings as an operator would, from both sides: first other devices
 * reach this studio, then this studio follows another. `openTab` opens the studio on a free port
 * and hands out the regions of the dialog. The tests act through these and compare what is shown
 * with the stored settings, with real requests or with a second program.
 */
import { expect, test } from 'vitest';
import { freePorts } from './freePorts.ts';
import { openChurchStudio } from './openChurchStudio.ts';
import { openRemote } from './openRemote.ts';

async function openTab() {
  const port = await freePorts();
  const { page } = await openChurchStudio(({ settings }) => settings.set('remote.port', port));
  await page.getByRole('button', { name: 'Settings' }).click();
  const dialog = page.getByRole('dialog', { name: 'Settings' });
  await dialog.getByRole('button', { name: 'Remote & sync' }).click();
  const section = (name: string) => dialog.getByRole('region', { name });
  // The key goes in as an argument, because the function runs in the page and cannot see the
  // variables of the test.
  const setting = (key: 'remote.port' | 'remote.pin') => page.evaluate(async (asked) => (await orv.getState()).settings[asked], key);
  return {
    page,
    port,
    dialog,
    control: section('Remote control'),
    paired: section('Paired devices'),
    follow: section('Follow another'),
    setting,
  };
}

test('the operator turns remote control on, moves it to another port, and a phone that pairs is listed until he removes it', async () => {
  const { page, port, control, paired, setting } = await openTab();
  await control.getByRole('checkbox', { name: 'Remote control on' }).click();
  // Remote control takes three ports in a row: the chosen one and the two after it.
  await control.getByText(`HTTPS ${port + 1} · TCP ${port + 2}`).waitFor();
  await control.getByText('Not running').waitFor({ state: 'detached' });

  const field = control.getByRole('textbox', { name: 'Port' });
  // The letter is dropped and 80 remains, which is below 1024 and refused. The upper limit of
  // 65533 leaves room for the two further ports, up to 65535.
  await field.fill('8x0');
  await field.press('Enter');
  await page.getByRole('alert').getByText('Choose a port from 1024 to 65533').waitFor();
  expect(await field.inputValue()).toBe('80');
  const other = await freePorts();
  await field.fill(String(other));
  await field.press('Enter');
  await expect.poll(() => setting('remote.port')).toBe(other);

  const before = await setting('remote.pin');
  await control.getByRole('button', { name: 'New PIN' }).click();
  // Read before it has changed, the setting would still give the old PIN, and pairing would be
  // tried with that.
  await expect.poll(() => setting('remote.pin')).not.toBe(before);
  const pin = await setting('remote.pin');
  await control.getByText(String(pin)).waitFor();
  // The phone pairs over the new port with the new PIN, so a 200 proves that both are in force.
  const pair = () => fetch(`http://127.0.0.1:${other}/api/v1/pair`, { method: 'POST', body: JSON.stringify({ pin, name: 'Ana’s phone' }) });
  // `String` turns a failed connection into a text, which is not 200, so the poll asks again.
  await expect.poll(() => pair().then(({ status }) => status, String)).toBe(200);
  const phone = paired.getByRole('listitem').filter({ hasText: 'Ana’s phone' });
  await phone.getByRole('button', { name: 'Remove' }).click();
  await paired.getByText('None yet.').waitFor();
});

test('this computer follows another one with its PIN, and says why it cannot', async () => {
  const [leader, { page, follow }] = await Promise.all([openRemote(), openTab()]);
  const address = `127.0.0.1:${leader.port}`;
  const start = follow.getByRole('button', { name: 'Follow' });
  await follow.getByRole('textbox', { name: 'Leader address' }).fill(address);
  const pin = follow.getByRole('textbox', { name: 'Leader PIN' });
  await pin.fill('12345');
  expect(await start.isDisabled()).toBe(true);
  // The wrong PIN must be sure to differ from the leader's: if that is 111111, 222222 is typed.
  await pin.fill(leader.pin() === '111111' ? '222222' : '111111');
  await start.click();
  await page.getByRole('alert').getByText('That PIN is not right.').waitFor();

  await pin.fill(leader.pin());
  await pin.press('Enter');
  await follow.getByText(`Following ${address}`).waitFor();
  await leader.orv.show.goLive({ serviceItemId: 'grace' });
  await follow.getByText('ms behind').waitFor();
  await follow.getByRole('button', { name: 'Stop following' }).click();
  await follow.getByRole('textbox', { name: 'Leader address' }).waitFor();
});
