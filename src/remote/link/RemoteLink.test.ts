/*
 * Drives a `RemoteLink` through lost, silent, refused and replaced connections without a network
 * or real waiting. `startLink` hands it a test clock and sockets that only record; the tests then
 * play the computer by calling the socket's events, and `told` collects in order what the link
 * reports. Time moves only by `clock.pass`, while promises need an await or `settle` before their
 * effects can be seen. The stubbed language makes the expected error texts Spanish.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { TestClock } from '../../../test/TestClock.ts';
import { RemoteLink } from './RemoteLink.ts';
import type { SocketEvents } from './surroundings.ts';

beforeAll(() => vi.stubGlobal('navigator', { languages: ['es-MX'] }));
afterAll(() => vi.unstubAllGlobals());

/** A phone whose sockets the test answers. */
function startLink(checked: 'valid' | 'revoked' | 'unreachable' = 'unreachable') {
  const clock = new TestClock();
  const sockets: (SocketEvents & { sent: Record<string, unknown>[]; isClosed: boolean })[] = [];
  const told: unknown[] = [];
  let wake = () => {};
  const tell = (name: string) => (what?: unknown) => void told.push(what === undefined ? name : `${name} ${what}`);
  const link = new RemoteLink(
    'token',
    {
      onState: ({ seq }) => void told.push(`state ${seq}`),
      onStatus: tell('is'),
      onClockOffset() {},
      onUnauthorized: tell('unpaired'),
      onCaption: ({ text }) => void told.push(`caption ${text}`),
      onCaptionsError: tell('captions'),
    },
    {
      clock,
      // Takes chance out of the retry delay, so that the waits can be checked to the millisecond.
      random: () => 0,
      checkToken: async () => checked,
      onWake(run) {
        wake = run;
        return () => {};
      },
      openSocket(_token, events) {
        const sent: Record<string, unknown>[] = [];
        const socket = { ...events, sent, isClosed: false };
        let isOpen = false;
        // The link sends requests only while `isOpen()` is true, so the flag is set before the
        // link hears of the opening.
        socket.onOpen = () => {
          isOpen = true;
          events.onOpen();
        };
        sockets.push(socket);
        return {
          isOpen: () => isOpen && !socket.isClosed,
          send: (text) => void socket.sent.push(JSON.parse(text)),
          close() {
            socket.isClosed = true;
          },
        };
      },
    },
  );
  link.start();
  const newest = () => sockets[sockets.length - 1] ?? expect.fail('no socket');
  return {
    link,
    clock,
    sockets,
    told,
    newest,
    wake: () => wake(),
    hear: (message: object) => newest().onMessage(JSON.stringify(message)),
    /** The computer takes the phone in. */
    connect(seq = 0) {
      // Opening alone does not make the link connected; the first state does, and it also sets off
      // the first ping.
      newest().onOpen();
      newest().onMessage(JSON.stringify({ type: 'state', state: { seq, now: clock.now() } }));
    },
  };
}

/** Lets what is being awaited go on. */
const settle = () => new Promise((done) => setImmediate(done));

test('a phone that loses the computer comes back by itself and reads its captions again', async () => {
  const { link, clock, sockets, told, connect, newest, hear } = startLink();
  // Refused before an id is drawn, which is why the ping below is still `r1`.
  await expect(link.action('next')).rejects.toThrow('Sin conexión con Orvella');
  link.setCaptions('es');
  connect(7);
  expect(newest().sent).toMatchObject([
    { type: 'ping', id: 'r1', lang: 'es' },
    { type: 'captions', id: 'r2', language: 'es' },
  ]);

  const pressed = link.action('next');
  newest().onClose(1006);
  await expect(pressed).rejects.toThrow('Se perdió la conexión');
  clock.pass(499);
  expect(sockets).toHaveLength(1);
  clock.pass(1);
  // Its first state may have a lower number than the last one before: the computer was started anew.
  connect(2);
  hear({ type: 'state', state: { seq: 1 } });
  // `r3` was the lost action: ids run on over sockets. The captions are asked for again because
  // each opening forgets what was sent.
  expect(newest().sent).toMatchObject([
    { type: 'ping', id: 'r4' },
    { type: 'captions', id: 'r5' },
  ]);
  expect(told).toEqual(['state 7', 'is connected', 'is reconnecting', 'state 2', 'is connected']);
});

test('answers find their questions, and the words of the computer reach the user', async () => {
  const { link, clock, connect, hear } = startLink();
  connect();
  // The ping at connecting took `r1`, so these four are `r2` to `r5`. They are answered out of
  // order on purpose.
  const slides = link.slides('a');
  const setlist = link.setlist();
  const refused = link.action('set-key', { itemId: 'a', key: 'H' });
  const late = link.action('black');
  hear({ type: 'result', id: 'r4', ok: false, error: '"H" no es una tonalidad' });
  hear({ type: 'result', id: 'r3', ok: true, data: { songs: 'none' } });
  hear({ type: 'result', id: 'r2', ok: true, data: [] });
  await expect(slides).resolves.toEqual([]);
  await expect(setlist).rejects.toThrow('en una forma que este control remoto no entiende');
  await expect(refused).rejects.toThrow('"H" no es una tonalidad');
  clock.pass(8000);
  await expect(late).rejects.toThrow('no respondió a tiempo');
  // Its question was dropped at the timeout, so this answer must pass without effect.
  hear({ type: 'result', id: 'r5', ok: true });
});

test('a connection that does not open is given up, at once when somebody looks at the phone again', async () => {
  const { clock, sockets, wake, connect, told } = startLink();
  clock.pass(5000);
  expect(sockets[0]?.isClosed).toBe(true);
  clock.pass(500);
  expect(sockets).toHaveLength(2);
  // The second socket is not open yet, so it is dropped and a third opened without any delay.
  wake();
  expect(sockets).toHaveLength(3);
  connect();
  // The replaced socket still speaks. Were it heard, its 4401 would unpair a phone that is
  // connected through the third.
  sockets[1]?.onOpen();
  sockets[1]?.onClose(4401);
  expect(told).toEqual(['is reconnecting', 'state 0', 'is connected']);

  // The phone was in a pocket, and its connection died there.
  wake();
  clock.pass(4000);
  // The ping has timed out, but the link drops the socket only once the awaiting code has run on.
  await settle();
  expect(sockets[2]?.isClosed).toBe(true);
});

test('a connection that has fallen silent is replaced', () => {
  const { clock, sockets, connect } = startLink();
  connect();
  // Heartbeats come every 10 s and silence counts above 25 s: the one at 20 s lets the socket
  // live, the one at 30 s drops it.
  clock.pass(20_000);
  expect(sockets[0]?.isClosed).toBe(false);
  clock.pass(10_000);
  expect(sockets[0]?.isClosed).toBe(true);
});

test.each([
  ['while it is connected', 4401, 'valid'],
  ['while it was away', 1006, 'revoked'],
] as const)('a phone that the operator removes %s asks for the PIN, and tries no more', async (_when, code, checked) => {
  const { clock, sockets, told, connect, newest } = startLink(checked);
  // With 4401 the close code itself decides, though the token would still check as valid. With
  // 1006 the socket never opened, so the link asks `checkToken`.
  if (code === 4401) connect();
  newest().onClose(code);
  await settle();
  clock.pass(60_000);
  expect(told[told.length - 1]).toBe('unpaired');
  expect(sockets).toHaveLength(1);
});

test('while the computer is off, a phone tries less and less often', async () => {
  const { clock, sockets, newest } = startLink();
  const waits = [];
  for (let tries = 1; tries < 8; tries++) {
    newest().onClose(1006);
    // The retry timer is set only after `checkToken` has answered; the clock must not move before
    // that.
    await settle();
    const since = clock.now();
    while (sockets.length === tries) clock.pass(100);
    waits.push(clock.now() - since);
  }
  // The delay doubles up to 10 s. Nothing resets it here, as only a state or a wake would.
  expect(waits).toEqual([500, 1000, 2000, 4000, 8000, 10_000, 10_000]);
});
