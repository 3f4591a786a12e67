/**
 * Spanish text for finding and deleting media that is no longer used. It separates two cases:
 * orphans are files no library element uses, while unused are library media that no service, theme
 * or presentation uses and that are not the logo. The confirmation has full singular and plural
 * sentences because verbs and pronouns change too, "Va" and "conserva" against "Van" and
 * "conservan", so an edit to one form must be carried to the other.
 */
export const cleanup = {
  title: 'Limpiar medios sin vincular',
  confirm: {
    one: '¿Eliminar {count} archivo ({size})? Va a la papelera de medios, donde se conserva mientras una copia de seguridad pueda necesitarlo; vacíela en Copias de seguridad para liberar el espacio ahora.',
    other:
      '¿Eliminar {count} archivos ({size})? Van a la papelera de medios, donde se conservan mientras una copia de seguridad pueda necesitarlos; vacíela en Copias de seguridad para liberar el espacio ahora.',
  },
  removed: { one: '{count} archivo eliminado, {size} recuperados', other: '{count} archivos eliminados, {size} recuperados' },
  recoverable: { one: '{size} recuperables de {count} archivo', other: '{size} recuperables de {count} archivos' },
  close: 'Cerrar',
  deleting: 'Eliminando…',
  deleteSelected: 'Eliminar selección',
  scanning: 'Revisando la carpeta de medios…',
  orphans: 'Archivos que ningún elemento de la biblioteca usa ({count})',
  orphansHint: 'Quedaron de importaciones quitadas o deshechas. Se pueden eliminar sin riesgo.',
  none: 'Ninguno.',
  unused: 'Medios de la biblioteca que nada usa ({count})',
  unusedHint: 'En la biblioteca, pero en ningún culto, tema o presentación, y no es el logo. Marque los que quiera eliminar.',
};
