import type { Protocol } from 'devtools-protocol';
import type { Display } from './desktop.ts';

type Screen = Protocol.Emulation.ScreenInfo;

/** What is remembered of a display, to know it again. */
export interface KnownDisplay extends Pick<Display, 'id' | 'label' | 'bounds'> {
  /** The browser's own name for it, which holds for one run only. */
  screen?: string;
}

/** Gives each screen the id of the display that it most likely is; one that is like none gets a new id. */
export function recogniseDisplays(screens: Screen[], known: readonly KnownDisplay[]): (Display & { screen: string })[] {
  const displays = screens.map((screen) => ({
    id: 0,
    screen: screen.id,
    label: screen.label,
    bounds: { x: screen.left, y: screen.top, width: screen.width, height: screen.height },
    scaleFactor: screen.devicePixelRatio,
    primary: screen.isPrimary,
  }));
  const pairs = displays.flatMap((display) => known.map((old) => ({ display, old, likeness: likeness(display, old) })));
  const free = new Set(known.map(({ id }) => id));
  for (const { display, old } of pairs.filter((pair) => pair.likeness > 0).sort((a, b) => b.likeness - a.likeness)) {
    if (display.id === 0 && free.delete(old.id)) display.id = old.id;
  }
  let last = Math.max(0, ...known.map(({ id }) => id));
  for (const display of displays) display.id ||= ++last;
  return displays;
}

/** Displays with different names are different. In one run the browser knows best; else the name counts most, then the place, then the size. */
function likeness(display: KnownDisplay, old: KnownDisplay): number {
  const named = display.label !== '' || old.label !== '';
  if (named && display.label !== old.label) return 0;
  const samePlace = display.bounds.x === old.bounds.x && display.bounds.y === old.bounds.y;
  const sameSize = display.bounds.width === old.bounds.width && display.bounds.height === old.bounds.height;
  return (display.screen === old.screen ? 8 : 0) + (named ? 4 : 0) + (samePlace ? 2 : 0) + (sameSize ? 1 : 0);
}

/** The names of what differs between two looks at one display. */
export function changesOf(old: Display, next: Display): string[] {
  const names = ['label', 'bounds', 'scaleFactor', 'primary'] as const;
  return names.filter((name) => JSON.stringify(old[name]) !== JSON.stringify(next[name]));
}
