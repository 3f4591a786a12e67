/*
 * Turns one search answer into the flat list of palette rows. Songs, scripture, media and
 * presentations become drafts that the palette can preview or add; commands and services become
 * actions to run. Rows of a group are produced together, since the palette prints a heading
 * wherever the group changes from one row to the next.
 */
import type { Translator } from '../../../i18n/translator.ts';
import type { SearchResults } from '../../../shared/library/searchResults.ts';
import type { ScriptureHit, TranslationSearch } from '../../../shared/scripture/bibles.ts';
import type { PassageRef, VersePoint } from '../../../shared/scripture/passages.ts';
import { formatVerses } from '../../../shared/scripture/references.ts';
import { KIND_WORDS } from '../../kit/names.ts';
import { act } from '../../kit/studio.ts';
import { BASE } from '../../panes/service/addToService.ts';
import { commands } from './commands.ts';
import type { PaletteEntry } from './PaletteEntry.ts';

const LONGEST_PASSAGE_DETAIL = 140;

/** Everything that was found for a query, in the order of its groups. */
export function entries(t: Translator, found: SearchResults): PaletteEntry[] {
  // The order also decides what Enter takes before the highlight is moved: a matching command
  // comes ahead of everything from the library.
  return [
    ...commands(t, found.query),
    ...found.songs.map(
      ({ id, title, firstLine }): PaletteEntry => ({
        group: t('palette.groupSongs'),
        icon: 'song',
        title,
        detail: firstLine,
        does: { draft: { ...BASE, type: 'song', refId: id } },
        library: 'all',
      }),
    ),
    ...scriptureEntries(t, found.scripture),
    ...found.media.map(
      ({ id, kind, fileName }): PaletteEntry => ({
        group: t('palette.groupMedia'),
        icon: kind,
        title: fileName,
        detail: t(KIND_WORDS[kind]),
        does: { draft: { ...BASE, type: 'media', refId: id, overrides: {} } },
        library: 'title',
      }),
    ),
    ...found.presentations.map(
      ({ id, title, slideCount }): PaletteEntry => ({
        group: t('palette.groupPresentations'),
        icon: 'presentation',
        title,
        detail: t('palette.slides', { count: slideCount }),
        does: { draft: { ...BASE, type: 'presentation', refId: id } },
        library: 'title',
      }),
    ),
    ...found.services.map(
      ({ id, title, itemCount }): PaletteEntry => ({
        group: t('palette.groupServices'),
        icon: 'layout',
        title,
        detail: t('common.items', { count: itemCount }),
        does: { run: () => act(() => orv.services.open(id)) },
        library: 'title',
      }),
    ),
  ];
}

/** A reference gives its whole passage, of which only the first verses were found; words give single verses. */
function scriptureEntries(t: Translator, { translation, hits, passages }: TranslationSearch): PaletteEntry[] {
  const entry = (title: string, detail: string, passage: PassageRef): PaletteEntry => ({
    group: t('palette.groupScripture'),
    icon: 'scripture',
    title,
    detail,
    does: { draft: { ...BASE, type: 'scripture', translation, passage, secondTranslation: null } },
    library: 'all',
  });
  // `passages` is missing for a search by words, so each hit becomes a passage that starts and
  // ends at its own verse. A reference without hits gives no rows.
  if (!passages || hits.length === 0) return hits.map(({ ref, reference, text }) => entry(reference, text, { start: ref, end: ref }));
  // The draft carries the full passage while the detail has only the verses found: 'jn 3:35-4:2'
  // is titled with its whole range even if 3:35 is the only hit.
  return passages.map((passage) => entry(formatVerses(passage), textOf(passage, hits), passage));
}

/**
 * Hits of all passages arrive in one array, so each passage picks out its own by book and place.
 * The joined text is cut at 140 characters, which may fall within a word.
 */
function textOf({ start, end }: PassageRef, hits: readonly ScriptureHit[]): string {
  const verses = hits.filter(({ ref }) => ref.book === start.book && place(ref) >= place(start) && place(ref) <= place(end));
  return verses
    .map(({ text }) => text)
    .join(' ')
    .slice(0, LONGEST_PASSAGE_DETAIL);
}

/**
 * One number that sorts by chapter, then verse: 3:35 gives 3035, 4:1 gives 4001 and 4:2 gives
 * 4002, so 4:1 lies between the other two. This holds while verse numbers stay below 1000.
 */
const place = ({ chapter, verse }: VersePoint): number => chapter * 1000 + verse;
