/**
 * Spanish texts for making, comparing and restoring backups. A difference has separate `more` and
 * `fewer` texts, so it reads `3 canciones menos` and needs no minus sign. Plural forms change
 * verbs as well as nouns, as in `Se recuperó` and `Se recuperaron`; `andMore` repeats one wording
 * because `más` does not change. The singular of `emptyTrashConfirm` says `el archivo` without
 * `{count}`, which the catalog test allows by its key. The restore texts follow the order of the
 * work: stop live or recording, back up the library as it is now, then restart.
 */
export const backups = {
  title: 'Copias de seguridad',
  kindBefore: 'Antes de: {detail}',
  songs: { one: '{count} canción', other: '{count} canciones' },
  presentations: { one: '{count} presentación', other: '{count} presentaciones' },
  mediaFiles: { one: '{count} archivo de medios', other: '{count} archivos de medios' },
  services: { one: '{count} culto', other: '{count} cultos' },
  moreSongs: { one: '{count} canción más', other: '{count} canciones más' },
  fewerSongs: { one: '{count} canción menos', other: '{count} canciones menos' },
  morePresentations: { one: '{count} presentación más', other: '{count} presentaciones más' },
  fewerPresentations: { one: '{count} presentación menos', other: '{count} presentaciones menos' },
  moreMedia: { one: '{count} archivo de medios más', other: '{count} archivos de medios más' },
  fewerMedia: { one: '{count} archivo de medios menos', other: '{count} archivos de medios menos' },
  moreServices: { one: '{count} culto más', other: '{count} cultos más' },
  fewerServices: { one: '{count} culto menos', other: '{count} cultos menos' },
  emptyTrashConfirm: {
    one: '¿Eliminar el archivo de medios que la limpieza guardó aparte ({size})? Al restaurar una copia más antigua, aparecerá como faltante.',
    other:
      '¿Eliminar los {count} archivos de medios que la limpieza guardó aparte ({size})? Al restaurar una copia más antigua, aparecerán como faltantes.',
  },
  backUpNow: 'Hacer copia ahora',
  restoreSafety:
    'Primero se respalda la biblioteca tal como está ahora, para que pueda restaurarla de nuevo desde esta lista (“Antes de una restauración”).',
  restoreRestart:
    'Orvella se reinicia para abrir la biblioteca restaurada. Las pantallas se oscurecen unos segundos y el historial de Deshacer empieza de cero.',
  stopFirst: 'Está en vivo o grabando. Deténgase primero: restaurar reinicia Orvella.',
  restoreAndRestart: 'Restaurar y reiniciar',
  keepHint:
    'Las más antiguas de cada tipo se eliminan después de cada copia nueva. Las cinco últimas hechas antes de una restauración se conservan siempre.',
  trashNow: { one: 'Ahora: {count} archivo, {size}.', other: 'Ahora: {count} archivos, {size}.' },
  recovered: {
    one: 'Se recuperó {count} archivo de medios que la limpieza había quitado.',
    other: 'Se recuperaron {count} archivos de medios que la limpieza había quitado.',
  },
  missing: {
    one: '{count} archivo de medios de la biblioteca restaurada ya no está en esta computadora. Aparece como faltante hasta que se vuelva a agregar:',
    other:
      '{count} archivos de medios de la biblioteca restaurada ya no están en esta computadora. Aparecen como faltantes hasta que se vuelvan a agregar:',
  },
  andMore: { one: 'y {count} más', other: 'y {count} más' },
};
