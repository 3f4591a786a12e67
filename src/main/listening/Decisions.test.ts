/*
 * Plays spoken sentences through a whole sermon and checks where each verse ends up: live, in
 * Preview, on the bar, or left to the operator. Each test opens a sermon of its own, speaks, moves
 * the clock or acts as the operator, then reads the state back. A history entry reads as
 * reference, outcome and, where Auto mode held back, the reason; the newest comes first.
 */
import { expect, test } from 'vitest';
import { openSermon } from '../../../test/openSermon.ts';
import { slowPassage } from '../../../test/slowPassage.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';

const AUTO = { 'ai.auto': true };
const VERSE = 'Turn to John 3:16.';
const song = { serviceItemId: 'grace' };

/**
 * The numbers sit around the 0.93 floor for quotations: 0.95 passes and 0.92 does not, even with
 * the threshold at 0.9. An ambiguous quotation or a paraphrase is refused before its confidence
 * counts.
 */
const quotes = {
  'my shepherd': { ref: 'Psalm 23:1', kind: 'quote', confidence: 0.95 },
  'green pastures': { ref: 'Psalm 23:2', kind: 'quote', confidence: 0.92 },
  'still waters': { ref: 'Psalm 23:2', kind: 'quote', confidence: 0.95, ambiguous: true },
  'he looks after me': { ref: 'Psalm 23:1', kind: 'paraphrase', confidence: 0.99 },
} as const;

test.each([
  ['a named verse goes live', VERSE, {}, 'John 3:16 live'],
  ['one that is not sure enough waits in Preview', VERSE, { 'ai.autoThreshold': 0.99 }, 'John 3:16 preview unsure'],
  ['or on the bar', VERSE, { 'ai.autoThreshold': 0.99, 'ai.previewSuggestions': false }, 'John 3:16 suggested unsure'],
  ['a verse that is quoted word for word goes live', 'The Lord is my shepherd.', {}, 'Psalm 23:1 live'],
  ['one that is quoted loosely is checked', 'In green pastures.', { 'ai.autoThreshold': 0.9 }, 'Psalm 23:2 review quote'],
  ['one that is known from elsewhere too is checked', 'Beside the still waters.', {}, 'Psalm 23:2 review quote'],
  ['a paraphrase is checked, however sure', 'And he looks after me.', {}, 'Psalm 23:1 review quote'],
  ['nothing is found without being asked for', VERSE, { 'ai.verses': false }, undefined],
])('in Auto mode %s', async (_what, sentence, settings, outcome) => {
  const { say, history, live } = await openSermon({ settings: { ...AUTO, ...settings }, quotes });
  await say(sentence);
  expect(history()[0]).toBe(outcome);
  // Without a detection the outcome is undefined, so this also demands that Live stays empty.
  expect(live() !== null).toBe(outcome?.endsWith('live') === true);
});

test('a verse that waits as a paraphrase goes live when it is named', async () => {
  const { say, live, bar } = await openSermon({ settings: AUTO, quotes });
  await say('And he looks after me.');
  expect(bar()).toEqual(['Psalm 23:1']);
  // A named verse skips the rule for quotations, and going live takes it off the bar.
  await say('That is Psalm 23:1.');
  expect([live(), bar()]).toEqual(['Psalm 23:1', []]);
});

test('the operator has the last word on Live until he resumes', async () => {
  const { say, show, ai, live, history } = await openSermon({ settings: AUTO });
  await say(VERSE);
  // Live still shows the verse that Auto mode put up, so moving within it does not hold Auto mode.
  ai.operatorActed('navigate');
  expect(ai.get().held).toBeNull();

  await show.liveAt('grace', 0);
  ai.operatorActed('change');
  expect(ai.get()).toMatchObject({ held: 'manual', phase: 'paused' });
  await say('And Romans 8:28.');
  expect([live(), history()[0]]).toEqual(['Amazing Grace', 'Romans 8:28 held held']);

  ai.resumeAuto();
  await say('And Romans 8:30.');
  expect(live()).toBe('Romans 8:30');
});

test('to approve what waits in Preview is not to take over', async () => {
  const { say, show, ai, previewed, live } = await openSermon({ settings: { ...AUTO, 'ai.autoThreshold': 0.99 } });
  await say(VERSE);
  // The first is what Preview shows, the second what the engine remembers putting there; the
  // candidate turns null once the two differ.
  expect([previewed(), ai.get().previewCandidate]).toEqual(['John 3:16', 'John 3:16']);
  await show.goLive();
  // A change normally holds Auto mode, but here Live matches the engine's own Preview entry, which
  // is cleared instead.
  ai.operatorActed('change');
  expect([live(), ai.get().held, ai.get().previewCandidate]).toEqual(['John 3:16', null, null]);
});

test('Preview is filled with what is heard, but never in the place of what the operator lines up', async () => {
  const { say, wait, show, previewed, bibles } = await openSermon({ quotes });
  await say('The Lord is my shepherd.');
  // At 0.92 this is no surer than the 0.95 already in Preview, so it must wait out the 4000 ms.
  await say('In green pastures.');
  expect(previewed()).toBe('Psalm 23:1');
  await say(VERSE);
  expect(previewed()).toBe('John 3:16');
  // After the steady time a new verse no longer has to be surer to replace the last one.
  wait(4);
  await say('Now Romans 5:8.');
  expect(previewed()).toBe('Romans 5:8');

  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  // Not awaited: while the operator's passage is on its way, Preview already counts as taken.
  const own = show.preview({ draft: item });
  await say('Now Romans 8:28.');
  await arrive('For God so loved');
  await own;
  expect(previewed()).toBe('John 3:16');
  await show.preview(song);
  await say('Now Romans 8:30.');
  expect(previewed()).toBe('Amazing Grace');
});

test('a late passage does not replace the verse that was said after it', async () => {
  const { say, settle, bibles, live, history, bar } = await openSermon({ settings: { ...AUTO, 'bible.translation': 'api:niv' } });
  const { source, arrive } = slowPassage();
  const slow = source.passage;
  bibles.useLicensed({
    ...source,
    passage: async (id, ref) => {
      // Only John is held back, so Romans, said later, arrives first.
      if (ref.start.book === 'JHN') return slow(id, ref);
      return { translation: id, reference: 'Romans 8:28', verses: [{ ref: ref.start, text: 'All things' }] };
    },
  });
  await say(VERSE);
  await say('And Romans 8:28.');
  expect(live()).toBe('Romans 8:28');
  await arrive('For God so loved');
  await settle();
  // Being superseded also keeps the late verse out of Preview; it stays on the bar for the
  // operator to take.
  expect([live(), history()[0], bar()]).toEqual(['Romans 8:28', 'John 3:16 superseded superseded', ['John 3:16']]);
});

test('what the operator shows while a verse is on its way stays, and the verse stays on the bar', async () => {
  const { say, show, settle, bibles, live, history, bar, change } = await openSermon({ settings: AUTO });
  const { item, source, arrive } = slowPassage();
  bibles.useLicensed(source);
  // The second translation comes from the slow source and so delays the verse.
  change({ 'bible.secondTranslation': 'api:niv' });
  await say(VERSE);
  expect(bar()).toEqual(['John 3:16']);
  // Auto mode is not held here, which is why the verse ends as superseded and not as held.
  await show.liveAt('grace', 0);
  await arrive('For God so loved');
  await settle();
  expect([live(), history()[0], bar()]).toEqual(['Amazing Grace', 'John 3:16 superseded superseded', ['John 3:16']]);

  // The other way round: his own passage still comes.
  change({ 'bible.secondTranslation': null });
  const own = show.liveDraft(cleanItem({ ...item }));
  await say('And Romans 8:28.');
  expect(live()).toBe('Romans 8:28');
  await arrive('For God so loved');
  await own;
  expect(live()).toBe('John 3:16');
});

test('what is paused or too old does not go live, and a suggestion that has gone cannot be taken', async () => {
  const { say, ai, live, bar, speech, hear, voice, quiet, clock, settle, history } = await openSermon({ settings: AUTO });
  ai.pause(true);
  await say(VERSE);
  expect([live(), bar(), ai.get().phase]).toEqual([null, [], 'paused']);
  ai.pause(false);

  let answer = () => {};
  speech.transcribe = () => new Promise((done) => (answer = () => done({ text: VERSE, ms: 16_000 })));
  await hear(voice, 400);
  await hear(quiet, 600);
  // 16 s is past the 15 s limit, so even a clearly named verse is stale.
  clock.pass(16_000);
  answer();
  await settle();
  expect([live(), history()]).toEqual([null, ['John 3:16 suggested stale']]);

  const id = ai.list()[0]?.id ?? '';
  // The age limit binds Auto mode alone. Taking the suggestion removes it from the list, so its id
  // fails from then on.
  await ai.take(id, 'live');
  expect([live(), bar(), history()[0]]).toEqual(['John 3:16', [], 'John 3:16 taken']);
  await expect(ai.take(id, 'live')).rejects.toThrow('That suggestion has gone');
  await expect(ai.version(id, 'WEB')).rejects.toThrow('That suggestion has gone');
});
