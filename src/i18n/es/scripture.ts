/**
 * Spanish text for looking up Bible passages. The count alone decides singular or plural; {ms} is
 * just shown, as in "1 versículo · 12 ms". verseNotHere says plainly that nothing is selected and
 * no other translation steps in.
 */
export const scripture = {
  searchPlaceholder: 'Referencia o palabras: "jn 3 16", "el amor es paciente"',
  translation: 'Versión',
  foundVerses: { one: '{count} versículo · {ms} ms', other: '{count} versículos · {ms} ms' },
  foundMatches: { one: '{count} coincidencia · {ms} ms', other: '{count} coincidencias · {ms} ms' },
  pickHint: 'Haga clic en un versículo; Shift+clic para seleccionar un pasaje',
  panel: 'Escrituras',
  dock: 'Acoplar',
  closeHint: 'Cerrar: las Escrituras vuelven a su pestaña en Recursos',
  verseNotHere: '{reference} no está en {abbr}: no hay nada seleccionado (no se usa otra traducción en su lugar).',
  aiDetected: '{reference} · {translation}, oído por la IA',
};
