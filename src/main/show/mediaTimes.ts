import { playLength } from '../../shared/library/media.ts';
import { libraryIdOf } from '../../shared/library/mediaUrl.ts';
import type { ItemDraft } from '../../shared/library/serviceItems.ts';
import { sameContent } from '../../shared/show/layers.ts';
import type { LiveAudio } from '../../shared/show/showState.ts';
import { playModeOf, videoPosition, videoSpan } from '../../shared/show/videoPosition.ts';
import type { MediaRepo } from '../library/media/MediaRepo.ts';
import type { Layers } from './Layers.ts';

/** How long the film or the sound of an item plays, in ms; null for whatever is none. */
export function mediaLength(draft: ItemDraft, media: MediaRepo): number | 'unknown' | null {
  const file = draft.type === 'media' ? media.get(draft.refId) : null;
  if (draft.type !== 'media' || !file || file.kind === 'image') return null;
  return playLength(file.durationMs, { ...file.settings, ...draft.overrides }) ?? 'unknown';
}

interface Playing {
  layers: Layers;
  media: MediaRepo;
  now: number;
}

const durationOf = (url: string, media: MediaRepo): number | null => media.get(libraryIdOf(url) ?? '')?.durationMs ?? null;

/** Where the film on the layer for media is, and when it ends by itself, in seconds of its file. */
function filmNow({ layers, media, now }: Playing) {
  const film = layers.get().media;
  if (film?.kind !== 'video') return null;
  const duration = (durationOf(film.mediaUrl, media) ?? Number.NaN) / 1000;
  const run = { duration, startedAt: layers.starts().media, transport: layers.transports().media };
  return { film, ...videoPosition(film, run, now), endS: videoSpan(film, duration).endS };
}

/** Answers what brings the film that is live now back to its place: it goes on from there, and one that was over stays so. */
export function rememberFilm(playing: Playing): () => void {
  const present = filmNow(playing);
  if (!present) return () => {};
  const { layers } = playing;
  const { film, at, paused, ended } = present;
  const [start, transport] = [layers.starts().media, layers.transports().media];
  return () => {
    const hasPlayedOn = layers.starts().media === start && layers.transports().media === transport;
    if (!hasPlayedOn && sameContent(layers.get().media, film)) layers.transport('media', { paused: paused || ended, at });
  };
}

/** When the film and the sound that are live are over by themselves, in ms since 1970; null when neither plays, or nobody knows. */
export function playingUntil({ audio, ...playing }: Playing & { audio: LiveAudio | null }): number | null {
  const { media, now } = playing;
  const ends: number[] = [];
  const present = filmNow(playing);
  if (present && !present.paused && playModeOf(present.film) !== 'loop') ends.push(now + (present.endS - present.at) * 1000);
  // The music of a countdown ends with it.
  if (audio && !audio.playlist && audio.settings.playMode !== 'loop') {
    ends.push(audio.startedAt + (playLength(durationOf(audio.url, media), audio.settings) ?? Number.NaN));
  }
  const coming = ends.filter((end) => end > now);
  return coming.length > 0 ? Math.max(...coming) : null;
}

/** The files that items lack on this computer: by their names, or by their ids where nothing else is known. */
export function missingFiles(drafts: readonly ItemDraft[], media: MediaRepo): string[] {
  return drafts.flatMap((draft) => {
    if (draft.type !== 'media') return [];
    const file = media.get(draft.refId);
    if (!file) return [draft.refId];
    return file.missing ? [file.fileName] : [];
  });
}
