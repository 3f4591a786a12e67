/*
 * Checks how unknown values become service items, attachments and countdowns. Items without usable
 * content are refused with a message, while lesser fields are trimmed, limited, replaced by a
 * default or set to null. Attachments and countdowns are also tested by themselves, since their
 * limits and fallbacks do not depend on the item around them.
 */
import { expect, test } from 'vitest';
import { cleanAttachments, cleanCountdown, cleanItem } from './cleanItem.ts';

/**
 * The book is in lower case here, and the cleaned passage must have it as `JHN`.
 */
const verse = { book: 'jhn', chapter: 3, verse: 16 };

test.each([
  [{ type: 'poem' }, 'Unknown item type'],
  [{ type: 'song', refId: ' ' }, 'The item points at nothing'],
  [{ type: 'scripture', passage: { start: verse, end: { book: '?' } } }, 'Unknown Bible book'],
  [{ type: 'web', url: 'two words' }, 'That is not a web address'],
  [{ type: 'web', url: 'ftp://example.org' }, 'Only http and https addresses can be shown'],
  [{ type: 'announcement', text: ' \r\n ' }, 'The announcement is empty'],
  [{ type: 'quotation', quotation: { attribution: 'Ada' } }, 'A quotation needs its words'],
  [{ type: 'lowerThird', lowerThird: { id: 'a' } }, 'A lower third needs a first line'],
])('%j is refused', (given, problem) => {
  expect(() => cleanItem(given)).toThrow(problem);
});

test.each([
  [
    { type: 'web', url: ' example.org/a b ' },
    { url: 'https://example.org/a%20b', title: '' },
  ],
  [
    { type: 'media', refId: 'm', overrides: { volume: 2 } },
    { refId: 'm', overrides: { volume: 1 } },
  ],
  [
    { type: 'scripture', passage: { start: verse, end: verse } },
    { translation: 'KJV', secondTranslation: null, passage: { start: { book: 'JHN', chapter: 3, verse: 16 } } },
  ],
  [
    { type: 'header', label: 'x', themeId: 't', advanceEverySec: 5 },
    { title: 'Section', themeId: null, advanceEverySec: null },
  ],
])('%j becomes %j', (given, cleaned) => {
  expect(cleanItem(given)).toMatchObject(cleaned);
  // No row may end with a label: the header has its own dropped, and the others were given none.
  expect(cleanItem(given)).not.toHaveProperty('label');
});

// Zero turns the advance off, while any other number is rounded and kept within 1 to 3600. A value
// that is set but is no number gives 10.
test.each([
  [0, null],
  [0.2, 1],
  [7.5, 8],
  [5000, 3600],
  ['soon', 10],
])('slides that go on by themselves every %j s do so every %j s', (given, stored) => {
  expect(cleanItem({ type: 'song', refId: 's', advanceEverySec: given }).advanceEverySec).toBe(stored);
});

test('a plan keeps what can be used of it', () => {
  // The duration is longer than a day and is cut to 86,400, the blank recording name gets a
  // default, and `yes` does not count as true.
  const plan = { durationSec: 90_000.4, musicKey: ' F#m ', overridden: 'yes', audioRef: { url: 'https://example.org/a.mp3', name: ' ' } };
  expect(cleanItem({ id: 'i', type: 'song', refId: 's', label: ' Opening ', notes: ' a\r\nb', ...plan })).toEqual({
    id: 'i',
    type: 'song',
    refId: 's',
    label: 'Opening',
    themeId: null,
    advanceEverySec: null,
    durationSec: 86_400,
    notes: ' a\nb',
    attachments: [],
    musicKey: 'F#m',
    audioRef: { url: 'https://example.org/a.mp3', name: 'Recording' },
    masterItemId: null,
    overridden: false,
  });
});

test('of many links the first 20 are looked at', () => {
  const links = Array.from({ length: 21 }, (_, link) => ({ url: `https://example.org/${link}`, name: `${link}` }));
  const broken = [{ url: 'javascript:alert(1)', name: 'x' }, { url: 'https://example.org', name: ' ' }, ...links];
  // The two broken links are among the first 20 entries, so 18 are left and the links behind them
  // do not move up.
  expect(cleanAttachments(broken)).toHaveLength(18);
  expect(cleanAttachments(links)[0]).toEqual({ key: '', url: 'https://example.org/0', name: '0', size: 0 });
});

test('a countdown always has an end', () => {
  const usual = { mode: 'until', time: '10:00', seconds: 300, label: '', advanceAtZero: true, fullscreen: true };
  // `24:00` is no time of day and gives way to `10:00`. Without music there is no fade either,
  // although one was given.
  expect(cleanCountdown({ time: '24:00', music: [], fadeSec: 3 })).toEqual(usual);
  expect(cleanCountdown({ mode: 'for', time: '9:30', seconds: 0, music: ['a', 7, 'b', 'a'] })).toEqual({
    ...usual,
    mode: 'for',
    time: '9:30',
    seconds: 1,
    music: ['a', 'b'],
    fadeSec: 8,
  });
});
