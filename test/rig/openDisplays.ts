import { onTestFinished } from 'vitest';
import { startDisplays } from '../../scripts/displays.mjs';
import { GROUND } from './judge.ts';
import { watchFrames } from './watchFrames.ts';

/** Displays of 1920 × 1080 for the running test; they go with it. */
export async function openDisplays({ displays }: { displays: number }) {
  const opened = await startDisplays({ displays, ground: GROUND });
  onTestFinished(opened.stop);

  /** While a display is unplugged, its watch sees the ground. */
  async function watch(n: number) {
    const area = (await opened.list()).find(({ name }) => name === `DUMMY${n}`);
    if (!area) throw new Error(`Display ${n} is not plugged`);
    return watchFrames(opened.display, area);
  }
  return { ...opened, watch };
}
