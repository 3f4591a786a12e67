/*
 * Runs the client against two local services, one for a church's own key and one for the platform,
 * and counts what reaches each. Failures are put in line beforehand or come from a silent service,
 * and the clock is moved by hand to the edges of timeouts and cool-downs. Where a real connection
 * has to catch up first, `vi.waitFor` polls for it. The tests then compare the result, the log,
 * and whether the client says it can be asked.
 */
import { expect, test, vi } from 'vitest';
import { openKeyServices } from '../../../../test/openKeyServices.ts';
import { openPlatform } from '../../../../test/platform/openPlatform.ts';
import { TestClock } from '../../../../test/TestClock.ts';
import type { ClaudeRequest } from '../../base/claude.ts';
import { ClaudeClient } from './ClaudeClient.ts';

const KEY = 'the-key-of-the-church';
const TOKEN = 'the-sign-in';

/** A church with a key of its own, if nothing else is said, that could also ask the platform. */
async function openClient({ key = KEY, token = TOKEN }: { key?: string | null; token?: string | null } = {}) {
  const [services, platform] = [await openKeyServices({ known: KEY }), await openPlatform({ token: TOKEN })];
  // Both give the same answer, so only their `asked` lists tell which one was used.
  for (const { claude } of [services, platform]) claude.says = () => ({ fine: true });
  const clock = new TestClock();
  const log: string[] = [];
  const take = (line: string) => void log.push(line);
  // An object, so that a test can change the sign-in later: the client reads the token anew for
  // each request.
  const signIn = { token };
  const client = new ClaudeClient({
    clock,
    log: { info: take, warn: take },
    address: services.environment.ANTHROPIC_BASE_URL.slice(0, -1),
    key,
    hosted: { claudeBaseURL: `${platform.environment.MERIDEX_PRESENTER_API}/ai/claude`, token: () => signIn.token },
  });
  // Only exactly {"fine":true} passes the validation. A failure is turned into "kind: message", so
  // that both outcomes can be compared as text.
  const ask = (more: Partial<ClaudeRequest> = {}) =>
    client
      .json('Is all well?', 'Say it', (answer) => (JSON.stringify(answer) === '{"fine":true}' ? 'well' : null), {
        label: 'test',
        maxTokens: 10,
        timeoutMs: 3000,
        ...more,
      })
      .catch(({ kind, message }) => `${kind}: ${message}`);
  return { client, ask, clock, log, signIn, own: services.claude, hosted: platform.claude, services };
}

test('one value is asked for, and what was used of the service is logged', async () => {
  const { client, ask, own, log } = await openClient();
  expect(await ask()).toBe('well');
  expect(await ask({ quiet: true })).toBe('well');
  expect(own.asked[0]).toMatchObject({ system: expect.stringMatching(/^Is all well\?\n\n.*one JSON value/), user: 'Say it' });
  // The quiet request leaves no line, yet it counts in the usage below: twice 4 tokens make 8. The
  // time is 0 ms because nobody moved the clock.
  expect(log).toEqual([expect.stringMatching(/^Claude test: 0 ms, \d+ in \/ 4 out tokens$/)]);
  expect(client.usage).toMatchObject({ requests: 2, failures: 0, outputTokens: 8 });
});

// Each row holds what the service does, how the failure is told, and for how many seconds nobody
// is asked afterwards. Infinity stands for a refused key, which no waiting mends; 0 means that the
// next request goes out at once. A redirect counts as offline, and a page that is no reply from
// the model counts as a problem of the service.
test.each([
  [[401, {}], 'auth: Claude refused the API key.', Infinity],
  [[403, {}], 'auth: Claude refused the API key.', Infinity],
  [[429, {}], 'rate-limit: Claude is busy', 20],
  [[500, 'Oops'], 'server: Claude had a problem', 5],
  [[529, { type: 'error' }], 'server: Claude had a problem', 5],
  [[200, '<html>Sign in to this network</html>'], 'server: Claude had a problem', 5],
  ['cut off', 'server: Claude had a problem', 5],
  [[302, '', { location: 'http://127.0.0.1:9/' }], 'offline: Claude could not be reached', 15],
  [[503, { code: 'ai_unconfigured' }], 'unavailable: Claude is not set up', 0],
  [[400, {}], 'request: Claude rejected', 0],
  [[404, {}], 'request: Claude rejected', 0],
  [[422, {}], 'request: Claude rejected', 0],
  ['refusal', 'refused: Claude declined', 0],
] as const)('after %j nobody waits in vain', async (mishap, told, seconds) => {
  const { client, ask, own, clock, log } = await openClient();
  own.next.push(typeof mishap === 'string' ? mishap : [...mishap]);
  expect(await ask()).toContain(told);
  expect(log).toEqual([expect.stringContaining(told.slice(0, told.indexOf(':')))]);
  expect(client.available()).toBe(seconds === 0);
  if (seconds > 0) {
    // One millisecond before the end the client must still refuse by itself, without a second
    // request. For a refused key a minute stands in for Infinity.
    clock.pass(Math.min(seconds, 60) * 1000 - 1);
    expect(await ask()).toContain(told);
    expect(own.asked).toHaveLength(1);
    clock.pass(1);
  }
  expect(await ask()).toContain(seconds === Infinity ? told : 'well');
  // The second line is the success. With a refused key there is none, and the repeated refusal is
  // not logged, as it fails before anything is sent.
  expect(log).toHaveLength(seconds === Infinity ? 1 : 2);
});

test('an answer that cannot be used fails, and the log says when it was only too long', async () => {
  const { ask, own, log, client } = await openClient();
  // This is good JSON that the validation turns down, which is a bad output like a reply that was
  // cut off.
  own.says = () => ({ fine: false });
  expect(await ask()).toContain('bad-output');
  expect(await ask({ maxTokens: 2 })).toContain('bad-output');
  // Setting the key, even the same one, forgets which failure was logged last. Without this the
  // third failure would be as silent as the second, being of the same kind.
  client.setKey(KEY);
  expect(await ask({ maxTokens: 2 })).toContain('bad-output');
  expect(log).toEqual([
    expect.stringContaining('Claude test failed (bad-output). Claude gave an answer'),
    expect.stringContaining('Claude test failed (bad-output: reply cut off at max_tokens). '),
  ]);
});

test('a service that is silent is late, not offline: it is asked again at once, and warned of once', async () => {
  const { client, ask, clock, log, services } = await openClient();
  services.is('silent');
  for (const attempt of [1, 2]) {
    // The time limit covers all attempts together, so the retry allowed here never gets its turn.
    const asked = ask({ maxRetries: 1 });
    // The request has to be at the service before the clock moves, so that its silence is what
    // uses up the time.
    await vi.waitFor(() => expect(services.waiting()).toBe(1));
    clock.pass(2999);
    expect(services.waiting()).toBe(1);
    clock.pass(1);
    expect(await asked, `attempt ${attempt}`).toContain('timeout: Claude took too long');
    // The connection is given up as well, not just the waiting for it.
    await vi.waitFor(() => expect(services.waiting()).toBe(0));
    // A timeout starts no cool-down, unlike a service that is offline.
    expect(client.available()).toBe(true);
  }
  expect(log).toHaveLength(1);
});

test('who ends his request hears so, and nobody else does', async () => {
  const { client, ask, log, services } = await openClient();
  services.is('silent');
  const needed = new AbortController();
  const asked = ask({ signal: needed.signal });
  await vi.waitFor(() => expect(services.waiting()).toBe(1));
  needed.abort();
  expect(await asked).toContain('aborted');
  // An end wished for by the caller brings neither a cool-down nor a warning, though the usage
  // still counts it as a failure.
  expect([client.available(), log]).toEqual([true, []]);
});

test('a question that may take its time is asked once more after a problem of the service', async () => {
  const { ask, own, clock, log } = await openClient();
  own.next.push([529, {}]);
  const asked = ask({ maxRetries: 1, timeoutMs: 45_000 });
  // The second attempt waits 1000 ms on the test clock, but that wait begins only when the first
  // reply has come over the connection. So time passes in small steps until the second request is
  // seen.
  await vi.waitFor(() => {
    clock.pass(100);
    expect(own.asked).toHaveLength(2);
  });
  expect(await asked).toBe('well');
  // That one line is the success: a problem that a retry overcomes is not warned of.
  expect(log).toHaveLength(1);
});

test('the platform is asked only by a church without a key of its own, and a refused sign-in is not tried twice', async () => {
  const { client, ask, own, hosted, signIn } = await openClient({ key: 'mistyped-key' });
  expect(await ask()).toContain('Claude refused the API key');
  // The platform is not asked although the church is signed in, because a key of its own blocks
  // that way even when refused. The client remains configured, but not available.
  expect([own.asked, hosted.asked, client.available(), client.configured]).toEqual([[], [], false, true]);

  client.setKey(null);
  expect(await ask()).toBe('well');
  expect(hosted.asked).toHaveLength(1);
  signIn.token = 'an-old-one';
  // The platform refuses this token, and the client remembers it. The next call gets the same
  // words from the client itself.
  expect(await ask()).toBe('auth: Sign in to your church again (Team) to use Orvella AI.');
  expect(await ask()).toBe('auth: Sign in to your church again (Team) to use Orvella AI.');
  expect(client.available()).toBe(false);
  // A token other than the refused one opens the way again, with no call to the client and no
  // cool-down to wait for.
  signIn.token = TOKEN;
  expect(await ask()).toBe('well');
  signIn.token = null;
  expect([client.configured, await ask()]).toEqual([false, expect.stringContaining('unavailable: Claude is not set up')]);

  // With a key set again the church's own service comes first, and this is the first request it
  // has taken.
  client.setKey(KEY);
  expect(await ask()).toBe('well');
  expect(own.asked).toHaveLength(1);
});
