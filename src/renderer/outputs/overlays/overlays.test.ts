/*
 * Checks that a slide's still elements share a picture only while no moving one lies between them.
 */
import { expect, test } from 'vitest';
import { NO_ANIMATION } from '../../../shared/library/slideDocs.ts';
import { groupsOf } from './slideParts.ts';

test('only elements that move by themselves get a picture of their own', () => {
  const element = (id: string, durationMs = 0) => {
    const fade = { type: 'fade', durationMs, delayMs: 0 } as const;
    return { id, animation: durationMs ? fade : NO_ANIMATION };
  };
  // Only c has a duration, so d starts a new group rather than joining a and b.
  const groups = groupsOf([element('a'), element('b'), element('c', 300), element('d'), element('e')]);
  expect(groups.map((group) => group.map(({ id }) => id).join(''))).toEqual(['ab', 'c', 'de']);
});
