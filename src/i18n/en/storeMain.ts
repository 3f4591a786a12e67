/**
 * Store failures: two for an answer without its theme or file, and three download failures that
 * ask for another try.
 */
export const storeMain = {
  noTheme: 'The store sent no theme for this lower third',
  noFile: 'The store sent no file for this item',
  refused: 'The download was refused ({status}). Try again in a minute.',
  cutShort: 'The download was cut short. Try again.',
  damaged: 'The download was damaged on the way. Try again.',
} as const;
