import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { displayIsMissing, startDisplays } from './displays.mjs';

const cache = fileURLToPath(new URL('../.cache/', import.meta.url));
const note = `${cache}running.json`;

/** Sees to it that this process has a display to run the program on, and notes which for `npm run picture`. */
export async function takeDisplay() {
  // A second start only brings the first to the front and ends.
  const isFirst = findDisplay() === null;
  if (displayIsMissing()) {
    if (isFirst) {
      console.log('There is no display here: Orvella runs on two virtual displays, and `npm run picture` saves what they show.');
    }
    const { display } = await startDisplays({ displays: 2, ground: '#35353d' });
    Object.assign(process.env, { DISPLAY: display, ORVELLA_VIRTUAL_DISPLAY: display });
  }

  if (!isFirst) return;
  const { DISPLAY, XAUTHORITY } = process.env;
  mkdirSync(cache, { recursive: true });
  writeFileSync(note, JSON.stringify({ pid: process.pid, settings: { DISPLAY, XAUTHORITY } }));
  process.on('exit', () => rmSync(note, { force: true }));
}

/**
 * The settings with which another process reaches the display of the running program; null when none runs.
 * @returns {{ DISPLAY?: string, XAUTHORITY?: string } | null}
 */
export function findDisplay() {
  if (!existsSync(note)) return null;
  const { pid, settings } = JSON.parse(readFileSync(note, 'utf8'));
  try {
    process.kill(pid, 0);
    return settings;
  } catch {
    // It ended without a chance to remove its note.
    return null;
  }
}
