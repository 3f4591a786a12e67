/*
 * Plays phones and following computers against an open remote, each with a token from pairing.
 * Requests go out through `say`, and `heard` collects results, states, captions and layers in the
 * order of their arrival, so the tests filter by type or id before they compare. Heartbeats and
 * times follow the test's clock, which moves only when a test passes time.
 */
import { once } from 'node:events';
import { expect, test } from 'vitest';
import { openRemote } from '../../../test/openRemote.ts';
import type { CaptionLine } from '../../shared/listening/captions.ts';

test('a phone steers the show and reads slides and songs, and its answers know their questions', async () => {
  const { pair, openSocket } = await openRemote();
  const { heard, say, socket } = await openSocket(await pair('Ana'));
  say({ type: 'action', id: 'a', action: 'live', args: { itemId: 'grace', index: 1 } });
  say({ type: 'slides', id: 'b', itemId: 'notices' });
  say({ type: 'setlist', id: 'c' });
  // Two rules in one request: an id is cut to 64 characters in its answer, and `lang` picks the
  // language of the error.
  say({ type: 'slides', id: 'd'.repeat(100), itemId: 'gone', lang: 'es' });
  // This is valid JSON but has no type, so it fails later than the next one, which cannot be read
  // at all. Neither has an id, and so their answers have none.
  socket.send('5');
  socket.send('not JSON');

  const answerTo = (id: string | undefined) => heard.filter((message) => message.type === 'result' && message.id === id);
  await expect.poll(() => answerTo('a')).toEqual([{ type: 'result', id: 'a', ok: true }]);
  await expect.poll(() => answerTo('b')).toMatchObject([{ data: [{ index: 0, text: 'Lunch after the service' }, { index: 1 }] }]);
  await expect
    .poll(() => answerTo('c'))
    .toMatchObject([{ data: { serviceId: 'sunday', songs: [{ itemId: 'grace' }, { itemId: 'gloire' }] } }]);
  await expect.poll(() => answerTo('d'.repeat(64))).toMatchObject([{ ok: false, error: 'Ese elemento ya no está en el culto' }]);
  const errors = () => answerTo(undefined).map((answer) => answer.type === 'result' && !answer.ok && answer.error);
  await expect.poll(errors).toEqual(['Unknown message type', 'Messages must be JSON']);
  await expect.poll(() => heard.findLast(({ type }) => type === 'state')).toMatchObject({ state: { live: { itemId: 'grace', index: 1 } } });
});

test('a phone that the operator removes is sent away at once, and a stranger never gets in', async () => {
  const { pair, openSocket, openLine, orv, pin } = await openRemote();
  const token = await pair('Ana');
  const phone = await openSocket(token);
  // One token may serve several connections. Removing its device has to end the panel as well as
  // the phone.
  const panel = openLine();
  panel.say(`AUTH ${token}\n`);
  const byPin = openLine();
  byPin.say(`PIN ${pin()}\n`);
  await expect.poll(() => [panel.heard, byPin.heard]).toEqual([['OK'], ['OK']]);

  // Listens before the removal, as a close that came earlier than its listener would be missed.
  const gone = Promise.all([once(phone.socket, 'close'), once(panel.socket, 'close')]);
  const [client] = (await orv.getState()).remote.clients;
  await orv.remote.removeClient(client?.id ?? '');
  // The reason arrives as bytes, hence the turning into text.
  expect((await gone)[0].map(String)).toEqual(['4401', 'Removed in Settings']);
  // Whoever came in by the PIN belongs to no paired device, so the removal leaves this panel at
  // work.
  byPin.say('BLACK\n');
  await expect.poll(() => byPin.heard).toEqual(['OK', 'OK']);

  // The token is refused before a socket opens: the handshake itself is answered with 401.
  await expect(openSocket(token)).rejects.toThrow('401');
});

test('a message that is too long ends the socket with the reason', async () => {
  const { pair, openSocket } = await openRemote();
  const { socket } = await openSocket(await pair('Ana'));
  socket.send('x'.repeat(300_000));
  // 1009 is the WebSocket code for a message that is too big.
  expect((await once(socket, 'close'))[0]).toBe(1009);
});

test('a silent phone is given up after its second heartbeat', async () => {
  const { pair, openSocket, clock, orv } = await openRemote();
  const { socket } = await openSocket(await pair('Ana'));
  // A paused socket reads no pings and so answers none. The first heartbeat at 15 seconds still
  // counts it as connected, the second at 30 does not.
  socket.pause();
  clock.pass(15_000);
  expect((await orv.getState()).remote.connected).toBe(1);
  clock.pass(15_000);
  await expect.poll(async () => (await orv.getState()).remote.connected).toBe(0);
});

test('captions come in the language of their reader as soon as they are translated', async () => {
  const { pair, openSocket, parts } = await openRemote();
  const { heard, say } = await openSocket(await pair('Ana'));
  const line: CaptionLine = { id: '1', text: 'Grace', final: false, heardAt: 0, translations: {} };

  // Spanish is refused because nothing is translated into it here, whereas English is what the
  // lines are heard in and needs no offer.
  say({ type: 'captions', id: 'a', language: 'es' });
  await expect.poll(() => heard.at(-1)).toMatchObject({ ok: false, error: 'Captions are not offered in that language.' });
  say({ type: 'captions', id: 'b', language: 'en' });
  await expect.poll(() => heard.at(-1)).toMatchObject({ id: 'b', ok: true });
  parts.apiServer.sendCaption(line);
  await expect.poll(() => heard.at(-1)).toEqual({ type: 'caption', caption: line, language: 'en', text: 'Grace' });
});

test('a computer that follows hears once of each change, also of a film that was paused', async () => {
  const { pair, openSocket, parts, clock } = await openRemote();
  const { heard, say } = await openSocket(await pair('Overflow room'));
  const film = { kind: 'video', mediaUrl: 'orv-media://lib/film', name: 'Film', fit: 'cover', loop: false } as const;
  const layers = () => heard.filter((message) => message.type === 'layers');
  parts.layers.set('media', film);
  say({ type: 'follow' });
  say({ type: 'follow' });
  // Two requests to follow, one message: the second finds the layers already told.
  await expect.poll(layers).toMatchObject([{ layers: { media: film }, starts: { media: 0 }, transports: {}, sentAt: 0 }]);

  clock.pass(5000);
  parts.layers.transport('media', { paused: true, at: 5 });
  await expect.poll(layers).toHaveLength(2);
  // The start stays at 0 though the film is paused. Where it stands, 5, and since when, 5000, are
  // told apart from it.
  expect(layers().at(-1)).toMatchObject({
    starts: { media: 0 },
    transports: { media: { paused: true, at: 5, since: 5000 } },
    sentAt: 5000,
  });

  // Preview changes, and Live does not.
  await parts.act('phone', 'preview', { itemId: 'grace' });
  // The new state proves that the change has reached this socket, so layers that are still two
  // were left out on purpose and are not merely late.
  await expect.poll(() => heard.at(-1)).toMatchObject({ type: 'state', state: { preview: { itemId: 'grace' } } });
  expect(layers()).toHaveLength(2);
});
