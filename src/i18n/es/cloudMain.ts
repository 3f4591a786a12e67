/**
 * Spanish messages for syncing a church library and for edits that collide. Two outcomes are
 * worded apart: twoPlacesKept tells of both versions surviving under different names, while
 * sameTimeKept says the other version won and can be reversed. The latter quotes the label
 * "Restaurar la mía" from notifications.restoreMine, so those two must change together.
 */
export const cloudMain = {
  uploadNeedsEditor:
    'Solo un {role} o superior puede subir una biblioteca completa (con sus cultos) a {church}. Empiece mejor con la biblioteca de la iglesia.',
  signInFirst: 'Primero inicie sesión en su iglesia.',
  offline: 'No se puede conectar con Meridex. Los cambios esperan aquí y se suben en cuanto se pueda.',
  syncStopped: 'Sincronización detenida',
  lockedWaits: 'En edición por {who}; su cambio está en espera.',
  changeWaitingTitle: 'Su cambio en "{name}" está en espera',
  changeWaitingBody: 'En edición por {who}. Se subirá cuando termine, y se le avisará si gana su versión.',
  twoPlacesTitle: '"{name}" se cambió en dos lugares',
  twoPlacesKept: 'La versión de {who} se conserva como "{name}", y la suya como "{copy}".',
  sameTimeKept: 'Se conserva la otra versión. "Restaurar la mía" vuelve a poner la suya.',
  gaveUpBody: '{reason} Vuelva a sincronizar más tarde desde Equipo y sincronización.',
  campusCopy: 'Esta es una copia de campus. Envíe desde el culto principal.',
  fileTooBig: 'Ese archivo pesa más de {size}.',
};
