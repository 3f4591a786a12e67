import { cycleIndex } from '../../kit/lists/rovingIndex.ts';

/** Brings the focus to the next pane or bar in the order of the page, round and round. */
export function cyclePanes(backwards: boolean): void {
  const panes = [...document.querySelectorAll<HTMLElement>('[data-pane]')].filter((pane) => pane.getClientRects().length > 0);
  const current = panes.findIndex((pane) => pane.contains(document.activeElement));
  panes[cycleIndex(panes.length, current, backwards)]?.focus();
}
