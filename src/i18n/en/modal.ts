/**
 * `closeHint` is the plain label with the shortcut added as `{key}`.
 */
export const modal = {
  close: 'Close',
  closeHint: 'Close ({key})',
} as const;
