import type { KeyboardEvent } from 'react';
import { rovingIndex } from '../lists/rovingIndex.ts';

/** For the element around a few radios: arrow keys choose, and the focus goes along. */
export function radioKeys<Value>(
  event: KeyboardEvent<HTMLElement>,
  values: readonly Value[],
  /** The place of the one that has the focus. */
  current: number,
  choose: (value: Value) => void,
): void {
  const index = rovingIndex(event, current, values.length, 'grid');
  const value = index === null ? undefined : values[index];
  if (index === null || value === undefined) return;
  event.preventDefault();
  choose(value);
  event.currentTarget.querySelectorAll<HTMLElement>('[role="radio"]')[index]?.focus();
}
