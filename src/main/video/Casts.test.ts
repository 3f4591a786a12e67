/*
 * Tests casting from end to end: real sockets play the devices, and the pages of a started program
 * play the viewers and the studio. They cover who hears which signal, what happens when a page or
 * device goes, and the refusal of an unpaired socket. Since messages cross a socket, expectations
 * poll until they hold.
 */
import { once } from 'node:events';
import { expect, test } from 'vitest';
import { WebSocket } from 'ws';
import { openRemote } from '../../../test/openRemote.ts';
import { outputPage } from '../../../test/startProgram.ts';
import type { CastSignal, ToCaster } from '../../shared/video/castSignal.ts';

/** The program with an output, and devices that cast. */
async function openCasts() {
  const program = await openRemote();
  const { orv, port, pair, desktop } = program;
  const [output] = (await orv.getState()).outputs;
  if (!output) throw new Error('The church has no output');
  return {
    ...program,
    output: { page: desktop.output(output.id).page, orv: outputPage(desktop, output.id) },
    inputs: async () => (await orv.getState()).liveInputs,
    // Pairs a new device on each call and resolves once the program has answered the hello. `name`
    // is unknown so that a test can send an unusable one.
    async cast(name: unknown) {
      const socket = new WebSocket(`ws://127.0.0.1:${port}/api/v1/cast?token=${await pair('Phone')}`);
      const heard: ToCaster[] = [];
      // Listens before the socket opens, so the first message cannot be missed.
      socket.on('message', (data) => heard.push(JSON.parse(String(data))));
      await once(socket, 'open');
      const say = (message: object | string) => socket.send(typeof message === 'string' ? message : JSON.stringify(message));
      // Goes ahead of the hello in every test: the connection has to survive a message that cannot
      // be parsed.
      say('no JSON');
      say({ type: 'hello', name });
      const ready = await expect
        .poll(() => heard.at(0))
        .toMatchObject({ type: 'ready' })
        .then(() => heard[0]);
      return { socket, heard, say, id: ready?.type === 'ready' ? ready.id : '' };
    },
  };
}

test('a device and the page that shows it hear each other, other pages do not, and the device hears when the page dies', async () => {
  const { orv, output, cast } = await openCasts();
  const { id, heard, say } = await cast('Phone camera');
  const [shown, elsewhere]: CastSignal[][] = [[], []];
  output.orv.onCastSignal((signal) => shown?.push(signal));
  orv.onCastSignal((signal) => elsewhere?.push(signal));

  const view = { to: id, viewerId: 'a' };
  output.orv.castSignal({ ...view, join: true });
  await expect.poll(() => heard.at(-1)).toEqual({ type: 'join', viewerId: 'a', small: false });
  // The extra fields must not get through: the page receives only the type and sdp of the
  // description, and `to` is the device's own id, not the "b" sent here.
  say({ type: 'signal', viewerId: 'a', description: { type: 'offer', sdp: 'v=0', more: 1 }, to: 'b', more: 1 });
  // Nobody has joined as "b", so this must reach no page. It is sent before the last candidate, so
  // it would show up in the list below if it did.
  say({ type: 'signal', viewerId: 'b', candidate: null });
  say({ type: 'signal', viewerId: 'a', candidate: null });
  await expect
    .poll(() => shown)
    .toEqual([
      { ...view, description: { type: 'offer', sdp: 'v=0' } },
      { ...view, candidate: null },
    ]);
  // Checked after the other page has received everything, when a stray signal would have had its
  // chance to arrive.
  expect(elsewhere).toEqual([]);

  // This page uses the viewer id of another page's view, so the device must not hear it. It goes
  // first, and a leak would stand before the answer in the exact list below.
  orv.castSignal({ ...view, candidate: null });
  output.orv.castSignal({ ...view, description: { type: 'answer', sdp: 'v=0' } });
  // Skips the ready and join messages that were heard earlier.
  await expect.poll(() => heard.slice(2)).toEqual([{ type: 'signal', viewerId: 'a', description: { type: 'answer', sdp: 'v=0' } }]);
  output.page.inside.goAway('crashed');
  await expect.poll(() => heard.at(-1)).toEqual({ type: 'leave', viewerId: 'a' });
});

test('a removed device is off the screens at once, also one that does not listen', async () => {
  const { orv, cast, inputs, clock } = await openCasts();
  // A name of nothing but spaces falls back to "Cast".
  const { socket, id } = await cast(' '.repeat(3));
  expect(await inputs()).toEqual([{ source: 'cast', id, name: 'Cast' }]);
  const content = { kind: 'live', source: 'cast', id, name: 'Cast', fit: 'cover' } as const;
  await orv.layers.set('background', content);
  await orv.layers.set('media', content);

  // A paused socket reads nothing, so it cannot answer when the program closes it. The input still
  // has to go once the program's clock has moved on by a second.
  socket.pause();
  const [client] = (await orv.getState()).remote.clients;
  await orv.remote.removeClient(client?.id ?? '');
  clock.pass(1000);
  await expect.poll(inputs).toEqual([]);
  expect((await orv.getState()).layers).toMatchObject({ background: null, media: null });
  // The removed device cannot be put back on a layer with content that was valid before.
  await expect(orv.layers.set('media', content)).rejects.toThrow('That live input is no longer available');
});

test('a stranger is told to pair first', async () => {
  const { port } = await openRemote();
  const socket = new WebSocket(`ws://127.0.0.1:${port}/api/v1/cast?token=x`);
  // The close event gives a number and a buffer, hence the strings. Codes from 4000 to 4999 are
  // left to applications by the WebSocket standard.
  expect((await once(socket, 'close')).map(String)).toEqual(['4401', 'Pair this device first']);
});

test('the studio hears who wants a camera of this computer, also when its page begins anew', async () => {
  const { orv, output } = await openCasts();
  const heard: CastSignal[] = [];
  orv.onCastSignal((signal) => heard.push(signal));
  const wanted = { to: 'cameras', viewerId: 'a', join: true, camera: { id: '1', name: 'Pulpit' } } as const;
  output.orv.castSignal(wanted);
  await expect.poll(() => heard).toEqual([wanted]);
  // The studio's page joins as if it had just begun anew, and the wish that still stands is told
  // to it a second time, unchanged.
  orv.castSignal({ to: 'cameras', viewerId: '', join: true });
  await expect.poll(() => heard).toEqual([wanted, wanted]);
});
