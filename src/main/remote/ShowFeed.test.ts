/*
 * Follows a feed through changes, with listeners in place of the stage and a phone. Calls of
 * `changed` within one turn are gathered, so a test waits for `turn` before it looks at what was
 * heard. The counter in `reads` shows how often the show was really read.
 */
import { expect, test } from 'vitest';
import { later } from '../../../test/later.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { emptyLayers } from '../../shared/show/layers.ts';
import { ShowFeed } from './ShowFeed.ts';

function makeFeed() {
  const clock = new TestClock();
  const problems: string[] = [];
  // An object, so that a test sees the count go on; a bare number would be copied when it is
  // returned.
  const reads = { done: 0 };
  const feed = new ShowFeed({
    clock,
    log: { error: (message, cause) => problems.push(`${message}: ${cause}`) },
    sources() {
      reads.done++;
      return {
        show: { preview: null, live: null, serviceStartedAt: null, nextAdvanceAt: null, audio: null },
        following: null,
        layers: emptyLayers(),
        service: null,
        captions: { on: false, languages: [] },
        songKey: () => null,
      };
    },
  });
  return { clock, problems, reads, feed };
}

const turn = () => new Promise<void>(later);

test('the stage and a phone hear once of all that one key changed, and the show is read once for both', async () => {
  const { clock, reads, feed } = makeFeed();
  const heard: string[] = [];
  feed.onChange(() => heard.push(`stage ${feed.get().seq}`));
  const hangUp = feed.onChange(() => heard.push(`phone ${feed.get().seq}`));

  for (let change = 0; change < 3; change++) feed.changed();
  await turn();
  expect(heard).toEqual(['stage 1', 'phone 1']);
  clock.pass(500);
  // Half a second later the state is the same one, number 1, but carries the new time.
  expect(feed.get()).toMatchObject({ seq: 1, now: clock.now() });
  expect(reads.done).toBe(1);

  hangUp();
  feed.changed();
  // Whoever asks before the others hear of it gets the change as well.
  expect(feed.get().seq).toBe(2);
  await turn();
  // The early read has built number 2 already, and the stage is given that one and no third.
  expect(heard.slice(2)).toEqual(['stage 2']);
});

test('a phone that cannot be told does not keep the news from the stage, and nobody reads a show that nobody follows', async () => {
  const { problems, reads, feed } = makeFeed();
  let stage = 0;
  // Listeners are called in the order they came, so this one fails before the stage has its turn.
  feed.onChange(() => {
    throw new Error('The line is dead');
  });
  feed.onChange(() => stage++);

  feed.changed();
  await turn();

  // No listener calls `get` here, so the sources are never asked.
  expect([stage, reads.done]).toEqual([1, 0]);
  expect(problems).toEqual(['Telling of a change of the show failed: Error: The line is dead']);
});
