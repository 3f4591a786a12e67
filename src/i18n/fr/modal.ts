/**
 * French close-button text, with and without the shortcut filled into {key}.
 */
export const modal = {
  close: 'Fermer',
  closeHint: 'Fermer ({key})',
};
