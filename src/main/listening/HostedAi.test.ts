/*
 * Runs `HostedAi` against a test platform whose answers can be replaced or withheld. The helper
 * also hands out the sign-in and the clock, so a test can sign out or let time pass halfway
 * through. Failures are compared as kind, finality and message.
 */
import { expect, test, vi } from 'vitest';
import { openPlatform } from '../../../test/platform/openPlatform.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { platform as platformAddress } from '../base/serviceAddresses.ts';
import { HostedAi, HostedError } from './HostedAi.ts';

const TOKEN = 'the-sign-in';

async function openHosted() {
  const platform = await openPlatform({ token: TOKEN });
  const clock = new TestClock();
  const signIn: { token: string | null } = { token: TOKEN };
  // Read through the closure at each request, so setting `signIn.token` to null signs out a
  // `HostedAi` that already exists.
  const hosted = new HostedAi({ clock, address: platformAddress(platform.environment), token: () => signIn.token });
  const refusal = async () => {
    // A start that succeeds gives its grant back here, which cannot pass for the expected triple.
    const error = await hosted.start().catch((failed) => failed);
    return error instanceof HostedError ? [error.kind, error.final, error.message] : error;
  };
  return { platform, clock, signIn, hosted, refusal };
}

test('a church that is signed in listens in the cloud for as long as it keeps its session alive', async () => {
  const { hosted, platform, signIn } = await openHosted();
  const { token, sessionId } = await hosted.start();
  await hosted.beat(sessionId);
  await hosted.beat(sessionId, 'final');
  expect([token, platform.listening.asked]).toEqual(['grant-1', ['start', 'beat 1', 'end 1']]);
  expect(hosted.offers()).toBe(true);
  signIn.token = null;
  expect(hosted.offers()).toBe(false);
});

// The code in the body goes before the status, and a 200 alone is not enough: `ok: false`, a body
// that is no record and a token that is not a string all fail.
test.each([
  [
    [503, { code: 'ai_unconfigured' }],
    ['off', true, expect.stringContaining('Orvella AI is not available right now')],
  ],
  [
    [401, {}],
    ['signed-out', true, 'Sign in to your church again (Team) to use Orvella AI.'],
  ],
  [
    [200, { ok: false }],
    ['server', false, 'Orvella AI answered with an error (200). It is tried again in a moment.'],
  ],
  [
    [200, '<html>'],
    ['server', false, expect.stringContaining('(200)')],
  ],
  [
    [502, 'Bad gateway'],
    ['server', false, expect.stringContaining('(502)')],
  ],
  [
    [200, { ok: true, token: 7 }],
    ['server', false, expect.stringContaining('(no token)')],
  ],
] as const)('the answer %j is told as what it means', async (answer, told) => {
  const { platform, refusal } = await openHosted();
  platform.listening.refusal = [...answer];
  expect(await refusal()).toEqual(told);
});

test('without a sign-in nobody is asked, and a silent platform counts as away', async () => {
  const { platform, signIn, refusal, clock } = await openHosted();
  platform.is('silent');
  const refused = refusal();
  // The request has to hang at the platform before time passes, so that the limit of 15 s is what
  // ends it.
  await vi.waitFor(() => expect(platform.waiting()).toBe(1));
  clock.pass(15_000);
  expect(await refused).toEqual(['offline', false, expect.stringContaining('(No answer within 15 s)')]);
  platform.is('away');
  expect(await refusal()).toEqual(['offline', false, expect.stringContaining('can’t be reached')]);
  // The platform is still away, so `signed-out` instead of `offline` shows that the token is
  // looked at before anything is sent.
  signIn.token = null;
  expect(await refusal()).toEqual(['signed-out', true, expect.any(String)]);
  expect(platform.listening.asked).toEqual([]);
});
