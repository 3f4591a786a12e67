import type { TranslationSearch } from '../scripture/bibles.ts';
import type { MediaItem } from './media.ts';
import type { PresentationSummary } from './presentations.ts';
import type { ServiceSummary } from './services.ts';
import type { SongSummary } from './songs.ts';

/** What one search finds in the whole library; a few of each. */
export interface SearchResults {
  query: string;
  songs: SongSummary[];
  scripture: TranslationSearch;
  media: MediaItem[];
  presentations: PresentationSummary[];
  services: ServiceSummary[];
}
