/*
 * Checks what each role may do to songs, and the English sentence of a refusal.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../i18n/appTranslator.ts';
import { can, refusal } from './permissions.ts';

const t = appTranslator('en');

// An operator ranks 2, enough for `library.edit` but below the 3 of `library.delete`. `deacon` is
// not in ROLES.
test.each([
  ['owner', true, true],
  ['editor', true, true],
  ['operator', true, false],
  ['viewer', false, false],
  ['deacon', false, false],
])('%s: change songs %s, delete them %s', (role, change, remove) => {
  expect([can(role, 'library.edit'), can(role, 'library.delete')]).toEqual([change, remove]);
});

// Creating a `service_item` has no key of its own, so its verb is "add", not "create".
test.each([
  ['library.delete', 'song', 'Only an Editor or above can delete songs.'],
  ['service.create', 'service', 'Only an Editor or above can create services.'],
  ['service.create', 'service_item', 'Only an Editor or above can add service items.'],
  ['service.edit', 'service', 'Only an Operator or above can change services.'],
  ['service.push', 'service', 'Only an Editor or above can push services to campuses.'],
] as const)('a refused %s of a %s says who may', (action, kind, text) => {
  expect(refusal(t, action, kind)).toBe(text);
});
