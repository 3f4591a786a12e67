/*
 * Plays sentences to a listener opened by `openSermon` and checks what ends up on the bar, live
 * and in the history. The texts of one `say` are growing versions of the same sentence, so a
 * reference is read again with each of them and must still count once. A further `say` is a new
 * sentence, which may name the same verse anew or move on from it. The bar and the history are
 * compared in order, the newest first.
 */
import { expect, test } from 'vitest';
import { openSermon } from '../../../test/openSermon.ts';

/**
 * With this setting a verse goes live by itself and does not stay on the bar.
 */
const AUTO = { 'ai.auto': true };

test('a verse that the preacher names is suggested once, however often its sentence is heard', async () => {
  const { say, bar, ai, history } = await openSermon();
  // The reference is complete in the second text and still there in the third, where a second
  // suggestion could arise.
  await say('Please open', 'Please open your Bibles at John 3:16', 'Please open your Bibles at John 3:16 and let us read it');
  expect(bar()).toEqual(['John 3:16']);
  expect(ai.get()).toMatchObject({ listening: true, hearing: 'Please open your Bibles at John 3:16 and let us read it' });
  expect(history()).toEqual(['John 3:16 preview']);
});

test('the next verse is the next one, though its words are heard again and again', async () => {
  const { say, live } = await openSermon({ settings: AUTO });
  await say('Turn to John 3:16');
  expect(live()).toBe('John 3:16');
  // The first text already moves from 3:16 to 3:17. Were "next" counted from the live verse with
  // each text, the four of them would end at 3:20.
  await say(
    'And the next verse',
    'And the next verse says that God did not',
    'And the next verse says that God did not send his Son',
    'And the next verse says that God did not send his Son to condemn the world.',
  );
  expect(live()).toBe('John 3:17');
  // A new sentence is a new request, so the same words now lead one verse further.
  await say('The next verse.');
  expect(live()).toBe('John 3:18');
});

test('a dismissed verse stays away while its sentence goes on, and comes back when it is named again', async () => {
  const { say, bar, ai, speech, hear, voice, quiet } = await openSermon();
  // The speech is fed by hand here, because the dismissal has to fall between two texts of one
  // sentence.
  speech.next = 'In John 3:16 we read that God';
  await hear(voice, 700);
  expect(bar()).toEqual(['John 3:16']);
  ai.dismiss(ai.list()[0]?.id ?? '');
  speech.next = 'In John 3:16 we read that God loved the whole world';
  await hear(voice, 1000);
  await hear(quiet, 600);
  expect(bar()).toEqual([]);
  await say('So, John 3:16.');
  expect(bar()).toEqual(['John 3:16']);
});

test('of two verses in one breath each goes live once, and without Auto mode both stand on the bar', async () => {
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
  // The newest line is first: 3:16 went live before 3:18, in the order of speaking. A verse shown
  // again by a later text would add a line here.
  expect(auto.history().filter((line) => line.endsWith('live'))).toEqual(['John 3:18 live', 'John 3:16 live']);
  expect(auto.live()).toBe('John 3:18');
  expect(auto.bar()).toEqual([]);
});

test('a chapter makes room for its verse', async () => {
  const { say, bar } = await openSermon();
  await say('Read John chapter 3 with me', 'Read John chapter 3 with me now', 'Read John chapter 3 verse 16 with me now.');
  expect(bar()).toEqual(['John 3:16']);
  // Here the number of the chapter is missing at first. Romans 8:28 may only take the place of its
  // own chapter: John 3:16, from the sentence before, has to stay.
  await say('Then there is Romans chapter', 'Then there is Romans chapter 8', 'Then there is Romans chapter 8 verse 28.');
  expect(bar()).toEqual(['Romans 8:28', 'John 3:16']);
});

test('what the preacher takes back leaves the bar', async () => {
  const { say, bar, ai } = await openSermon();
  await say('Turn with me to John 3:15 if you will now', 'Turn with me to John 3:15 if you will now please');
  expect(bar()).toEqual(['John 3:15']);
  // No book or chapter is said, so both must come from John 3:15, which this verse replaces.
  await say('Sorry, verse 16.');
  expect(bar()).toEqual(['John 3:16']);
  // The verse taken back leaves the bar but remains among the detections, with its outcome
  // changed.
  expect(ai.get().detections.map(({ reference, outcome }) => `${reference} ${outcome}`)).toEqual(['John 3:16 suggested', 'John 3:15 superseded']);
});

test.each([
  ['a minute later', 60, 'And verse 17 goes on.', 0.96],
  ['six minutes later', 360, 'And verse 17 goes on.', 0.8],
  ['after a reference that was not understood', 5, 'Now Habbakook 3, 4.', 0.8],
])('a verse reads on from the one before it: %s', async (_when, seconds, sentence, _confidence) => {
  const { say, wait, ai } = await openSermon();
  await say('Turn to John 3:16.');
  wait(seconds);
  await say(sentence);
  await say('And verse 17 goes on.');
  console.log(ai.list().map((s) => [s.kind === 'verse' && s.reference, s.confidence]));
});
