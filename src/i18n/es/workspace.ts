/**
 * Spanish text for working with several service or library items at once. Pairs such as
 * removeChosen and duplicateChosen have identical forms because only the number changes, while the
 * singular of deleteSectionAll leaves {count} out: with 3 items it reads "sus 3 elementos", with
 * one just "su elemento". Two kinds of removal must stay distinct. Taking a section out of a
 * service leaves its songs and files in the library, whereas deleting from the library leaves
 * service items in place, marked as missing. The file itself remains on disk until media cleanup.
 */
export const workspace = {
  serviceSlides: 'Diapositivas del culto',
  moreCount: '+{count}',
  selected: { one: '{count} seleccionado', other: '{count} seleccionados' },
  selectionHint: 'Ctrl+clic añade o quita uno, Mayús+clic toma una serie. Arrastre cualquiera de ellos para moverlos todos.',
  addedCount: { one: '{count} elemento añadido al culto', other: '{count} elementos añadidos al culto' },
  actionsForChosen: { one: 'Acciones para {count} elegido', other: 'Acciones para {count} elegidos' },
  addingToHint: 'Añadir al culto, Ctrl+Intro y los menús ⋯ ponen los elementos al final de {section}',
  deleteSectionAll: { one: 'Eliminar la sección y su elemento…', other: 'Eliminar la sección y sus {count} elementos…' },
  deleteSectionConfirm: {
    one: '¿Quitar la sección {title} y su elemento de este culto? La canción o el archivo se queda en la biblioteca. Ctrl+Z los devuelve.',
    other:
      '¿Quitar la sección {title} y sus {count} elementos de este culto? Las canciones y archivos se quedan en la biblioteca. Ctrl+Z los devuelve.',
  },
  removeChosen: { one: 'Quitar {count} del culto', other: 'Quitar {count} del culto' },
  duplicateChosen: { one: 'Duplicar {count}', other: 'Duplicar {count}' },
  moveChosen: { one: 'Mover {count} a la sección', other: 'Mover {count} a la sección' },
  addToService: 'Añadir al culto',
  deleteChosenFromLibrary: { one: 'Eliminar {count} de la biblioteca…', other: 'Eliminar {count} de la biblioteca…' },
  usedInServices: {
    one: '{count} elemento de culto lo usa ({services}). Se queda en su culto, marcado como que falta.',
    other: '{count} elementos de culto lo usan ({services}). Se quedan en sus cultos, marcados como que faltan.',
  },
  deleteUndo: 'Ctrl+Z lo recupera. El archivo sigue en el disco hasta Limpiar medios sin vínculos.',
  scheduleChosen: { one: 'Programar {count} como secuencia…', other: 'Programar {count} como secuencia…' },
  notYet: 'Aún no está aquí. Lo que escriba en {name} va directamente a las pantallas.',
};
