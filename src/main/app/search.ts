/*
 * Answers one search with hits from songs, Bibles, media, presentations and services together. The
 * text is cleaned first, and when nothing is left the lists come back empty while the Bible search
 * warms up. Otherwise each source gets the same cleaned query and gives at most MOST_HITS.
 */
import type { SearchCalls } from '../../bridge/calls/search.ts';
import type { Answers } from '../../bridge/calls.ts';
import { cleanText } from '../../shared/library/cleaning.ts';
import { words } from '../../shared/library/words.ts';
import type { TranslationSearch } from '../../shared/scripture/bibles.ts';
import type { Parts } from './parts.ts';

/** Of each kind. */
const MOST_HITS = 8;

export const searchAnswers = ({ log, settings, bibles, songs, media, presentations, services }: Parts): Answers<SearchCalls> => ({
  search: async (given) => {
    const query = cleanText(given, 200);
    const translation = settings.get('bible.translation');
    // Serves both the empty query and a Bible search that fails, so the answer keeps its shape in
    // either case.
    const nothing: TranslationSearch = { kind: 'keyword', translation, hits: [] };
    if (!query) {
      // The palette has just opened: the thread that searches the Bibles starts while the operator types.
      log.inBackground('Preparing the search', bibles.search(translation, 'amen'));
      return { query, songs: [], scripture: nothing, media: [], presentations: [], services: [] };
    }

    // Without the translation the rest is still found.
    const scripture = await bibles.search(translation, query).catch(() => nothing);
    // Title and query both go through words, so they are compared in the same form, and a part of
    // a title is enough.
    const named = services.list().filter(({ title }) => words(title).includes(words(query)));
    return {
      query,
      songs: songs.list(query, MOST_HITS),
      scripture: { ...scripture, hits: scripture.hits.slice(0, MOST_HITS) },
      media: media.list(query, null, MOST_HITS),
      presentations: presentations.list(query, MOST_HITS),
      services: named.slice(0, MOST_HITS),
    };
  },
});
