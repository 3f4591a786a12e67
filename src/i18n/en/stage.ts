/**
 * Names of the stage widgets; `next` is the bare word, while `widgetNext` names the next slide.
 */
export const stage = {
  next: 'Next',
  widgetCurrent: 'Current slide',
  widgetNext: 'Next slide',
  widgetNotes: 'Notes',
  widgetClock: 'Clock',
  widgetTimer: 'Service timer',
  widgetCountdown: 'Countdown',
  widgetMessage: 'Message',
  widgetTitle: 'Song title',
  widgetChords: 'Chords',
} as const;
