import type { Countdown } from '../library/serviceItems.ts';
import { countdownEnd } from './countdownEnd.ts';

export const COUNTDOWN_CONTROLS = ['pause', 'resume', 'toggle', 'add', 'subtract', 'restart'] as const;
export type CountdownControl = (typeof COUNTDOWN_CONTROLS)[number];

/** What add and subtract move the countdown by when nothing else is said. */
export const COUNTDOWN_STEP_S = 60;
const LONGEST_STEP_S = 6 * 60 * 60;

export function cleanCountdownControl(value: unknown): CountdownControl {
  const control = COUNTDOWN_CONTROLS.find((known) => known === value);
  if (!control) throw new Error('Unknown countdown control');
  return control;
}

export const cleanCountdownStep = (value: unknown): number =>
  typeof value === 'number' && Number.isFinite(value) && value >= 1 ? Math.min(Math.round(value), LONGEST_STEP_S) : COUNTDOWN_STEP_S;

/** Where a live countdown stands. */
export interface CountdownTime {
  /** In ms since 1970. */
  endsAt: number;
  /** Milliseconds left while it is paused, else null. */
  pausedLeft: number | null;
}

/** Every time stays on a whole second, so that all screens change together. A countdown is never moved below 0:00. */
export function controlledCountdown(
  standing: CountdownTime,
  control: CountdownControl,
  countdown: Countdown,
  stepS: number,
  now: number,
): CountdownTime {
  const { endsAt, pausedLeft } = standing;
  const second = Math.floor(now / 1000) * 1000;
  const moved = (ms: number): CountdownTime =>
    pausedLeft === null ? { endsAt: Math.max(second, endsAt + ms), pausedLeft } : { endsAt, pausedLeft: Math.max(0, pausedLeft + ms) };

  switch (control) {
    case 'pause':
      return { endsAt, pausedLeft: pausedLeft ?? Math.max(0, Math.ceil((endsAt - now) / 1000) * 1000) };
    case 'resume':
      return pausedLeft === null ? standing : { endsAt: second + pausedLeft, pausedLeft: null };
    case 'toggle':
      return controlledCountdown(standing, pausedLeft === null ? 'pause' : 'resume', countdown, stepS, now);
    case 'add':
      return moved(stepS * 1000);
    case 'subtract':
      return moved(stepS * -1000);
    case 'restart':
      return { endsAt: countdownEnd(countdown.mode, countdown.time, countdown.seconds, now), pausedLeft: null };
  }
}
