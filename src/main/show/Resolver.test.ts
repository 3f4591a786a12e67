/*
 * Checks, against a church opened in a temporary folder, how a Resolver turns items into slides,
 * layers and titles, and what it says when something cannot be shown. The tests share one church
 * and one resolver, set up before the first of them, and `drawn` reduces a slide to its words and
 * element ids for comparison. Some tests add to that church: the one about verses installs two
 * small Bibles, and the table of what cannot be shown needs the first of them, so the order of
 * these two matters.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { openChurch } from '../../../test/church.ts';
import { smallBible } from '../../../test/smallBible.ts';
import { TestClock } from '../../../test/TestClock.ts';
import { cleanItem } from '../../shared/library/cleanItem.ts';
import { cleanTheme } from '../../shared/library/cleanTheme.ts';
import { cleanPresentation } from '../../shared/library/presentations.ts';
import type { ResolvedSlide } from '../../shared/show/showState.ts';
import { type ResolveOptions, Resolver } from './Resolver.ts';

let folder: string;
let church: Awaited<ReturnType<typeof openChurch>>;
let resolver: Resolver;
beforeAll(async () => {
  folder = mkdtempSync(join(tmpdir(), 'orvella-resolver-'));
  church = await openChurch(folder, new TestClock());
  // The file exists while it is recorded and is deleted afterwards, which leaves a record without
  // a file. That is another case than an id that was never recorded, and it has a message of its
  // own.
  const lost = await church.media.writeIn('lost.png', new Uint8Array(1));
  church.media.insert({ ...lost, id: 'lost' });
  rmSync(lost.path);
  resolver = new Resolver({ ...church, templateFor: (kind) => church.settings.get(`templates.${kind}`) });
});
afterAll(() => {
  // Closed before its folder goes, as some systems refuse to delete files that are still open.
  church.close();
  rmSync(folder, { recursive: true });
});

const resolve = (item: object, options?: ResolveOptions) => resolver.resolve(cleanItem(item), options);

/** The words and the other elements on the slide layer. */
function drawn({ layers: { slide } }: ResolvedSlide): string[] {
  // A countdown that fills the screen stands on this layer too, and the layer may also be null or
  // absent. None of these has elements to list.
  if (slide?.kind !== 'slide') return [];
  return slide.slide.elements.map((element) => (element.type === 'text' ? element.text : element.id));
}

test('a service that did not change is resolved to the very same, so nothing on the screens starts again', async () => {
  const all = () => Promise.all(church.services.items('sunday').map((item) => resolver.resolve(item)));
  const first = await all();
  // Without this, two rounds that failed in the same way would pass as equal.
  expect(first.filter(({ missing }) => missing)).toEqual([]);
  expect(JSON.stringify(await all())).toBe(JSON.stringify(first));
});

test.each([
  ['grace', ['background', 'slide'], ['media']],
  ['slides', ['background', 'slide'], ['media']],
  ['speaker', ['lowerThird'], []],
  ['soon', ['props'], []],
  ['baptism', ['media'], ['slide']],
  ['picture', ['media'], ['slide']],
  ['chime', [], []],
  ['giving', ['media'], ['slide']],
])('"%s" fills the layers %j, clears %j and leaves the others alone', async (id, filled, cleared) => {
  const items = church.services.items('sunday').filter((item) => item.id === id);
  const [shown] = await Promise.all(items.map((item) => resolver.resolve(item)));
  const layers = Object.entries(shown?.slides[0]?.layers ?? {});
  // A layer has three states: content fills it, null clears it, and an absent key leaves what is
  // live. For "baptism" the media layer has content and the slide layer is null, while the
  // background is not named and so stays.
  expect(layers.flatMap(([layer, content]) => (content ? layer : []))).toEqual(filled);
  expect(layers.flatMap(([layer, content]) => (content ? [] : layer))).toEqual(cleared);
});

test('a band with nothing around it goes over whatever is live', async () => {
  const { slides } = await resolve({ type: 'song', refId: 'gloire', themeId: 'band' });
  const [first, second] = slides;
  // The background must be absent here, not null: null would clear the one that is live.
  expect(Object.keys(first?.layers ?? {})).toEqual(['slide']);
  expect(first && drawn(first)).toEqual(['panel', 'À toi la gloire', 'Edmond Budry', first?.text]);
  // It stays on the screen while its words change.
  expect([first, second].map((slide) => slide?.layers.slide)).toMatchObject([
    { slide: { overlay: { id: 'band' } } },
    { slide: { overlay: { id: 'band' } } },
  ]);
});

// The columns are the item's type, its own theme, that of its song or presentation, the church's
// choice, and the theme expected. "gone" has no record, so the search moves on to the next. An
// announcement has no template kind, so the church's "verses" is not asked for and the default,
// "usual", is taken.
test.each([
  ['song', 'lake', 'band', 'verses', 'lake'],
  ['song', 'gone', 'band', 'verses', 'band'],
  ['song', null, 'gone', 'verses', 'verses'],
  ['quotation', null, null, 'verses', 'verses'],
  ['announcement', null, null, 'verses', 'usual'],
  ['song', null, null, 'gone', 'usual'],
] as const)('a %s with the themes %j and %j, where the church chose %j, is shown in %j', (type, themeId, own, chosen, theme) => {
  expect(new Resolver({ ...church, templateFor: () => chosen }).themeFor({ type, themeId }, own).id).toBe(theme);
});

test('a theme can be seen otherwise than it is saved, also as the default one', async () => {
  const red = { ...cleanTheme({ name: 'Red', def: { background: { kind: 'color', color: '#ff000080' } } }), isDefault: true };
  const draft = resolver.withThemes(new Map([['usual', { ...red, id: 'usual' }]]));
  // No theme is named and an announcement has no template kind, so the draft is reached through
  // the default theme, whose id it shares.
  const { slides } = await draft.resolve(cleanItem({ type: 'announcement', text: 'Lunch' }));
  expect(slides[0]?.layers.background).toEqual({ kind: 'color', color: '#ff0000' });
  // The very same resolver comes back when there is nothing to overlay.
  expect(resolver.withThemes(new Map())).toBe(resolver);
});

test('verses that a translation lacks stand in their place, and the operator reads of them once', async () => {
  const origin = { origin: 'import', source: 'a.json', catalogueId: null, termsUrl: null } as const;
  church.installed.install('im:a', smallBible('A', ['1JN 1:2 a2', '1JN 1:3 a3', '1JN 1:6 a6', '1JN 1:9 a9']), origin);
  church.installed.install('im:b', smallBible('B', ['1JN 1:1 b1', '1JN 1:3 b3', '1JN 1:5 b5'], { bookNames: { '1JN': 'Juan' } }), origin);
  const point = (verse: number) => ({ book: '1JN', chapter: 1, verse });
  const item = { type: 'scripture', translation: 'im:a', passage: { start: point(1), end: point(6) } };

  const both = await resolve({ ...item, secondTranslation: 'im:b' });
  expect([both.title, both.subtitle]).toEqual(['1 John 1:1–6', 'A · B']);
  // Within verses 1 to 6, A has 2, 3 and 6, and B has 1, 3 and 5, which makes five slides. Verse 4
  // is in neither, so it gets no slide and no note; verse 9 lies outside the passage.
  expect(both.slides.map(({ text }) => text.split('\n'))).toEqual([
    ['1 (not in A)', '1 b1'],
    ['2 a2', '2 (not in B)'],
    ['3 a3', '3 b3'],
    ['5 (not in A)', '5 b5'],
    ['6 a6', '6 (not in B)'],
  ]);
  // Only the first slide carries the note, and each translation names the book in its own way.
  expect(both.slides.map(({ notes }) => notes)).toEqual([
    'Not in A, so left out: 1 John 1:1, 1 John 1:5\nNot in B, so left out: Juan 1:2, Juan 1:6',
    ...['', '', '', ''],
  ]);
  expect(both.slides.map(drawn)[2]).toEqual(['3 a3', '3 b3', '1 John 1:3 (A · B)']);

  // With A alone there is no second text to stand beside a gap, so verses 1, 4 and 5 get no slide.
  // The note now names verse 4 too.
  const one = await resolve(item);
  expect(one.slides.map(({ key, notes }) => [key, notes])).toEqual([
    ['1JN.1.2', 'Not in A, so left out: 1 John 1:1, 1 John 1:4, 1 John 1:5'],
    ['1JN.1.3', ''],
    ['1JN.1.6', ''],
  ]);
  expect(one.slides.map(drawn)[1]).toEqual(['3 a3', '1 John 1:3 (A)']);
});

/**
 * Translation A was installed by the test above and holds no Genesis, so this verse is missing
 * from a Bible that is itself there.
 */
const gone = { book: 'GEN', chapter: 1, verse: 1 };
test.each([
  [{ type: 'song', refId: 'gone', label: 'Opening' }, 'This song is no longer in the library'],
  [{ type: 'presentation', refId: 'gone' }, 'This presentation is no longer in the library'],
  [{ type: 'media', refId: 'gone' }, 'This file is no longer in the library'],
  [{ type: 'media', refId: 'lost' }, 'lost.png is missing from the media folder'],
  [{ type: 'scripture', translation: 'im:a', passage: { start: gone, end: gone } }, 'Genesis 1:1 is not in A.'],
  [{ type: 'scripture', translation: 'api:niv', passage: { start: gone, end: gone } }, 'This is a licensed translation'],
])('%j cannot be shown and says: %s', async (item, reason) => {
  // The call must not reject: the reason arrives as the title. In the first row it also takes the
  // place of the label "Opening", which counts only for items that can be shown.
  const shown = await resolve(item);
  expect(shown).toMatchObject({ missing: true, title: expect.stringContaining(reason), subtitle: 'Unavailable', slides: [] });
});

test('a file plays as its item says, and a picture lies where each output wants it', async () => {
  const transform = { x: 10 };
  const picture = await resolve({
    type: 'media',
    refId: 'dawn',
    label: 'Dawn',
    overrides: { fit: 'cover', outputTransforms: { hall: transform } },
  });
  expect(picture.title).toBe('Dawn');
  expect(picture.slides[0]?.layers.media).toMatchObject({ kind: 'image', fit: 'cover', perOutput: { hall: transform } });
  // Places given per output stand in `perOutput`; there must not be a common one beside them.
  expect(picture.slides[0]?.layers.media).not.toHaveProperty('transform');

  const film = await resolve({ type: 'media', refId: 'film', overrides: { playMode: 'once', inMs: 500 } });
  expect(film.slides[0]?.layers.media).toMatchObject({ kind: 'video', loop: false, play: { playMode: 'once', inMs: 500 } });

  const sound = await resolve({ type: 'media', refId: 'bell' });
  expect(sound.audio).toMatchObject({ title: 'bell.ogg', source: 'media:bell' });
});

test('a countdown stands over each picture that is shown meanwhile, unless it fills the screen', async () => {
  const countdown = { mode: 'for', seconds: 90, label: 'Soon', announcements: ['gone', 'bell', 'dawn', 'film'], music: ['dawn', 'bell'] };
  const over = await resolve({ type: 'countdown', countdown: { ...countdown, fullscreen: false } });
  const content = { kind: 'countdown', endsAt: 90_000, label: 'Soon', fullscreen: false };
  // Of the four announcements two become slides: "gone" has no record and "bell" is a sound. The
  // end is 90,000 because 90 seconds are counted from a clock at 0.
  expect(over.slides.map(({ key, layers }) => [key, layers.media, layers.props])).toMatchObject([
    ['countdown-dawn', { kind: 'image', fit: 'contain' }, content],
    ['countdown-film', { kind: 'video', loop: true }, content],
  ]);
  // The picture "dawn" is dropped from the music, as only the sound can play.
  expect(over.audio).toMatchObject({ source: 'music', playlist: [{ title: 'bell.ogg' }], fadeSec: 8 });

  // The end and the rest that are handed in win over the clock, so 5000 stays instead of 90,000.
  // The label still tells the full 90 seconds as 1:30. Filling the screen, the countdown moves
  // from the props to the slide layer, and the announcements make no slides.
  const full = await resolve({ type: 'countdown', countdown }, { countdownEndsAt: 5000, countdownPausedLeft: 3000 });
  expect(full).toMatchObject({ countdownEndsAt: 5000, countdownPausedLeft: 3000, subtitle: '2 min' });
  expect(full.slides).toMatchObject([
    { key: 'countdown', label: '1:30', layers: { media: null, slide: { endsAt: 5000, pausedLeft: 3000 } } },
  ]);
});

test('a designed slide keeps its own background and leaves out pictures that are gone', async () => {
  const slides = [
    {
      elements: [
        { type: 'image', mediaId: 'gone' },
        { type: 'text', text: '' },
        { type: 'text', text: 'Grace' },
      ],
      notes: 'Slowly',
    },
    { background: { kind: 'color', color: '#112233' }, videoMediaId: 'film' },
  ];
  // The id and the source are set after cleaning, so that the item can refer to "deck" and the
  // subtitle can tell where the slides came from.
  church.presentations.put({
    ...cleanPresentation({ title: 'Deck', themeId: 'lake', slides }, () => crypto.randomUUID()),
    id: 'deck',
    source: 'pptx',
  });
  const deck = await resolve({ type: 'presentation', refId: 'deck' });
  expect(deck.subtitle).toBe('2 slides · PowerPoint');
  // The image without a record is left out, while the empty text box is still drawn. It adds
  // nothing to the slide's text, which is just "Grace".
  expect(deck.slides.map(drawn)).toEqual([['', 'Grace'], []]);
  expect(deck.slides).toMatchObject([
    { label: '1', text: 'Grace', notes: 'Slowly', layers: { background: { name: 'lake.jpg' }, media: null } },
    { label: '2', text: '', notes: '', layers: { background: { color: '#112233' }, media: { kind: 'video', loop: false } } },
  ]);
});
