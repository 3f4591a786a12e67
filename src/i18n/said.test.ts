import { afterEach, expect, test } from 'vitest';
import { appTranslator } from './appTranslator.ts';
import type { Locale } from './locales.ts';
import { failure, initMainI18n, later, sayError } from './said.ts';

let locale: Locale = 'en';
initMainI18n(() => appTranslator(locale));
afterEach(() => {
  locale = 'en';
});

test('a failure speaks the language of the studio, and again that of the phone that caused it', () => {
  locale = 'fr';
  const gone = failure('remoteApi.notAKey', { key: 'H' });
  expect(gone.message).toBe('«\u00a0H\u00a0» n’est pas une tonalité');
  expect(sayError(gone, appTranslator('en'))).toBe('"H" is not a key');
  expect(sayError(new Error('disk full'), appTranslator('en'))).toBe('disk full');
  expect(sayError('thrown words', appTranslator('en'))).toBe('thrown words');
});

test('the label of an edit follows a change of the language', () => {
  const label = later('history.importSongs', { count: 2 });
  expect(label()).toBe('import 2 songs');
  locale = 'pt';
  expect(label()).toBe('importar 2 músicas');
});
