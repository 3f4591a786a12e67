import { formatSeconds } from '../../shared/library/lengths.ts';

/** A place in a film or a sound, in seconds: "0:59", and "1:02:05" from an hour on. */
export const clockTime = (at: number): string => formatSeconds(Number.isFinite(at) ? Math.floor(at) : 0);
