/**
 * Update failures; a damaged download is dropped and tried again at the next check.
 */
export const updater = {
  noConnection: 'No connection to the update server.',
  noRelease: 'No release found on the update server.',
  damaged: 'The update did not download intact, so it was not kept. It will try again at the next check.',
} as const;
