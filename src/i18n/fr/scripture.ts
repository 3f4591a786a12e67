/**
 * French text for finding and picking Bible verses. Search results use one/other pairs chosen by
 * {count} alone, while {ms} is only the time taken: 3 and 12 give '3 versets · 12 ms'.
 * verseNotHere makes a promise that no other translation is silently substituted, so it holds only
 * while the lookup behaves that way.
 */
export const scripture = {
  searchPlaceholder: 'Référence ou mots : « jn 3 16 », « l’amour est patient »',
  translation: 'Version',
  foundVerses: { one: '{count} verset · {ms} ms', other: '{count} versets · {ms} ms' },
  foundMatches: { one: '{count} résultat · {ms} ms', other: '{count} résultats · {ms} ms' },
  pickHint: 'Cliquez sur un verset ; Shift+clic pour sélectionner un passage',
  panel: 'Écritures',
  dock: 'Ancrer',
  closeHint: 'Fermer : les Écritures retournent dans leur onglet des Ressources',
  verseNotHere: '{reference} n’est pas dans {abbr} : rien n’est sélectionné (aucune autre traduction n’est utilisée à sa place).',
  aiDetected: '{reference} · {translation}, entendu par l’IA',
};
