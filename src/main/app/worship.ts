/*
 * Connects listening to the show: it reads what is live or in the preview, asks the recogniser to
 * match what was heard, and puts matched songs and quotations on through `showHeard`. The ids it
 * reports come from the same items that it shows, so listening can tell whether a match is already
 * up.
 */
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import type { ShowPosition } from '../../shared/show/showState.ts';
import type { AiEngineNeeds } from '../listening/AiEngine.ts';
import type { LiveSlides } from '../listening/worship/Worship.ts';
import { libraryFile } from './library.ts';
import type { Parts } from './parts.ts';
import { serviceId, serviceItems } from './services.ts';
import { showHeard } from './showHeard.ts';

type Needed =
  | 'liveSlides'
  | 'selectLive'
  | 'advance'
  | `${'match' | 'show'}${'Song' | 'Quote'}`
  | `${'live' | 'preview'}${'Song' | 'Quote'}Id`;

const PLAIN = { themeId: null, advanceEverySec: null };

/** What listening needs for the songs and the saved quotations. */
export function worshipNeeds(parts: Parts): Pick<Required<AiEngineNeeds>, Needed> {
  const { show, settings, recogniser } = parts;
  // Functions, because the show moves on after the needs were handed out; a value taken here would
  // stay at its first slide.
  const live = () => show.state().live;
  const preview = () => show.state().preview;
  return {
    liveSlides: () => liveSlides(live()),
    selectLive: (index) => show.follow(index),
    advance: () => show.follow((live()?.index ?? 0) + 1),
    matchSong: (heard) => {
      const source = { library: libraryFile(parts), songsFrom: settings.get('ai.songsFrom'), serviceId: serviceId(parts) };
      return recogniser.ask('matchSong', heard, source);
    },
    matchQuote: (heard, quotes) => recogniser.ask('matchQuote', heard, quotes),
    showSong: (refId, index, to, by) => {
      // A song that is planned in the service is shown as that item, the first one if it is
      // planned twice. Any other becomes a draft.
      const planned = serviceItems(parts).find((item) => item.type === 'song' && item.refId === refId);
      const target = planned ? { serviceItemId: planned.id } : { draft: { type: 'song', refId, ...PLAIN } as const };
      return showHeard(show, target, index, to, by);
    },
    // The id is split off and travels as `quoteId`, from which `quoteOf` reads it back once the
    // quotation is live.
    showQuote: ({ id, ...quotation }, to, by) =>
      showHeard(show, { draft: { type: 'quotation', quotation, quoteId: id, ...PLAIN } }, 0, to, by),
    liveSongId: () => songOf(live()?.item.item),
    previewSongId: () => songOf(preview()?.item.item),
    liveQuoteId: () => quoteOf(live()?.item.item),
    previewQuoteId: () => quoteOf(preview()?.item.item),
  };
}

function liveSlides(live: ShowPosition | null): LiveSlides | null {
  if (!live) return null;
  const { item, index, serviceItemId } = live;
  const pages = item.slides.map(({ text }) => text);
  const current = pages[index];
  // Covers an item without slides and an index beyond the last one. A slide with empty text still
  // counts.
  if (current === undefined) return null;
  const next = pages[index + 1] ?? null;
  // The key changes with each slide: index 2 of service item `a` gives `a#2`. An item outside the
  // service uses its own id instead.
  return { key: `${serviceItemId ?? item.item.id}#${index}`, current, next, pages, index, songId: songOf(item.item) };
}

const songOf = (item: ItemDraft | undefined): string | null => (item?.type === 'song' ? item.refId : null);
const quoteOf = (item: ItemDraft | undefined): string | null => (item?.type === 'quotation' ? item.quoteId : null);
