/*
 * Checks what liveNews and logoNews give to be spoken when the screens change, and when they give
 * null because there is nothing new. Small builders fill in the slide and item fields that the
 * wording does not read. The wanted texts are the English ones, so a change of those translations
 * shows up here too.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../i18n/appTranslator.ts';
import type { ResolvedItem, ResolvedSlide, ShowPosition } from '../../shared/show/showState.ts';
import { liveNews, logoNews } from './spokenStatus.ts';

const t = appTranslator('en');

/**
 * The label doubles as the key; without a text the slide has no words to read out, and the news
 * ends after its name.
 */
const slide = (label: string, text = ''): ResolvedSlide => ({ key: label, label, group: null, color: null, text, notes: '', layers: {} });

/**
 * Two positions built with the defaults both count as the slide "hymn#0", whatever their titles
 * and slides are.
 */
function live(title: string, slides: ResolvedSlide[], index = 0, serviceItemId: string | null = 'hymn'): ShowPosition {
  const item: ResolvedItem = {
    item: { type: 'song', refId: 'hymn', themeId: null, advanceEverySec: null },
    title,
    subtitle: '',
    missing: false,
    slides,
    audio: null,
    countdownEndsAt: null,
    countdownPausedLeft: null,
  };
  return { item, index, serviceItemId };
}

/**
 * The second text starts with an empty line and a space, so its first line with words has to be
 * found and trimmed.
 */
const hymn = [slide('Verse 1', 'Morning has come'), slide('Verse 2', '\n Sing to the morning light\nwith all the earth')];

test.each([
  [
    'a slide with its place and first line',
    live('Morning hymn', hymn, 1),
    'Live: Morning hymn, Verse 2, 2 of 2. Sing to the morning light',
  ],
  ['a single slide without a place', live('Notices', [slide('Lunch')]), 'Live: Notices, Lunch'],
  ['a slide named as its item once', live('Sunset', [slide('Sunset')]), 'Live: Sunset'],
  ['an item without slides', live('Bell', []), 'Live: Bell'],
  ['an empty screen', null, 'Nothing live'],
])('%s is spoken', (_what, now, text) => {
  // The slide before has an id of its own, "before"; with the default id, the cases at index 0
  // would count as unchanged and give null.
  expect(liveNews(live('Before', [slide('')], 0, 'before'), now, t)).toBe(text);
});

test('the slide that is live is spoken once, also when its song is edited meanwhile', () => {
  // Title, words and number of slides differ, but id and index do not, and only those two are
  // compared.
  expect(liveNews(live('Morning hymn', hymn), live('Morning Hymn', [slide('Verse 1', 'Morning is here')]), t)).toBeNull();
  expect(liveNews(null, null, t)).toBeNull();
});

test('black and the logo take each other’s place', () => {
  const black = { kind: 'color' } as const;
  const logo = { kind: 'slide' } as const;
  const heard = [
    [null, logo],
    [logo, black],
    [black, null],
    [logo, null],
    [logo, logo],
  ] as const;
  // Only a change of kind is news: the same kind twice gives null, and one kind replacing the
  // other tells what came on, not what went off.
  expect(heard.map(([before, now]) => logoNews(before, now, t))).toEqual(['Logo on', 'Black on', 'Black off', 'Logo off', null]);
});
