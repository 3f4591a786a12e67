import { onTestFinished } from 'vitest';
import { startDisplays } from '../../scripts/displays.mjs';
import { GROUND } from './judge.ts';
import { nameDisplay } from './nameDisplay.ts';
import { watchFrames } from './watchFrames.ts';

export interface DisplaysWanted {
  displays: number;
  /** What they say that they are called. Without it they have no name. */
  names?: string[];
}

/** Displays of 1920 × 1080 for the running test; they go with it. */
export async function openDisplays({ displays, names = [] }: DisplaysWanted) {
  const opened = await startDisplays({ displays, ground: GROUND });
  onTestFinished(opened.stop);
  const name = (n: number, told: string) => nameDisplay(opened.display, n, told);
  for (const [n, told] of names.entries()) await name(n, told);

  /** While a display is unplugged, its watch sees the ground. */
  async function watch(n: number) {
    const area = (await opened.list()).find(({ name }) => name === `DUMMY${n}`);
    if (!area) throw new Error(`Display ${n} is not plugged`);
    return watchFrames(opened.display, area);
  }
  return { ...opened, name, watch };
}
