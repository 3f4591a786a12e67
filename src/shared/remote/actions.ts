/*
 * Names the actions once, as a constant list from which both the type and the runtime check are
 * derived, so an action added to the list is known to both.
 */
import type { CountdownControl } from '../show/countdown.ts';

/** What phones, control apps, MIDI and clickers can do. */
export const API_ACTIONS = [
  'next',
  'previous',
  'go-live',
  'live',
  'preview',
  'clear',
  'clear-layer',
  'logo',
  'black',
  'message',
  'clear-message',
  'clock',
  'reset-timer',
  'stop-audio',
  'set-key',
  'countdown-pause',
  'countdown-resume',
  'countdown-toggle',
  'countdown-add',
  'countdown-subtract',
  'countdown-restart',
] as const;
export type ApiAction = (typeof API_ACTIONS)[number];

export const isAction = (value: unknown): value is ApiAction => API_ACTIONS.some((action) => action === value);

/**
 * `satisfies` rejects a key that is no action or a value that is no countdown control, yet keeps
 * the exact literals.
 */
export const COUNTDOWN = {
  'countdown-pause': 'pause',
  'countdown-resume': 'resume',
  'countdown-toggle': 'toggle',
  'countdown-restart': 'restart',
  'countdown-add': 'add',
  'countdown-subtract': 'subtract',
} as const satisfies { [A in ApiAction]?: CountdownControl };
