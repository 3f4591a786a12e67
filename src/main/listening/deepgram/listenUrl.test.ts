/*
 * Checks that listenUrl puts its own settings over those in the address and leaves unknown ones
 * alone.
 */
import { expect, test } from 'vitest';
import { listenUrl } from './listenUrl.ts';

test('the service is told what it gets, and the names of books unless the address has words of its own', () => {
  const asked = [...new URL(listenUrl('ws://localhost/v1/listen?model=old&tier=base')).searchParams];
  // The replaced model keeps its place before tier; language is new, so it follows.
  expect(asked.slice(0, 3)).toEqual([
    ['model', 'nova-3'],
    ['tier', 'base'],
    ['language', 'en'],
  ]);
  expect(asked.filter(([name]) => name === 'keyterm')).toHaveLength(28);
  expect(new URL(listenUrl('ws://localhost/v1/listen?keyterm=Ebenezer')).searchParams.getAll('keyterm')).toEqual(['Ebenezer']);
});
