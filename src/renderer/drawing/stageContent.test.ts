/*
 * Checks what a stage widget shows by flattening its content to one string: heading first, then
 * the lines, joined by slashes, with each chord in brackets before its words. The cases share one
 * fixed state and moment, and each replaces only the parts of the state that it is about. The
 * remaining tests split a chart line into chords and words, regroup those by word, and format a
 * negative duration.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../i18n/appTranslator.ts';
import type { StageWidgetKind } from '../../shared/library/stageLayouts.ts';
import type { ApiState } from '../../shared/remote/apiState.ts';
import { chordSegments, chordWords } from './chordSegments.ts';
import { formatDuration, stageContent, stageWords } from './stageContent.ts';

/**
 * Fixed, so that no result depends on the real clock; every timer below is set relative to it.
 * Months count from zero, so 5 is June.
 */
const NOW = Date.UTC(2026, 5, 14, 9, 30);
/**
 * The empty line in the text must survive as a line of its own, and the empty notes must give no
 * content at all.
 */
const slide = { index: 0, label: 'Verse 1', text: 'Amazing grace\n\nhow sweet', chords: '[G]Amazing', notes: '', color: '#8b5cf6' };
/**
 * The two keys differ on purpose: from G to A is two semitones up, so a chord written as G is
 * expected as A.
 */
const song = { id: 'a', type: 'song', title: 'Grace', subtitle: '', slideCount: 2, songKey: 'G', musicKey: 'A' } as const;

/**
 * The base of all cases. Only `nextAdvanceAt` is set among the ends to count down to, so the plain
 * countdown case falls through to the slide change five seconds ahead.
 */
const state: ApiState = {
  seq: 1,
  live: {
    itemId: 'a',
    title: 'Grace',
    index: 0,
    slideCount: 2,
    slide,
    next: { ...slide, label: 'Chorus', text: 'My chains', chords: null },
  },
  preview: null,
  service: { id: 's', title: 'Sunday', items: [song] },
  layers: { background: null, media: null, slide: null, props: null, lowerThird: null, messages: null, logo: null },
  production: { logo: false, black: false, clock: false, message: { text: 'Car 12', style: 'banner', targets: 'stage' } },
  timers: { serviceStartedAt: NOW - 90 * 60_000, nextAdvanceAt: NOW + 5000, countdownEndsAt: null, countdownPausedLeft: null },
  captions: { on: false, languages: [] },
  now: NOW,
};
/**
 * Keeps the other timers, because `read` replaces whole top-level fields and would otherwise lose
 * them.
 */
const timers = (changed: Partial<ApiState['timers']>) => ({ timers: { ...state.timers, ...changed } });
const message = (targets: 'all' | 'audience') => ({
  production: { ...state.production, message: { text: 'Car 12', style: 'banner' as const, targets } },
});

/** As it would be read aloud; null for an empty widget. */
function read(kind: StageWidgetKind, changed: Partial<ApiState>): string | null {
  // The merge is shallow: a changed field replaces the whole field of the base state. French words
  // prove that the heading comes from the translator, while the label "Chorus" stays as it was
  // written.
  const scene = { state: { ...state, ...changed }, clockFormat: '24h' as const, now: NOW, words: stageWords(appTranslator('fr')) };
  const content = stageContent(kind, scene);
  if (!content) return null;
  // An empty line becomes an empty string, which shows as two slashes in a row after the join.
  const lines = content.lines.map((line) => line.map(({ chord, words }) => (chord ? `(${chord})${words}` : words)).join(''));
  return [...(content.heading ? [content.heading.text] : []), ...lines].join('/');
}

// Each row gives a name, a widget, the changes to the state and the expected reading. The
// countdown ending in 299,001 ms expects 05:00, so a second that has begun counts in full. The
// paused row keeps an end that is already past, to show that the 61,000 ms left win over it.
test.each<[string, StageWidgetKind, Partial<ApiState>, string | null]>([
  ['the live words, with their empty line', 'current', {}, 'Verse 1/Amazing grace//how sweet'],
  ['what comes next, in the language of the stage', 'next', {}, 'Suivant · Chorus/My chains'],
  ['chords in the key in which the band plays', 'chords', {}, '(A)Amazing'],
  ['chords as written for a song that is not in the service', 'chords', { service: null }, '(G)Amazing'],
  ['nothing without a live slide', 'chords', { live: null }, null],
  ['no notes', 'notes', {}, null],
  ['the time since the service began', 'timer', {}, '1:30:00'],
  ['the time until the slide changes by itself', 'countdown', {}, '00:05'],
  ['a countdown before that', 'countdown', timers({ countdownEndsAt: NOW + 299_001 }), '05:00'],
  ['by how much a countdown is over', 'countdown', timers({ countdownEndsAt: NOW - 12_000 }), '+00:12'],
  ['a paused countdown', 'countdown', timers({ countdownEndsAt: NOW - 12_000, countdownPausedLeft: 61_000 }), '01:01'],
  ['a message for the stage', 'message', {}, 'Car 12'],
  ['a message for all', 'message', message('all'), 'Car 12'],
  ['no message for the audience', 'message', message('audience'), null],
])('a stage shows %s', (_what, kind, changed, shown) => {
  expect(read(kind, changed)).toBe(shown);
});

// Words before the first chord get a null chord, and two chords in a row leave the first with
// empty words. An empty line still yields one segment, so it keeps its place on the stage.
test.each([
  [
    '[G]Hello [D]world',
    [
      ['G', 'Hello '],
      ['D', 'world'],
    ],
  ],
  [
    'O [G][C]word',
    [
      [null, 'O '],
      ['G', ''],
      ['C', 'word'],
    ],
  ],
  ['no chord', [[null, 'no chord']]],
  ['', [[null, '']]],
])('the chords of "%s" stand over their words', (line, segments) => {
  expect(chordSegments(line).map(({ chord, words }) => [chord, words])).toEqual(segments);
});

// "gra" and "ce " belong to one word although C begins between them, so they stay in one group; a
// space ends the group and stays with the word before it.
test('a line of chords breaks between words, not where the chord changes', () => {
  const words = chordWords(chordSegments('[G]Amazing [D]gra[C]ce is'));
  expect(words.map((word) => word.map((part) => part.words))).toEqual([['Amazing '], ['gra', 'ce '], ['is']]);
});

test('a time before the start of the service has a sign', () => {
  expect(formatDuration(-5000)).toBe('-00:05');
});
