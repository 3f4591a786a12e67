/*
 * Checks when and in what form changes of the mixer reach the main process, and which level a
 * meter picks. A fake link records the calls and fake timers stand for the waiting, so a test
 * moves the clock and then compares what was sent. The modules keep timers and the latest sources
 * between calls, which is why each test ends by running out its timers.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { typedLink } from '../../../bridge/Link.ts';
import { createOrv } from '../../../bridge/orv.ts';
import type { StateSnapshot } from '../../../bridge/state.ts';
import { DEFAULT_SETTINGS } from '../../../shared/library/settings.ts';
import { cleanSources } from '../../../shared/outputs/soundMix.ts';
import { levelOf, setLive, setLocal, useLevels } from '../../kit/levels.ts';
import { useStudio } from '../../kit/studio.ts';
import { setBus, setSource } from './sound.ts';

/** What the main process was asked for. */
let sent: unknown[][] = [];

beforeEach(() => {
  vi.useFakeTimers();
  sent = [];
  // Only `call` matters here: it records its arguments without the channel, so an entry reads as
  // method, key, value.
  const link = {
    call: async (_channel: string, ...call: unknown[]) => sent.push(call),
    send: () => {},
    on: () => () => {},
    pathsOf: async () => [],
  };
  // The code under test looks up the global orv when it sends, so a stub set after the imports
  // still serves.
  vi.stubGlobal('orv', createOrv(typedLink(link)));
});
afterEach(() => {
  // Before the real clock returns: this runs the timer with which setSource forgets its latest
  // sources, or the next test would start from them.
  vi.runAllTimers();
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const bus = (volume: number) => ({ volume, muted: false });

// The second move at 50 ms starts the wait of 60 ms anew, so both keys are due at 110 ms. At 109
// nothing has gone out, and 0.2 never does.
test('a slider that moves sends what it rests at', () => {
  setBus('master', bus(0.2));
  vi.advanceTimersByTime(50);
  setBus('master', bus(0.3));
  setBus('preview', bus(0.9));
  vi.advanceTimersByTime(59);
  expect(sent).toEqual([]);
  vi.advanceTimersByTime(1);
  expect(sent).toEqual([
    ['settings.set', 'audio.master', bus(0.3)],
    ['settings.set', 'audio.preview', bus(0.9)],
  ]);
});

// Both calls share one key, so the click clears the waiting timer before it sends.
test('a click on Mute goes out at once, and the slider before it not any more', () => {
  setBus('master', bus(0.2));
  setBus('master', { volume: 0.2, muted: true }, { now: true });
  vi.runAllTimers();
  expect(sent).toEqual([['settings.set', 'audio.master', { volume: 0.2, muted: true }]]);
});

// The state never shows the first change here; the second has to build on what was last sent.
// Fields not in a patch come from the source's own defaults, so the camera stays muted when only
// its volume is set.
test('two sources changed one after the other keep both changes', () => {
  setSource('media:a', { muted: true }, { now: true });
  setSource('input:device:cam', { volume: 0.5 });
  vi.advanceTimersByTime(60);
  expect(sent.at(-1)).toEqual([
    'settings.set',
    'audio.sources',
    { 'media:a': { volume: 1, muted: true }, 'input:device:cam': { volume: 0.5, muted: true } },
  ]);
});

test('one more source can be muted, however many there are', () => {
  const sources = Object.fromEntries(Array.from({ length: 500 }, (_, n) => [`media:${n}`, bus(0.5)]));
  const settings = { ...DEFAULT_SETTINGS, 'audio.sources': sources };
  // biome-ignore lint/plugin: of the state only the settings are read
  useStudio.setState({ state: { settings } as StateSnapshot });
  // The changed source goes to the front of the list, where cleanSources keeps it even if it
  // shortens the end.
  setSource('media:more', { muted: true }, { now: true });
  expect(cleanSources(sent.at(-1)?.[2])).toMatchObject({ 'media:more': { volume: 1, muted: true }, 'media:0': bus(0.5) });
});

// An output's level wins over the local one, and once the outputs report nothing, 0.7 gives way to
// the local 0.2. An unknown key and null both read 0.
test('a meter shows what the outputs play before what this page plays', () => {
  setLocal('preview', 0.4);
  setLocal('media:a', 0.2);
  setLive({ 'media:a': 0.7 });
  const levels = () => ['media:a', 'preview', 'music', null].map((key) => levelOf(key, useLevels.getState()));
  expect(levels()).toEqual([0.7, 0.4, 0, 0]);
  setLive({});
  expect(levels()).toEqual([0.2, 0.4, 0, 0]);
});
