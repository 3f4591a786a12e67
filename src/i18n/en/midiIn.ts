/**
 * MIDI port labels and failures, with the cause in `{message}`.
 */
export const midiIn = {
  notAvailable: 'MIDI is not available on this computer',
  couldNotStart: 'MIDI could not start: {message}',
  input: 'MIDI in',
  output: 'MIDI out',
  cueFailed: 'MIDI cue: {message}',
} as const;
