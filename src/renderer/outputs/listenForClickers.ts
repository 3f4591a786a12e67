import type { OrvOutput } from '../../bridge/orvOutput.ts';
import type { OutputKey } from '../../shared/outputs/pageReports.ts';

const KEYS: ReadonlyMap<string, OutputKey> = new Map([
  ['PageDown', 'next'],
  ['ArrowRight', 'next'],
  ['ArrowDown', 'next'],
  [' ', 'next'],
  ['PageUp', 'previous'],
  ['ArrowLeft', 'previous'],
  ['ArrowUp', 'previous'],
  ['b', 'black'],
  ['B', 'black'],
  ['.', 'black'],
]);

/** A clicker types like a keyboard, into the window in front. On an output its keys drive the show. */
export function listenForClickers(api: Pick<OrvOutput, 'escape' | 'key'>): void {
  addEventListener('keydown', (event) => {
    if (event.key === 'Escape') return api.escape();
    const action = KEYS.get(event.key);
    if (!action || event.ctrlKey || event.altKey || event.metaKey) return;
    event.preventDefault();
    if (!event.repeat) api.key(action);
  });
}
