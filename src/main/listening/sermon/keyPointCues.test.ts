/*
 * Runs sentences through the steps from cue to title, and compares finished titles for sameness. A
 * null expectation means that no cue was recognised, whereas "Point 5" has a cue but nothing
 * usable after it.
 */
import { expect, test } from 'vitest';
import { matchPointCue, pointPhrase, pointTitle, samePoint } from './keyPointCues.ts';

const titleOf = (sentence: string) => {
  const cue = matchPointCue(sentence);
  return cue && pointTitle(cue.number === 'next' ? null : cue.number, pointPhrase(cue.rest));
};

// The house of prayer row is cut twice: its phrase fits 40 characters exactly, but "Point 3: "
// takes nine of them, so 31 remain and "of" no longer fits.
test.each([
  ['So my second point is grace that keeps us going.', 'Point 2: Grace that keeps us going'],
  ['Secondly, we must forgive one another because Christ forgave us.', 'Point 2: Forgive one another'],
  ['Now, the third thing that I want you to remember this morning is just this: God is near.', 'Point 3: God is near'],
  ["The next thing I'd like you to see is that prayer changes things", 'Prayer changes things'],
  ['Our 4th principle today: “Love your enemies”', 'Point 4: Love your enemies'],
  ['Point number 10 - we must pray', 'Point 10: We must pray'],
  ['And so, number five is this, to trust God.', 'Point 5'],
  ['My first point is justification by faith alone.', 'Point 1: Justification by faith alone'],
  ['Point one: thistles grow among wheat', 'Point 1: Thistles grow among wheat'],
  ['My third point is that the church must become a house of prayer for all the nations', 'Point 3: The church must become a house'],
  ['My first point is simple.', 'Point 1: Simple'],
  ['My first point, faith', null],
  ['Point two faith over fear', null],
  ["The second reason isn't that easy", null],
  ['He made his third point is what I heard', null],
])('%s → %s', (sentence, title) => {
  expect(titleOf(sentence)).toBe(title);
});

// In the second row two of three content words are shared, and 2 reaches 0.6 × 3 = 1.8. The last
// row has no content words, so the trimmed, lowercased titles are compared.
test.each([
  ['Point 4: Grace that keeps us going', 'Point 2: Grace that keeps us going', true],
  ['Point 2: Grace keeps us', 'The grace that keeps', true],
  ['Point 1: Faith over fear', 'Point 2: Hope in trouble', false],
  ['Point 1', 'point 1 ', true],
])('%s and %s: the same point is %s', (one, other, same) => {
  expect(samePoint(one, other)).toBe(same);
});
