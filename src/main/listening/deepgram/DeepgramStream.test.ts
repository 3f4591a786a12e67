import { expect, onTestFinished, test } from 'vitest';
import { openKeyServices } from '../../../../test/openKeyServices.ts';
import { openPlatform } from '../../../../test/platform/openPlatform.ts';
import { TestClock } from '../../../../test/TestClock.ts';
import { AUDIO_CHUNK } from '../../../shared/listening/microphone.ts';
import { deepgram, platform as platformAddress } from '../../base/serviceAddresses.ts';
import { HostedAi } from '../HostedAi.ts';
import { DeepgramStream } from './DeepgramStream.ts';

const KEY = 'the-key';
const TOKEN = 'the-sign-in';

interface Given {
  /** Null for a church that listens through the platform. */
  key?: string | null;
  /** Of the service; a text is an address in its place. */
  refusal?: number | string | null;
}

/** It listens already. */
async function openStream({ key = KEY, refusal = null }: Given = {}) {
  const { environment, speech } = await openKeyServices({ known: KEY });
  // A text replaces the address itself, so the attempt fails before any service can answer.
  if (typeof refusal === 'string') environment.DEEPGRAM_URL = refusal;
  else speech.refusal = refusal;
  const platform = await openPlatform({ token: TOKEN });
  const clock = new TestClock();
  // The clock starts at a million milliseconds, which `onResult` below takes off again, so that
  // expected times count from the start of the test.
  clock.pass(1_000_000);
  const hosted = new HostedAi({ clock, address: platformAddress(platform.environment), token: () => TOKEN });
  const log: string[] = [];
  const heard: string[] = [];
  const errors: string[] = [];
  let connections = 0;
  const stream = new DeepgramStream({
    ...{ clock, key, hosted, address: deepgram(environment) },
    log: { warn: (line) => void log.push(line) },
    countConnection: () => ++connections,
  });
  const start = () =>
    stream.start({
      // Reads as connection, second within its sound, words, and milliseconds: "1-3 after 25500"
      // is from connection 1, three seconds into its sound.
      onResult: ({ id, text, heardAt }) => heard.push(`${id} ${text} ${heardAt - 1_000_000}`),
      onError: (message) => errors.push(message),
    });
  start();
  onTestFinished(() => stream.stop());
  return {
    ...{ stream, start, speech, platform, clock, log, heard, errors },
    connections: () => connections,
    is: (state: DeepgramStream['state']) => expect.poll(() => stream.state).toBe(state),
    /** Seconds of a microphone. */
    hear(seconds: number) {
      for (let chunk = 0; chunk < seconds * 10; chunk++) {
        // Time passes before the chunk is sent, so a chunk bears the time at which its sound
        // ended.
        clock.pass(100);
        // The 2 lies outside the range of samples and must come out as the highest 16-bit value,
        // 32767.
        stream.send(new Float32Array(AUDIO_CHUNK).fill(chunk % 2 ? 2 : -0.5));
      }
    },
  };
}

test('what was said while no connection was open is heard later, and each word has the time at which it was spoken', async () => {
  const { speech, hear, is, heard, clock } = await openStream();
  // Nothing is awaited here, so no connection can open meanwhile. Thirty chunks of 3200 bytes are
  // 96,000, of which the newest 64,000, or twenty chunks, are held.
  hear(3);
  await is('open');
  hear(1);
  const { line } = speech;
  // Twenty held chunks and ten live ones; the first second was dropped.
  await expect.poll(() => line.sound).toHaveLength(30);
  expect([line.sound[0]?.length, line.sound[0]?.readInt16LE(), line.sound[1]?.readInt16LE()]).toEqual([3200, -16_384, 32_767]);

  // The microphone is changed.
  clock.pass(20_000);
  // These two seconds begin at 24,000 ms. The result below ends 4.5 seconds into the sound, 1.5 of
  // them after the pause, hence 25,500.
  hear(2);
  line.say({ text: 'before', start: 0, duration: 3 });
  line.say({ text: 'after', start: 3, duration: 1.5 });
  await expect.poll(() => heard).toEqual(['1-0 before 4000', '1-3 after 25500']);

  line.cut();
  await is('reconnecting');
  // This half second also uses up the first wait of 500 ms, so the next connection is tried as it
  // ends.
  hear(0.5);
  await is('open');
  speech.line.say({ text: 'again', start: 0, duration: 0.5 });
  await expect.poll(() => heard.at(-1)).toBe('2-0 again 26500');
});

test('a connection that closes is opened again, later each time until something is heard', async () => {
  const { speech, clock, is, connections, log, errors } = await openStream();
  const closedFor = async (ms: number, code?: number) => {
    await is('open');
    speech.line.close(code);
    await is('reconnecting');
    const before = connections();
    clock.pass(ms - 1);
    expect(connections()).toBe(before);
    clock.pass(1);
    // With a key nothing is awaited between the timer and the count, so the new attempt shows at
    // once.
    expect(connections()).toBe(before + 1);
  };
  // The waits grow up to ten seconds and stay there. Only code 1011 is unusual enough to be
  // logged.
  for (const [ms, code] of [[500, 1000], [1000, 1011], [2000], [5000, 1000], [10_000, 1000], [10_000, 1000]] as const) {
    await closedFor(ms, code);
  }
  await is('open');
  // Even a result without words sets the waits back to 500 ms.
  speech.line.say({ text: '', start: 0, duration: 1 });
  await closedFor(500, 1000);
  expect([log, errors]).toEqual([['Deepgram closed the stream (code 1011); reconnecting.'], []]);
});

// A 401 is final for the church's own key, but not for a grant, since the next attempt asks for a
// new one.
test.each([
  ['a wrong key', 'mistyped-key', null, 'closed', 'Deepgram refused the API key.'],
  ['a church without credit', KEY, 402, 'closed', 'Deepgram says the account is out of credit;'],
  ['a service in trouble', KEY, 503, 'reconnecting', 'Deepgram answered 503; retrying.'],
  ['a grant that has lapsed', null, 401, 'reconnecting', 'Deepgram answered 401; retrying.'],
  ['an address that is none', KEY, 'rubbish', 'reconnecting', 'Deepgram could not be reached (Invalid URL); retrying.'],
] as const)('%s is told as what it is', async (_what, key, refusal, state, told) => {
  const { stream, errors, log } = await openStream({ key, refusal });
  await expect.poll(() => errors).toEqual([expect.stringContaining(told)]);
  expect([stream.state, log]).toEqual([state, errors]);
});

test('after the end the last words still come, and a service that does not end is left', async () => {
  const { speech, stream, start, is, heard, hear, clock } = await openStream();
  await is('open');
  hear(1);
  // Long enough without sound for one `KeepAlive`, which the orders below show.
  clock.pass(7500);
  speech.line.last = { text: 'Amen.', start: 0, duration: 1 };
  await stream.stop();
  expect([heard, speech.line.orders, stream.state]).toEqual([['1-0 Amen. 1000'], ['KeepAlive', 'CloseStream'], 'closed']);

  start();
  await is('open');
  speech.line.mood = 'silent';
  // Not awaited yet: a silent service never confirms the end, so `stop` is done only once the
  // clock has passed the limit.
  const stopped = stream.stop();
  expect(stream.state).toBe('closing');
  clock.pass(3000);
  await stopped;
  expect(stream.state).toBe('closed');
});

test('the platform counts one listening church, whatever happens to its connection', async () => {
  const { speech, stream, start, platform, is, clock, errors } = await openStream({ key: null });
  const { asked } = platform.listening;
  await is('open');
  clock.pass(60_000);
  speech.line.cut();
  await is('reconnecting');
  clock.pass(500);
  await is('open');
  // Each connection asks for a grant of its own.
  expect(speech.lines.map(({ authorization }) => authorization)).toEqual(['Bearer grant-1', 'Bearer grant-2']);
  await stream.stop();
  // Session 1 is ended only after the second start.
  expect(asked).toEqual(['start', 'beat 1', 'start', 'end 1', 'end 2']);

  // A grant that comes too late opens nothing.
  start();
  // `stop` comes while the grant is still awaited and makes its ticket void, so the lines below
  // number three, not four.
  await stream.stop();
  start();
  await is('open');
  expect(speech.lines).toHaveLength(3);

  // This refusal is final: the stream closes instead of waiting for another attempt.
  platform.listening.refusal = [503, { code: 'ai_unconfigured' }];
  speech.line.cut();
  await is('reconnecting');
  clock.pass(500);
  await is('closed');
  expect(errors).toEqual([expect.stringContaining('Orvella AI is not available right now')]);
  // Giving up also ends the session with the platform, but nobody awaits that, hence the poll.
  await expect.poll(() => asked.at(-1)).toMatch('end');
});
