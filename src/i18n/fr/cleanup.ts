/**
 * Words the French media cleanup dialog from scanning through selection and confirmation to the
 * result. It separates two groups: files no library item uses, and library media that appears in
 * no service, theme or presentation. The confirmation says files go to a trash first, so space is
 * freed at once only after that trash is emptied. {size} must carry its unit: 2 files and '5 Mo'
 * give '2 fichiers supprimés, 5 Mo récupérés'.
 */
export const cleanup = {
  title: 'Nettoyer les médias non liés',
  confirm: {
    one: 'Supprimer {count} fichier ({size}) ? Il va dans la corbeille des médias, conservé tant qu’une sauvegarde peut encore en avoir besoin ; videz-la dans Sauvegardes pour libérer l’espace tout de suite.',
    other:
      'Supprimer {count} fichiers ({size}) ? Ils vont dans la corbeille des médias, conservés tant qu’une sauvegarde peut encore en avoir besoin ; videz-la dans Sauvegardes pour libérer l’espace tout de suite.',
  },
  removed: { one: '{count} fichier supprimé, {size} récupérés', other: '{count} fichiers supprimés, {size} récupérés' },
  recoverable: { one: '{size} récupérables sur {count} fichier', other: '{size} récupérables sur {count} fichiers' },
  close: 'Fermer',
  deleting: 'Suppression…',
  deleteSelected: 'Supprimer la sélection',
  scanning: 'Analyse du dossier des médias…',
  orphans: 'Fichiers qu’aucun élément de la bibliothèque n’utilise ({count})',
  orphansHint: 'Laissés par des importations retirées ou annulées. Suppression sans risque.',
  none: 'Aucun.',
  unused: 'Médias de la bibliothèque que rien n’utilise ({count})',
  unusedHint: 'Dans la bibliothèque, mais dans aucun culte, thème ou présentation, et pas le logo. Cochez ceux à supprimer.',
};
