/*
 * Opens a whole remote server for each test and speaks to it over HTTP, as a phone or a control
 * app would. A test pairs first when it needs a token, then compares statuses and bodies with what
 * the API promises. The server's clock belongs to the test, so a block on PINs ends when the test
 * moves the time on.
 */
import { expect, test } from 'vitest';
import { type Asked, openRemote } from '../../../test/openRemote.ts';

test('a stranger learns that the program is there, and nothing else', async () => {
  const { ask } = await openRemote();
  const statusOf = async (path: string, asked?: Asked) => [path, (await ask(path, asked)).status];
  // GET on `pair` is refused like the rest, because only POST pairs. `nothing` gets 401 and not
  // 404, since the token is checked before the path is looked up.
  const api = ['state', 'layers', 'setlist', 'items/grace/slides', 'media?url=orv-media://lib/lake', 'pair', 'nothing'];

  expect(await Promise.all(api.map((path) => statusOf(`/api/v1/${path}`)))).toEqual(api.map((path) => [`/api/v1/${path}`, 401]));
  expect(await statusOf('/api/v1/actions/next', { method: 'POST' })).toEqual(['/api/v1/actions/next', 401]);
  const forged = { headers: { 'X-Forwarded-For': '127.0.0.1', Cookie: 'token=ovl_x' }, token: 'ovl_x' };
  expect(await statusOf('/api/v1/state', forged)).toEqual(['/api/v1/state', 401]);
  expect(await (await ask('/api/v1/info')).json()).toEqual({ name: 'Orvella', api: 1, pairing: true });

  const { headers } = await ask('/api/v1/state', { method: 'OPTIONS' });
  expect([headers.get('access-control-allow-origin'), headers.get('access-control-allow-credentials')]).toEqual(['*', null]);
});

test('of hundreds of PINs that are sent at once five are compared, and a paired phone works on', async () => {
  const { ask, pin, pair, clock } = await openRemote();
  const token = await pair('Ana');
  // The PIN may happen to be 111111, so the wrong one is picked to differ from it.
  const wrong = pin() === '111111' ? '222222' : '111111';
  const guess = async (guessed: string) => (await ask('/api/v1/pair', { body: { pin: guessed } })).status;

  const answers = await Promise.all(Array.from({ length: 300 }, () => guess(wrong)));

  // The fifth wrong PIN starts the block, which leaves 300 - 5 = 295 requests unheard.
  expect([403, 429].map((status) => answers.filter((answer) => answer === status).length)).toEqual([5, 295]);
  // During the block even the right PIN gets 429; calls with a token do not pass the guard.
  expect(await guess(pin())).toBe(429);
  expect((await ask('/api/v1/actions/black', { token, method: 'POST' })).status).toBe(200);
  clock.pass(60_000);
  expect(await guess(pin())).toBe(200);
});

test('a control app is told what is wrong with its request, in its language', async () => {
  const { ask, pair } = await openRemote();
  const token = await pair('Panel', 'device');
  // Errors that go through the translator come in French, the fixed ones in English. `jump` has
  // the form of an action and is named in the answer; `Next` has a capital letter and matches no
  // path.
  const calls: [path: string, body: object | string | undefined, status: number, error: string][] = [
    ['actions/live', { itemId: 'gone' }, 400, 'Cet élément n’est plus dans le culte'],
    ['actions/live', 'no JSON', 400, expect.stringContaining('JSON')],
    ['actions/live', [1, 2], 400, 'live needs an itemId'],
    ['actions/next', 'x'.repeat(70_000), 400, 'Request too large'],
    ['actions/jump', {}, 404, 'Unknown action "jump"'],
    ['actions/Next', {}, 404, 'Not found'],
    ['actions/next', undefined, 404, 'Not found'],
    ['items/gone/slides', undefined, 400, 'Cet élément n’est plus dans le culte'],
  ];
  for (const [path, body, status, error] of calls) {
    // A call without a body goes out as GET, which is why `actions/next` is not found then.
    const answer = await ask(`/api/v1/${path}`, { token, headers: { 'Accept-Language': 'fr-CA' }, ...(body !== undefined && { body }) });
    expect([path, answer.status, await answer.json()]).toEqual([path, status, { ok: false, error }]);
  }
});

test('another computer gets the part of a film that it asks for, and no file that the library does not know', async () => {
  const { ask, pair, parts, log } = await openRemote();
  const token = await pair('Overflow room');
  const { mediaUrl } = parts.mediaRegistry.register(log.file);
  const media = (url: string, Range = 'bytes=0-3') => ask(`/api/v1/media?url=${encodeURIComponent(url)}`, { token, headers: { Range } });

  const part = await media(mediaUrl);
  // The size after the slash is cut off, because the length of the log is not fixed.
  expect([part.status, part.headers.get('content-range')?.split('/')[0], await part.text()]).toEqual([206, 'bytes 0-3', '1970']);
  expect((await media(mediaUrl, 'bytes=99999999-')).status).toBe(416);
  expect((await media('orv-media://lib/../../etc/passwd')).status).toBe(404);
});
