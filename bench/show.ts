/*
 * Measures how soon a live show moves: to the next slide, to another song, and past a countdown
 * that ends by itself. The first two stand against a structuredClone of the layers, the last
 * against a bare timer. All three share one show and one temporary folder, and the turn counter
 * runs on from the slides into the songs.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { systemClock } from '../src/main/base/clock.ts';
import { cleanItem } from '../src/shared/library/cleanItem.ts';
import { openChurch } from '../test/church.ts';
import { makeShow } from '../test/makeShow.ts';
import { compare, once } from './compare.ts';

const folder = mkdtempSync(join(tmpdir(), 'orvella-bench-'));
const church = await openChurch(folder, systemClock);
/**
 * The show calls a wrapper that looks this variable up each time, so the countdown rounds can swap
 * the listener after makeShow has run.
 */
let onLayers = () => {};
const { show, layers } = makeShow(church, { onLayers: () => onLayers() });

await show.liveAt('grace', 0);
const shown = layers.get();
let turn = 0;

// From the key to the changed layers less than 5 ms are wanted, which is more than 200 a second.
compare(
  'next slide',
  () => show.selectLive(turn++ % 6) ?? layers,
  () => structuredClone(shown),
);
await once(
  'next song',
  () => show.liveAt(turn++ % 2 ? 'grace' : 'gloire', 0),
  () => structuredClone(shown),
);

// Within 50 ms of its zero a countdown is to go on to the next item.
church.services.setItems('sunday', [
  { ...cleanItem({ type: 'countdown', countdown: { mode: 'for', seconds: 1 } }), id: 'soon' },
  { ...cleanItem({ type: 'song', refId: 'grace' }), id: 'grace' },
]);
const late: number[] = [];
const plainLate: number[] = [];
for (let round = 0; round < 5; round++) {
  await show.liveAt('soon', 0);
  // Read before the wait, while the countdown is still the live item.
  const due = show.state().nextAdvanceAt ?? 0;
  await new Promise<void>((resolve) => {
    onLayers = resolve;
  });
  late.push(Date.now() - due);
  const plainDue = Date.now() + 500;
  await new Promise((resolve) => setTimeout(resolve, 500));
  plainLate.push(Date.now() - plainDue);
}
console.log(`countdown goes on            ${Math.max(...late)} ms late at most   plain ${Math.max(...plainLate)} ms`);

church.close();
rmSync(folder, { recursive: true });
