import type { MediaSettings } from '../../../shared/library/media.ts';
import type { LiveAudio } from '../../../shared/show/showState.ts';

const within = (volume: number): number => Math.min(1, Math.max(0, volume));

/** How loud a sound file is where it is now, in seconds: it rises from its in point and falls to its end. */
export function fileVolume(settings: MediaSettings, { at, duration }: { at: number; duration: number }): number {
  const { volume, inMs, outMs, fadeInMs, fadeOutMs } = settings;
  const leftMs = (outMs ?? duration * 1000) - at * 1000;
  const rise = fadeInMs > 0 ? (at * 1000 - inMs) / fadeInMs : 1;
  const fall = fadeOutMs > 0 && Number.isFinite(leftMs) ? leftMs / fadeOutMs : 1;
  return within(volume * Math.min(1, rise, fall));
}

/** What is left of the music before a service, from 1 to 0; it goes when its countdown has ended. */
export function musicLeft({ fadeOutAt, fadeSec = 8 }: Pick<LiveAudio, 'fadeOutAt' | 'fadeSec'>, now: number): number {
  return typeof fadeOutAt === 'number' ? within(1 - (now - fadeOutAt) / Math.max(1, fadeSec * 1000)) : 1;
}
