/**
 * Holds the French notice for when no output is stopped.
 */
export const shortcutsNotices = {
  noneStopped: 'Aucune sortie n’est arrêtée',
};
