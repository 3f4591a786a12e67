/**
 * Reasons why something scheduled did not play or was stopped, with the time, name or files filled
 * in.
 */
export const automationMain = {
  notRunning: 'Orvella was not running at {time}',
  nothingToPlay: 'Nothing to play: its items are no longer there',
  interruptedBy: 'Stopped for {name}',
  filesMissing: 'Files not on this laptop: {names}',
  skipped: 'Skipped from the panel',
} as const;
