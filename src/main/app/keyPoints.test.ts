/*
 * Plays a sermon through the program with scripted speech and a clock moved by hand, and checks
 * which points are offered to the operator. One test covers points found by their announcement,
 * the other those found by the language model.
 */
import { expect, test, vi } from 'vitest';
import { openSermon } from '../../../test/openSermon.ts';
import { scriptedClaude } from '../../../test/scriptedClaude.ts';

const POINT = 'So my second point is grace that keeps us going.';

test('an announced point is one click from the lower third, also in the second service of the day', async () => {
  const { ai, say, bar, change, wait, layers } = await openSermon();
  // Stops listening for the given minutes, then has the same sentence said again. Nine minutes
  // still hold the point back; after a further ten it is offered anew.
  const listenAgainAfter = async (minutes: number) => {
    change({ 'ai.listen': false });
    wait(minutes * 60);
    change({ 'ai.listen': true });
    await say(POINT);
  };
  await say(POINT);
  expect(ai.list()).toMatchObject([{ kind: 'keypoint', title: 'Point 2: Grace that keeps us going' }]);
  await ai.take(ai.list()[0]?.id ?? '', 'live');
  expect([bar(), layers.get().lowerThird]).toEqual([[], { kind: 'text', text: 'Point 2: Grace that keeps us going' }]);

  await listenAgainAfter(9);
  expect(bar()).toEqual([]);
  await listenAgainAfter(10);
  expect(bar()).toEqual(['keypoint']);
});

test('the language model reads along for points, while the operator wants its help and suggestions', async () => {
  const quote = 'mercy walks further than judgement ever will';
  const { claude, asked } = scriptedClaude({ point: { number: null, title: 'Mercy walks further', quote, confidence: 0.9 } });
  const { ai, say, change, wait } = await openSermon({ claude });
  await say(`And what I really want to leave with you today, ${quote}.`);
  // The model is looked at every five seconds. This look comes before `ai.cloud` is turned on and
  // the next while suggestions are paused, so neither may ask; only the third does.
  wait(5);
  ai.pause(true);
  change({ 'ai.cloud': true });
  wait(5);
  ai.pause(false);
  expect(asked).toEqual([]);
  wait(5);
  await vi.waitFor(() => expect(ai.list()).toMatchObject([{ kind: 'keypoint', title: 'Mercy walks further', by: 'claude' }]));
});
