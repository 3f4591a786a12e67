import { expect, test } from 'vitest';
import { en } from './en/catalog.ts';
import { es } from './es/catalog.ts';
import { fr } from './fr/catalog.ts';
import type { Catalog, Message } from './keys.ts';
import { pt } from './pt/catalog.ts';

/** Listed by the translations alone; nothing shows them. */
const WITHOUT_ENGLISH = new Set([
  'automation.noTarget',
  ...['playerOff', 'playerFilesMissing', 'playerNoPreview', 'scriptureNotSaved'].map((name) => `automationMain.${name}`),
  ...['cleanSoundLost', 'cleanStopped', 'cleanDeviceLost', 'cleanCouldNotStartWhy'].map((name) => `broadcastMain.${name}`),
  ...['deviceNoPictures', 'deviceUnavailable', 'videoDeviceColon'].map((name) => `broadcastMain.${name}`),
]);

const texts = (catalog: Catalog) =>
  new Map(Object.entries(catalog).flatMap(([space, names]) => Object.entries(names).map(([name, text]) => [`${space}.${name}`, text])));
const placeholders = (text: string) => [...new Set(text.match(/\{\w+\}/g))].sort().join(' ');
const whole = (message: Message) => (typeof message === 'string' ? message : message.other);

const english = texts(en);

test.each([
  ['Spanish', es],
  ['French', fr],
  ['Portuguese', pt],
])('%s says what English says', (_language, catalog: Catalog) => {
  expect(Object.keys(catalog)).toEqual(Object.keys(en));
  for (const [key, message] of texts(catalog)) {
    const source = english.get(key);
    if (source === undefined) expect(WITHOUT_ENGLISH).toContain(key);
    else expect(`${key} ${placeholders(whole(message))}`).toBe(`${key} ${placeholders(whole(source))}`);
  }
});
