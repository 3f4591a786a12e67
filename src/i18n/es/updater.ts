/**
 * Spanish update messages; a damaged download is not kept and is tried again at the next check.
 */
export const updater = {
  noConnection: 'No hay conexión con el servidor de actualizaciones.',
  noRelease: 'No se encontró ninguna versión en el servidor de actualizaciones.',
  damaged: 'La actualización no llegó íntegra y no se guardó. Se volverá a intentar en la próxima comprobación.',
};
