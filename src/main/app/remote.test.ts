/*
 * Runs the remote control from end to end: a phone and a control app pair, the app moves the show
 * on, and both hear of the same state.
 */
import { expect, test } from 'vitest';
import { onScreens } from '../../../test/onScreens.ts';
import { openRemote } from '../../../test/openRemote.ts';
import type { ApiState } from '../../shared/remote/apiState.ts';

test('a control app pairs with the PIN and presses next, and the phones see it', async () => {
  const { parts, orv, clock, ask, pin, pair, openSocket } = await openRemote();
  const phone = await openSocket(await pair('Ana'));
  // Spaces around the PIN are forgiven. In the name the line break becomes a space and the whole
  // is cut to 60 characters: "Panel " takes 6, which leaves 54 of the 80 x.
  const answer = await ask('/api/v1/pair', { body: { pin: ` ${pin()} `, name: `Panel\n${'x'.repeat(80)}` } });
  const { token } = await answer.json();
  expect((await orv.getState()).remote).toMatchObject({
    connected: 1,
    clients: [
      { name: `Panel ${'x'.repeat(54)}`, kind: 'device' },
      { name: 'Ana', kind: 'remote' },
    ],
  });

  await ask('/api/v1/actions/live', { token, body: { itemId: 'grace' } });
  expect((await ask('/api/v1/actions/next', { token, method: 'POST' })).status).toBe(200);
  expect(onScreens(parts.layers.get())).toMatchObject({ slide: expect.stringContaining('I once was lost') });

  clock.pass(500);
  const state: ApiState = await (await ask('/api/v1/state', { token })).json();
  expect(state).toMatchObject({ live: { itemId: 'grace', index: 1 }, now: 500 });
  // The phone gets its state pushed over the socket at a moment of its own, hence the poll. An
  // equal seq shows that both saw the same state.
  await expect.poll(() => phone.heard.at(-1)).toMatchObject({ type: 'state', state: { seq: state.seq, live: state.live } });
});
