/**
 * The notice for when there is no stopped output to act on.
 */
export const shortcutsNotices = {
  noneStopped: 'No output is stopped',
} as const;
