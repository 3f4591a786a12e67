import type { PlaySettings } from '../library/media.ts';

/** How loud a film or a sound is by itself, where it is now, in seconds: it rises from its in point and falls to its end. */
export function fileVolume(settings: Omit<PlaySettings, 'playMode'>, { at, duration }: { at: number; duration: number }): number {
  const { volume, inMs, outMs, fadeInMs, fadeOutMs } = settings;
  const leftMs = (outMs ?? duration * 1000) - at * 1000;
  const rise = fadeInMs > 0 ? (at * 1000 - inMs) / fadeInMs : 1;
  const fall = fadeOutMs > 0 && Number.isFinite(leftMs) ? leftMs / fadeOutMs : 1;
  return Math.min(1, Math.max(0, volume * Math.min(1, rise, fall)));
}
