/** What our own pages may use without a question. */
export const PERMISSIONS = [
  'audioCapture',
  'videoCapture',
  'midi',
  // Without it the browser refuses every MIDI device, also to a page that wants no system messages.
  'midiSysex',
  'speakerSelection',
  'wakeLockScreen',
  'windowManagement',
] as const;
