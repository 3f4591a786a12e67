import type { KeyboardEvent } from 'react';
import { rovingIndex } from '../lists/rovingIndex.ts';

/** For the element around a few radios: arrow keys choose, and the focus goes along. */
export function radioKeys<Value>(
  event: KeyboardEvent<HTMLElement>,
  values: readonly Value[],
  current: Value,
  choose: (value: Value) => void,
): void {
  const index = rovingIndex(event, Math.max(0, values.indexOf(current)), values.length, 'grid');
  const value = index === null ? undefined : values[index];
  if (index === null || value === undefined) return;
  event.preventDefault();
  choose(value);
  event.currentTarget.querySelectorAll<HTMLElement>('[role="radio"]')[index]?.focus();
}
