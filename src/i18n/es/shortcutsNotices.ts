/**
 * Spanish notice for when no output is stopped.
 */
export const shortcutsNotices = {
  noneStopped: 'No hay ninguna salida detenida',
};
