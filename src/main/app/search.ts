import type { SearchCalls } from '../../bridge/calls/search.ts';
import type { Answers } from '../../bridge/calls.ts';
import { cleanText } from '../../shared/library/cleaning.ts';
import type { TranslationSearch } from '../../shared/scripture/bibles.ts';
import type { Parts } from './parts.ts';

/** Of each kind. */
const MOST_HITS = 8;

export const searchAnswers = ({ settings, bibles, songs, media, presentations, services }: Parts): Answers<SearchCalls> => ({
  search: async (given) => {
    const query = cleanText(given, 200);
    const translation = settings.get('bible.translation');
    const nothing: TranslationSearch = { kind: 'keyword', translation, hits: [] };
    if (!query) return { query, songs: [], scripture: nothing, media: [], presentations: [], services: [] };

    // Without the translation the rest is still found.
    const scripture = await bibles.search(translation, query).catch(() => nothing);
    const named = services.list().filter(({ title }) => title.toLowerCase().includes(query.toLowerCase()));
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
