import type { Countdown } from '../library/serviceItems.ts';

/** A time of day that passed less than so long ago is still meant for today: the countdown says by how much it is late. */
export const OVERTIME_WINDOW_MS = 6 * 60 * 60 * 1000;

/** When a countdown that begins now reaches zero, in ms since 1970: on a whole second, so that all screens change together. */
export function countdownEnd(mode: Countdown['mode'], time: string, seconds: number, now: number): number {
  if (mode === 'for') return (Math.floor(now / 1000) + Math.max(1, Math.round(seconds))) * 1000;
  const [hour = 0, minute = 0] = time.split(':').map(Number);
  const today = new Date(now);
  const onDate = (date: number) => new Date(today.getFullYear(), today.getMonth(), date, hour, minute).getTime();
  const end = onDate(today.getDate());
  return end <= now - OVERTIME_WINDOW_MS ? onDate(today.getDate() + 1) : end;
}
