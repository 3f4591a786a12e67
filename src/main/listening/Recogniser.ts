import type { SavedQuote } from '../../shared/library/savedQuotes.ts';
import type { Settings } from '../../shared/library/settings.ts';
import { songSlides } from '../../shared/show/songSlides.ts';
import type { Clock } from '../base/clock.ts';
import type { ReadLibrary } from '../library/readLibrary.ts';
import { matchQuote, type QuoteMatch } from './matchQuote.ts';
import { matchSong, type Songbook, type SongCandidate, type SungSong, songbookOf } from './worship/matchSong.ts';

const MAX_SONGS = 5000;
/** For so long, a change of the library may be missed. */
const KEPT_MS = 30_000;

/** Which songs may be recognised: those of a service, or all. */
export interface SongSource {
  /** The file of the library. */
  library: string;
  songsFrom: Settings['ai.songsFrom'];
  /** Null when none is open. */
  serviceId: string | null;
}

export interface RecogniserNeeds {
  clock: Clock;
  open(file: string): ReadLibrary;
}

/** Lives in a worker: thousands of songs take longer than the main loop may be held, to be read as well as to be compared. */
export class Recogniser {
  readonly #needs: RecogniserNeeds;
  #library: (ReadLibrary & { file: string }) | null = null;
  #kept: { of: string; at: number; version: unknown; songs: Songbook } | null = null;

  constructor(needs: RecogniserNeeds) {
    this.#needs = needs;
  }

  matchSong(heard: readonly string[], source: SongSource): SungSong | null {
    return matchSong(heard, this.#songs(source));
  }

  matchQuote(heard: readonly string[], quotes: readonly SavedQuote[]): QuoteMatch | null {
    return matchQuote(heard, quotes);
  }

  #songs(source: SongSource): Songbook {
    const now = this.#needs.clock.now();
    const { library: file } = source;
    if (this.#library?.file !== file) this.#library = { ...this.#needs.open(file), file };
    const library = this.#library;
    const of = JSON.stringify(source);
    const kept = this.#kept?.of === of ? this.#kept : null;
    if (kept && now - kept.at < KEPT_MS) return kept.songs;
    const version = library.version();
    const isSame = kept !== null && kept.version === version;
    const songs = isSame ? kept.songs : songbookOf(songCandidates(library, source));
    this.#kept = { of, at: now, version, songs };
    return songs;
  }
}

/** Each song once, in the order of the service or by title. */
function songCandidates({ songs, services }: ReadLibrary, { songsFrom, serviceId }: SongSource): SongCandidate[] {
  const ofService = () => services.items(serviceId ?? '').flatMap((item) => (item.type === 'song' ? item.refId : []));
  const ids = { off: () => [], service: ofService, library: () => songs.list('', MAX_SONGS).map(({ id }) => id) }[songsFrom]();
  return [...new Set(ids)].flatMap((songId) => {
    const song = songs.get(songId);
    return song ? { songId, title: song.title, pages: songSlides(song).map(({ text }) => text) } : [];
  });
}
