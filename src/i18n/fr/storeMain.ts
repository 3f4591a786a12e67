/**
 * French messages for store downloads that fail. `{status}` is typed as text in `Value`, so a code
 * is not grouped like a quantity.
 */
export const storeMain = {
  noTheme: 'La boutique n’a envoyé aucun thème pour ce bandeau',
  noFile: 'La boutique n’a envoyé aucun fichier pour cet élément',
  refused: 'Le téléchargement a été refusé ({status}). Réessayez dans une minute.',
  cutShort: 'Le téléchargement a été interrompu. Réessayez.',
  damaged: 'Le téléchargement a été endommagé en route. Réessayez.',
};
