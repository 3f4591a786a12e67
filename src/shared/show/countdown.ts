export const COUNTDOWN_CONTROLS = ['pause', 'resume', 'toggle', 'add', 'subtract', 'restart'] as const;
export type CountdownControl = (typeof COUNTDOWN_CONTROLS)[number];

/** What add and subtract move the countdown by when nothing else is said. */
export const COUNTDOWN_STEP_S = 60;
const LONGEST_STEP_S = 6 * 60 * 60;

export const cleanCountdownStep = (value: unknown): number =>
  typeof value === 'number' && Number.isFinite(value) && value >= 1 ? Math.min(Math.round(value), LONGEST_STEP_S) : COUNTDOWN_STEP_S;
