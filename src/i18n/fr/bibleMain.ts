/**
 * Explains in French why a Bible passage cannot be shown or a Bible file cannot be imported.
 * Import limits are written into the sentences (66 books, an abbreviation of at most 16 letters
 * and digits), so they must move with the checks they describe. « verses » names a key inside the
 * imported file, and 'fr' and 'yo' are sample language codes; translating them would send the user
 * looking for the wrong thing.
 */
export const bibleMain = {
  notOffline: 'Indisponible hors ligne : {passage} ({bible}) n’a jamais été affiché.',
  hostedSignedOut: 'Connectez-vous à votre église dans Équipe et synchro (Ctrl+Shift+T) pour utiliser les Bibles sous licence de Orvella.',
  hostedBusy:
    'Les Bibles sous licence de Orvella ont répondu à tout ce qui est permis pour le moment. Les passages déjà affichés fonctionnent toujours ; réessayez un nouveau passage plus tard.',
  noSuchTranslation:
    'La traduction « {id} » n’est pas sur cet ordinateur. Choisissez-en une autre ou installez-la depuis la Bibliothèque biblique.',
  libraryUnavailable: 'La Bibliothèque biblique n’est pas disponible sur cet ordinateur.',
  importTitle: 'Importer une Bible',
  importFilter: 'Fichiers de Bible (JSON, Zefania, OSIS)',
  importClash:
    'Une traduction nommée {abbreviation} est déjà présente ({name}). Changez l’abréviation dans le fichier, ou retirez d’abord l’autre.',
  importSkippedBook: '{book} laissé de côté (seuls les 66 livres sont gardés)',
  importNoVerseList: '{name} n’a pas de liste « verses ».',
  importNeedsAbbreviation: '{name} doit donner une abréviation à la traduction (lettres et chiffres, 16 au plus).',
  importBadLanguage: '{name} indique une langue qui n’est pas un code de langue (comme « fr » ou « yo »).',
};
