import { afterEach, expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import type { Locale } from '../../../i18n/locales.ts';
import { failure, initMainI18n } from '../../../i18n/said.ts';
import { wordsOf } from '../../base/words.ts';
import { type NdiAnswer, NdiLibrary } from './NdiLibrary.ts';

const speak = (locale: Locale) => initMainI18n(() => appTranslator(locale));
afterEach(() => speak('en'));

const PATH = '/usr/lib/libndi.so.6';
const openLibrary = (ask: () => Promise<NdiAnswer>, isFile = true) =>
  new NdiLibrary({
    probe: { platform: 'linux', arch: 'x64', environment: {}, isFile: () => isFile },
    log: { info() {}, warn() {} },
    ask,
    onChange() {},
  });

test('a library that is installed counts as good until a process has tried it', async () => {
  const library = openLibrary(async () => ({ version: '6.1.1' }));
  expect(library.status()).toEqual({ available: true, message: 'NDI' });
  await library.check();
  expect(library.status()).toEqual({ available: true, message: 'NDI 6.1.1' });
});

test('why there is no NDI follows the operator’s language', async () => {
  const missing = openLibrary(async () => ({ version: '' }), false);
  const old = openLibrary(async () => ({ reason: wordsOf(failure('broadcastMain.ndiOldCpu')) }));
  const crashing = openLibrary(() => Promise.reject(new Error('The worker ended (null)')));
  const all = [missing, old, crashing];
  await Promise.all(all.map((library) => library.check()));
  for (const locale of ['en', 'pt'] as const) {
    speak(locale);
    const t = appTranslator(locale);
    expect(all.map((library) => library.status())).toEqual([
      { available: false, message: t('broadcastMain.ndiMissing') },
      { available: false, message: t('broadcastMain.ndiOldCpu') },
      { available: false, message: t('broadcastMain.ndiUnusable', { path: PATH, reason: 'The worker ended (null)' }) },
    ]);
  }
});
