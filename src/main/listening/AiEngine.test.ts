/*
 * Plays a sermon to the engine through `openSermon`, with scripted speech, and checks the
 * captions, the suggestions in the bar, the live slide and the status. `say` and `sing` give the
 * words for a stretch of voice, while `hear` sends sound only. Where the cloud takes part, a
 * `ScriptedCloud` speaks only when a test calls its `onText`, so a test decides when it falls
 * silent. The time comes from the test's clock, which the limits for silence are measured with.
 */
import { expect, test } from 'vitest';
import { openSermon } from '../../../test/openSermon.ts';
import type { Settings } from '../../shared/library/settings.ts';
import type { CloudListener } from './AiEngine.ts';

test('captions show what is said while it is said, also while suggestions are paused, and get their translations', async () => {
  const { say, ai, captions, bar } = await openSermon({ settings: { 'ai.captions': true } });
  ai.pause(true);
  // Two texts of one piece, so both captions have the id `w1` and the second replaces the first.
  await say('Grace and', 'Grace and peace from John 3:16.');
  await say('Thank you.');
  await say('[Music]');
  await say('Thank you, church.');
  await say('Isaiah 40, versus 31 and John 3;16');
  // The bare thanks and the music used up `w2` and `w3` without giving a caption. In the last line
  // `versus` and `3;16` were put right.
  expect(captions.map(({ id, text, final }) => `${id} ${text}${final ? ' |' : ''}`)).toEqual([
    'w1 Grace and',
    'w1 Grace and peace from John 3:16. |',
    'w4 Thank you, church. |',
    'w5 Isaiah 40, verse 31 and John 3:16 |',
  ]);
  expect(bar()).toEqual([]);

  ai.translated('w1', { es: 'Gracia y paz' });
  // Added to the Spanish one, not put in its place. The next call names a line that does not exist
  // and sends no caption.
  ai.translated('w1', { fr: 'Grâce et paix' });
  ai.translated('w99', { fr: 'Perdu' });
  expect(captions.at(-1)).toMatchObject({ id: 'w1', translations: { es: 'Gracia y paz', fr: 'Grâce et paix' } });
  expect(ai.recentCaptions().map(({ id }) => id)).toEqual(['w1', 'w4', 'w5']);
});

test('listening follows the settings, and says why it hears nothing', async () => {
  const { ai, change, speech, say, bar, hear, quiet } = await openSermon({ settings: { 'ai.listen': false } });
  await say('Turn to John 3:16.');
  expect([ai.get().phase, ai.get().engine, bar()]).toEqual(['off', null, []]);

  change({ 'ai.listen': true });
  await hear(quiet, 200);
  await say('Turn to John 3:16.');
  expect(ai.get()).toMatchObject({ phase: 'detected', engine: 'whisper', model: 'scripted', lastLatencyMs: 80, error: null });
  // The status reads the error from the speech engine each time, and it goes before the verse that
  // was just detected.
  speech.error = 'No speech model is on this computer.';
  expect(ai.get()).toMatchObject({ phase: 'error', error: speech.error });

  // The end of listening also ends the pause, but the suggestions that were found stay in the bar.
  ai.pause(true);
  change({ 'ai.listen': false });
  expect(ai.get()).toMatchObject({ phase: 'off', paused: false, hearing: '', error: null });
  expect(bar()).toEqual(['John 3:16']);
});

async function openCloudSermon(settings: Partial<Settings> = {}) {
  const cloud = new ScriptedCloud();
  // The key and the setting `ai.cloud` are both needed before the cloud is used.
  const needs = () => ({ keys: () => ({ anthropic: false, deepgram: true }), cloudListener: () => cloud });
  return { cloud, ...(await openSermon({ settings: { 'ai.cloud': true, ...settings }, needs })) };
}

test('when the cloud sends no more words, this computer goes on listening', async () => {
  const { cloud, ai, say, hear, voice, quiet, bar, clock, change, speech } = await openCloudSermon();
  cloud.onText('Turn to John 3:16.', true, clock.now(), '0.5');
  await hear(voice, 1500);
  await hear(quiet, 600);
  expect(ai.get()).toMatchObject({ engine: 'deepgram', model: 'Deepgram', error: null });
  expect([bar(), cloud.chunks]).toEqual([['John 3:16'], 23]);

  // Music: it has heard that nobody speaks.
  await hear(voice, 3000);
  // A text without words still renews the time the cloud was last heard. Without it the next pause
  // would find more than 4000 ms of silence and give the cloud up.
  cloud.onText('', true, clock.now(), '3');
  await hear(voice, 1500);
  await hear(quiet, 600);
  expect(ai.get().engine).toBe('deepgram');

  // The preacher makes no pause.
  speech.next = 'In Romans 8:28 we read that all things';
  // The piece is not finished, but it is longer than 3000 ms and the cloud has been silent for
  // over 4000 ms. So the cloud is given up in the middle of it, and this same piece is transcribed
  // here, which finds Romans 8:28.
  await hear(voice, 6000);
  const error = 'Cloud listening stopped (no words came back from the cloud); listening on this computer';
  expect(ai.get()).toMatchObject({ engine: 'whisper', error });
  expect(bar()).toEqual(['Romans 8:28', 'John 3:16']);
  await hear(quiet, 600);
  // A cloud that has failed is not listened to any more, so Romans 5:8 never reaches the bar.
  cloud.onText('Too late: Romans 5:8.', true, clock.now(), '9');
  await say('Now John 3:17.');
  expect([bar(), ai.get().phase]).toEqual([['John 3:17', 'Romans 8:28', 'John 3:16'], 'detected']);

  // Starts the sermon anew and forgets the failure, so the cloud is used again.
  ai.cloudKeyChanged();
  expect(ai.get()).toMatchObject({ engine: 'deepgram', error: null });
  change({ 'ai.cloud': false });
  expect(ai.get()).toMatchObject({ engine: 'whisper', error: null });
});

test('what the cloud says after listening has ended is still written down, and nothing is suggested', async () => {
  const { cloud, ai, captions, bar, clock, change } = await openCloudSermon({ 'ai.captions': true });
  // Unlike a failed cloud, one that was stopped may still deliver its last words, but only as
  // captions.
  change({ 'ai.listen': false });
  cloud.onText('Go in peace, and read John 3:16.', true, clock.now(), '1-7');
  expect(captions).toMatchObject([{ id: 'c1-7', text: 'Go in peace, and read John 3:16.' }]);
  expect([bar(), ai.get().hearing]).toEqual([[], '']);
});

test('the singers are heard on this computer, also while the preacher is heard in the cloud and when he is done', async () => {
  const { ai, say, sing, hear, quiet, bar, show, speech, change } = await openCloudSermon({ 'ai.follow': true });
  await hear(quiet, 200, 'worship');
  await show.liveAt('grace', 0);
  // The cloud says nothing here and the piece is too short to give it up, so the words are not
  // transcribed and the bar stays empty.
  await say('Turn to John 3:16.');
  await sing('That saved a wretch like me');
  expect([bar(), show.state().live?.index, ai.get().engine, speech.model]).toEqual([[], 1, 'deepgram', 'scripted']);

  change({ 'ai.listen': false });
  await sing('Was blind but now I see');
  expect([show.state().live?.index, ai.get()]).toMatchObject([2, { engine: 'whisper', cloud: false, following: true }]);
  // Nobody needs this computer's speech engine now: it stops, its model is null, and the slide
  // stays at 2.
  change({ 'ai.listen': true, 'ai.follow': false });
  await sing('And grace my fears relieved');
  expect([show.state().live?.index, ai.get(), speech.model]).toMatchObject([2, { engine: 'deepgram', following: false }, null]);
});

class ScriptedCloud implements CloudListener {
  chunks = 0;
  /**
   * Kept from `start`, so that a test can speak as the cloud, even after `stop`.
   */
  onText: Parameters<CloudListener['start']>[0] = () => {};
  start(onText: Parameters<CloudListener['start']>[0]): void {
    this.onText = onText;
  }
  push(): void {
    this.chunks++;
  }
  stop(): void {}
}

test('a key point is offered once and goes to the lower third', async () => {
  const shown: string[] = [];
  const point = { title: 'Grace is free', heard: 'grace is free', confidence: 0.9, by: 'rules' } as const;
  const { ai, say, bar } = await openSermon({
    needs: () => ({
      detectKeyPoint: async (text) => (text.includes('free') ? point : null),
      showKeyPoint: (title) => void shown.push(title),
    }),
  });
  await say('Grace is free.');
  // The same point is found again, but the bar still has one suggestion.
  await say('Yes, grace is free.');
  expect(bar()).toEqual(['keypoint']);
  await ai.take(ai.list()[0]?.id ?? '', 'preview');
  expect([bar(), shown]).toEqual([[], ['Grace is free']]);
});
