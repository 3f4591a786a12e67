import type { SyntheticEvent } from 'react';
import type { ItemDescription } from '../../../shared/library/itemDescriptions.ts';

/** The row on which something happened, and its element; null beside the rows. */
export function rowAt(items: readonly ItemDescription[], { target }: SyntheticEvent): { view: ItemDescription; row: HTMLElement } | null {
  const row = target instanceof Element ? target.closest<HTMLElement>('[data-item]') : null;
  const view = items.find(({ item }) => item.id === row?.dataset.item);
  return row && view ? { view, row } : null;
}

/** It happened on one of the controls that the selector names. */
export const isOn = (controls: string, { target }: SyntheticEvent): boolean =>
  target instanceof Element && target.closest(controls) !== null;
