import type { PlaySettings } from '../library/media.ts';
import { elapsedSince } from '../outputs/resume.ts';
import type { VideoTransport } from './layers.ts';

/** In seconds of the file. */
export interface VideoPosition {
  at: number;
  ended: boolean;
  paused: boolean;
}

/** What is known of a live video beside what it shows. */
export interface VideoRun {
  /** In seconds; not a number until it is known. */
  duration: number;
  /** When it went live, in ms since 1970. */
  startedAt: number | undefined;
  /** Where the operator last moved or paused it. */
  transport: VideoTransport | undefined;
}

/** Of a video's content, how it plays. */
interface Clip {
  loop: boolean;
  play?: Pick<PlaySettings, 'inMs' | 'outMs' | 'playMode'>;
}

export const playModeOf = ({ play, loop }: Clip): PlaySettings['playMode'] => play?.playMode ?? (loop ? 'loop' : 'stop');

/** The part of the file that plays, in seconds; its end is not a number while the duration is unknown. */
export function videoSpan({ play }: Clip, duration: number): { inS: number; endS: number } {
  const inS = Math.max(0, (play?.inMs ?? 0) / 1000);
  const known = duration > 0 ? duration : Number.POSITIVE_INFINITY;
  return { inS, endS: play?.outMs ? Math.min(play.outMs / 1000, known) : duration };
}

/** Where a live video is now. Every page that plays it works this out for itself. */
export function videoPosition(clip: Clip, { duration, startedAt, transport }: VideoRun, now: number): VideoPosition {
  const { inS, endS } = videoSpan(clip, duration);
  const paused = transport?.paused ?? false;
  const elapsed = elapsedSince(inS, { startedAt, transport }, now);

  const span = Number.isFinite(endS) ? endS - inS : 0;
  if (span <= 0) return { at: transport ? inS + elapsed : inS, ended: false, paused };
  if (playModeOf(clip) === 'loop') return { at: inS + (elapsed % span), ended: false, paused };
  return elapsed >= span ? { at: endS, ended: true, paused } : { at: inS + elapsed, ended: false, paused };
}
