import { expect, test } from 'vitest';
import { withoutTranslation } from './withoutTranslation.ts';

const SETTINGS = { 'bible.translation': 'im:a', 'bible.secondTranslation': 'im:b', 'bible.favourites': ['WEB', 'im:a'] };

test.each([
  ['im:a', [{ id: 'WEB' }], { 'bible.translation': 'WEB', 'bible.favourites': ['WEB'] }, ['default']],
  ['im:a', [], { 'bible.translation': 'KJV', 'bible.favourites': ['WEB'] }, ['default']],
  ['im:b', [{ id: 'WEB' }], { 'bible.secondTranslation': null }, ['second']],
  ['im:c', [{ id: 'WEB' }], {}, []],
])('without %s, of %j', (removed, remaining, changes, fellBack) => {
  expect(withoutTranslation(SETTINGS, removed, remaining)).toEqual({ changes, fellBack });
});
