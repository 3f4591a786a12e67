/*
 * Checks the cache behind `waveformOf` by counting how often a stubbed bridge is really reached.
 */
import { expect, test, vi } from 'vitest';
import { waveformOf } from './mediaFacts.ts';

test('rows that show the same file ask for its waveform once, and a failure is silence', async () => {
  const waveform = vi.fn(async (mediaUrl: string) => {
    if (mediaUrl.includes('broken')) throw new Error('No such file');
    return [0, 100];
  });
  vi.stubGlobal('orv', { media: { waveform } });
  const rows = Array.from({ length: 10 }, () => waveformOf('orv-media://lib/hymn/'));
  expect(await Promise.all(rows)).toEqual(rows.map(() => [0, 100]));
  expect(await waveformOf('orv-media://lib/broken/')).toBeNull();
  expect(await waveformOf('orv-media://lib/broken/')).toBeNull();
  // One call serves all ten rows, and one both asks for the broken file, whose failure is kept as
  // null.
  expect(waveform).toHaveBeenCalledTimes(2);
  vi.unstubAllGlobals();
});
