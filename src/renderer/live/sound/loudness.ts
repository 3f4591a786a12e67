/** The bottom of every meter; a full-scale sound stands at 0. */
export const FLOOR_DB = -60;

/** Of a peak between 0 and 1. */
export const toDb = (peak: number): number => (peak > 0 ? Math.max(FLOOR_DB, 20 * Math.log10(peak)) : FLOOR_DB);

/** How far a meter is filled, from 0 to 1. */
export const meterFraction = (db: number): number => Math.min(1, Math.max(0, 1 - db / FLOOR_DB));
