/*
 * Runs KeyPointDetector on a test clock, with a scripted language model. Speech goes in through
 * hear, which goes by the rules alone, while review asks the model about what the transcript still
 * holds. Titles, numbers and times carry over between calls, so each test opens its own detector.
 */
import { expect, test } from 'vitest';
import { scriptedClaude } from '../../../../test/scriptedClaude.ts';
import { TestClock } from '../../../../test/TestClock.ts';
import { KeyPointDetector } from './KeyPointDetector.ts';

function openSermon(answer: unknown = { point: null }) {
  const clock = new TestClock();
  // The last review counts as being at 0, so a clock near 0 would hold back the first one.
  clock.pass(3_600_000);
  const { claude, asked } = scriptedClaude(answer);
  const detector = new KeyPointDetector({ clock, claude });
  return { clock, detector, asked, hear: (text: string) => detector.hear(text)?.title ?? null };
}

test('a point that is announced without its words gets them from the next sentence, if that comes soon', () => {
  const { clock, hear, detector } = openSermon();
  expect(hear('My first point is simple.')).toBeNull();
  clock.pass(19_000);
  expect(detector.hear('God never leaves us alone.')).toMatchObject({
    ...{ title: 'Point 1: God never leaves us alone', confidence: 0.7, by: 'rules' },
    ...{ heard: 'God never leaves us alone.', heardAt: 3_619_000 },
  });
  expect(hear('The next truth is simple.')).toBeNull();
  // The wait must be under 20 seconds, so exactly 20 is too late. The announcement has still used
  // up number 2, which makes the next point the third.
  clock.pass(20_000);
  expect(hear('He carries our burdens every day.')).toBeNull();
  expect(hear('The next thing is that prayer changes things.')).toBe('Point 3: Prayer changes things');
});

test('points that the preacher lists first are offered when he comes to them, each once', () => {
  const { hear } = openSermon();
  // Reading stops at the first new point, so points two and three are not yet marked as made.
  expect(hear('Point one: faith over fear. Point two: hope in trouble. Point three: love for all.')).toBe('Point 1: Faith over fear');
  expect(hear('My first point is faith over fear.')).toBeNull();
  expect(hear('My second point is hope in trouble.')).toBe('Point 2: Hope in trouble');
  // Other words do not help: a title that starts with "Point 2:" is there already.
  expect(hear('Point two is what we hold on to.')).toBeNull();
  expect(hear('The next point is love for all.')).toBe('Point 3: Love for all');
});

test('another service has its own points: nobody listened for ten minutes', () => {
  const { clock, detector, hear } = openSermon();
  const point = 'My first point is faith over fear.';
  expect(hear(point)).not.toBeNull();
  // Twenty minutes without a point, but with no gap in listening longer than five seconds, keep
  // the points.
  for (let seconds = 0; seconds < 1200; seconds += 5) {
    clock.pass(5000);
    detector.attend();
  }
  clock.pass(599_000);
  expect(hear(point)).toBeNull();
  clock.pass(600_000);
  expect(hear(point)).toBe('Point 1: Faith over fear');
});

const SAID = 'You see, friends, what I really want to leave with you today: mercy walks further than judgement ever will.';
const point = { number: null, title: 'Point 7: Mercy walks further', quote: 'Mercy walks further than judgement', confidence: 0.95 };

test('the language model finds a point that was announced otherwise, not more often than every 15 seconds', async () => {
  const { clock, detector, asked, hear } = openSermon({ point });
  hear('My first point is faith over fear.');
  // Seven words are fewer than the twelve needed. The model is not asked, and the 15 seconds do
  // not start.
  expect([await detector.review(), asked]).toEqual([null, []]);
  hear(SAID);
  const saidAt = clock.now();
  clock.pass(5000);
  // The time is that of the piece holding the quote, not of the review; 0.95 is capped at 0.8, and
  // the number is cut from the title.
  expect(await detector.review()).toEqual({
    ...{ title: 'Mercy walks further', heard: point.quote, heardAt: saidAt, confidence: 0.8, by: 'claude' },
  });
  expect(JSON.parse(asked[0]?.user ?? '')).toEqual({
    previous_points: ['Point 1: Faith over fear'],
    transcript: `My first point is faith over fear. ${SAID}`,
  });
  clock.pass(14_999);
  await detector.review();
  expect(asked).toHaveLength(1);
  clock.pass(1);
  expect(await detector.review()).toBeNull();
  expect(asked).toHaveLength(2);
  // Everything said is now older than the 60 seconds kept, so nothing is left to ask about.
  clock.pass(60_000);
  await detector.review();
  expect(asked).toHaveLength(2);
});

// The first reply is well formed and fails only against the transcript; a quote of one word or a
// missing "point" already fails validation.
test.each([
  ['that nobody said', { point: { ...point, quote: 'Judgement walks alone tonight' } }],
  ['without words', { point: { ...point, quote: 'Mercy' } }],
  ['without a title', { point: { ...point, title: ' ' } }],
  ['in another form', { points: [] }],
])('a point %s is none', async (_title, answer) => {
  const { detector, hear } = openSermon(answer);
  hear(SAID);
  expect(await detector.review()).toBeNull();
});
