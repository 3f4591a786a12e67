import { pad } from '../shell/times.ts';

/** A place in a film or a sound, in seconds: "0:59", and "1:02:05" from an hour on. */
export function clockTime(at: number): string {
  const whole = Number.isFinite(at) ? Math.max(0, Math.floor(at)) : 0;
  const [hours, minutes] = [Math.floor(whole / 3600), Math.floor(whole / 60) % 60];
  return [...(hours > 0 ? [hours, pad(minutes)] : [minutes]), pad(whole % 60)].join(':');
}
