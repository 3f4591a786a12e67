import { once } from 'node:events';
import { expect, test } from 'vitest';
import { openBooth } from '../openBooth.ts';
import { GROUND } from '../rig/judge.ts';

test('a typed line stands on the second display, and a second start only brings the studio to the front', async () => {
  const booth = await openBooth({ displays: 2 });
  const screen = await booth.displays.watch(1);
  await screen.shown('#000000');

  await booth.studio.getByRole('tab', { name: 'Text' }).click();
  await booth.studio.getByRole('textbox').fill('Be Thou my vision');
  await booth.studio.keyboard.press('Enter');
  await screen.showsSome('#ffffff');

  const second = booth.start();
  let said = '';
  second.stdout.on('data', (text) => {
    said += text;
  });
  const [exitCode] = await once(second, 'close');
  expect([exitCode, said]).toEqual([0, 'Orvella is already running\n']);
  expect(booth.log()).not.toContain(' ERROR ');
  expect(booth.log().match(/ starting /g)).toHaveLength(1);
});

test('when the main process is killed, no browser stays behind', async () => {
  const booth = await openBooth({ displays: 2 });
  const screen = await booth.displays.watch(1);
  await screen.shown('#000000');
  booth.program.kill('SIGKILL');
  await screen.shown(GROUND);
});
