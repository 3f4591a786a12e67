/**
 * Texts for one setting; the hint has to describe both states, since off keeps videos playing and
 * on pauses Live's.
 */
export const minimizedVideo = {
  title: 'When Orvella is minimized',
  pause: 'Pause videos when minimized',
  hint: 'Off: videos keep playing on every screen, the stream and the recording while the studio is minimized. On: Live’s videos pause when you minimize it and play on from the same point when you bring it back.',
} as const;
