/*
 * Speaks sentences into an opened sermon and checks which verses stand on the bar, go live or are
 * kept in the history. Several texts in one call of say are one sentence as it grows, since speech
 * is heard again from its first word with each new text. Much here rests on that: a passage counts
 * once per piece of speech, and a new piece may name it again. Lists compared here run from the
 * newest to the oldest.
 */
import { expect, test } from 'vitest';
import { openSermon } from '../../../../test/openSermon.ts';
import { slowPassage } from '../../../../test/slowPassage.ts';

const AUTO = { 'ai.auto': true };

test('a verse that the preacher names is suggested once, however often its sentence is heard', async () => {
  const { say, bar, ai, history } = await openSermon();
  // John 3:16 ends the second text, where more of the reference could still follow, so it is held
  // back there. The words after it in the third text release it.
  await say('Please open', 'Please open your Bibles at John 3:16', 'Please open your Bibles at John 3:16 and let us read it');
  expect(bar()).toEqual(['John 3:16']);
  expect(ai.get()).toMatchObject({ listening: true, hearing: 'Please open your Bibles at John 3:16 and let us read it' });
  expect(history()).toEqual(['John 3:16 preview']);
});

test('the next verse is the next one, though its words are heard again and again', async () => {
  const { say, live } = await openSermon({ settings: AUTO });
  await say('Turn to John 3:16');
  expect(live()).toBe('John 3:16');
  // Each text is read from the thread as it stood before the piece began, so "next" counts from
  // 3:16 four times and gives 3:17 each time. Counting from the newest finding would run on to
  // 3:20.
  await say(
    'And the next verse',
    'And the next verse says that God did not',
    'And the next verse says that God did not send his Son',
    'And the next verse says that God did not send his Son to condemn the world.',
  );
  expect(live()).toBe('John 3:17');
  await say('The next verse.');
  expect(live()).toBe('John 3:18');
});

test('a dismissed verse stays away while its sentence goes on, and comes back when it is named again', async () => {
  const { say, bar, ai, speech, hear, voice, quiet } = await openSermon();
  speech.next = 'In John 3:16 we read that God';
  await hear(voice, 700);
  expect(bar()).toEqual(['John 3:16']);
  // Only the bar loses the verse. The piece still has it among what it has suggested, so the
  // longer text does not bring it back; the sentence after it is a new piece that remembers
  // nothing.
  ai.dismiss(ai.list()[0]?.id ?? '');
  speech.next = 'In John 3:16 we read that God loved the whole world';
  await hear(voice, 1000);
  await hear(quiet, 600);
  expect(bar()).toEqual([]);
  await say('So, John 3:16.');
  expect(bar()).toEqual(['John 3:16']);
});

test('of two verses in one breath each goes live once, and without Auto mode both stand on the bar', async () => {
  // In the first text 3:18 is the end and waits, while 3:16 has words after it and is suggested.
  // That is why 3:16 comes first and stands below 3:18.
  const words = [
    'We have John 3:16 and also John 3:18',
    'We have John 3:16 and also John 3:18 to read this morning',
    'We have John 3:16 and also John 3:18 to read this morning together.',
  ];
  const { say, bar } = await openSermon();
  await say(...words);
  expect(bar()).toEqual(['John 3:18', 'John 3:16']);

  const auto = await openSermon({ settings: AUTO });
  await auto.say(...words);
  expect(auto.history().filter((line) => line.endsWith('live'))).toEqual(['John 3:18 live', 'John 3:16 live']);
  expect(auto.live()).toBe('John 3:18');
  expect(auto.bar()).toEqual([]);
});

test('a chapter makes room for its verse', async () => {
  const { say, bar } = await openSermon();
  // Words follow "John chapter 3", so the chapter is suggested and has to be dropped when its
  // verse comes. "Romans chapter 8" ends its text and is held back until the verse is there.
  await say('Read John chapter 3 with me', 'Read John chapter 3 with me now', 'Read John chapter 3 verse 16 with me now.');
  expect(bar()).toEqual(['John 3:16']);
  await say('Then there is Romans chapter', 'Then there is Romans chapter 8', 'Then there is Romans chapter 8 verse 28.');
  expect(bar()).toEqual(['Romans 8:28', 'John 3:16']);
});

test('what the preacher takes back leaves the bar', async () => {
  const { say, bar, ai } = await openSermon();
  await say('Turn with me to John 3:15 if you will now', 'Turn with me to John 3:15 if you will now please');
  expect(bar()).toEqual(['John 3:15']);
  // The chapter comes from the passage before. As a correction, the finding also names 3:15, which
  // leaves the bar and is marked in the history instead of being deleted from it.
  await say('Sorry, verse 16.');
  expect(bar()).toEqual(['John 3:16']);
  expect(ai.get().detections.map(({ reference, outcome }) => `${reference} ${outcome}`)).toEqual([
    'John 3:16 suggested',
    'John 3:15 superseded',
  ]);
});

// All three rows find John 3:17; only the confidence tells whether it was read as going on from
// 3:16. The last row waits just five seconds, so its lower value does not come from the time.
test.each([
  ['reads on from the one before it', 60, [], 0.96],
  ['does not read on six minutes later', 360, [], 0.9],
  ['does not read on after a reference that was not understood', 5, ['Now Habbakook 3, 4.'], 0.9],
])('a verse without its chapter %s', async (_what, seconds, between, confidence) => {
  const { say, wait, ai } = await openSermon();
  await say('Turn to John 3:16.');
  wait(seconds);
  for (const sentence of between) await say(sentence);
  await say('And verse 17 goes on.');
  expect(ai.list()[0]).toMatchObject({ reference: 'John 3:17', confidence });
});

test('one verse that cannot be had does not take the others of its sentence with it', async () => {
  const { say, bar, log, ai, bibles } = await openSermon({ settings: { 'bible.translation': 'api:niv' } });
  const { source } = slowPassage();
  bibles.useLicensed({
    ...source,
    // Only John fails. Each finding is looked up and caught by itself, so the error ends in the
    // log and Romans is still suggested.
    passage: async (translation, ref) => {
      if (ref.start.book === 'JHN') throw new Error('No connection');
      return { translation, reference: 'Romans 8:28', verses: [{ ref: ref.start, text: 'All things' }] };
    },
  });
  await say('Read John 3:16 and Romans 8:28.');
  expect([bar(), ai.get().hearing]).toEqual([['Romans 8:28'], 'Read John 3:16 and Romans 8:28.']);
  expect(log).toContain('Verse detection failed: No connection');
});

test('verses come in the version that the preacher names, also those of the same breath, until the operator drops it', async () => {
  const { say, wait, ai, speech, hear, voice, quiet } = await openSermon();
  // A verse without a wanted version would leave a blank at its end, which trim takes away.
  const translations = () =>
    ai.list().map((verse) => verse.kind === 'verse' && [verse.reference, verse.translation, verse.wanted].join(' ').trim());
  await say('Turn to Romans 8:28.');
  wait(10);
  await say('Turn to John 3:15.');
  wait(5);
  // The version reaches back to John 3:15, said shortly before, but not to Romans 8:28, which the
  // waits put further back.
  await say(
    'I like the World English Bible',
    'I like the World English Bible, so John 3:16 is',
    'I like the World English Bible, so John 3:16 is good.',
  );
  expect(translations()).toEqual(['John 3:16 WEB', 'John 3:15 WEB', 'Romans 8:28 KJV']);
  expect(ai.get().preacherVersion).toEqual({ abbreviation: 'WEB', name: 'World English Bible', available: true });

  // Not here: it stands in the church's own.
  speech.next = 'John 3:17 in the NIV says that God';
  await hear(voice, 700);
  expect(translations()[0]).toBe('John 3:17 KJV NIV');
  // The sentence goes on and names the NIV again. A piece takes the same version only once, so the
  // longer text does not undo what the operator dropped.
  ai.forgetVersion();
  speech.next = 'John 3:17 in the NIV says that God did not send his Son';
  await hear(voice, 500);
  await hear(quiet, 600);
  expect(ai.get().preacherVersion).toBeNull();
});
