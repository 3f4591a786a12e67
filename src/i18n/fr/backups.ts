/**
 * French text for listing backups, comparing them with the current library, restoring one and
 * emptying the media trash. Counted phrases come as one/other pairs, as the words around the
 * number change too. In the comparisons the direction is in the words, so the count must be
 * positive: 3 gives '3 chants de moins', where -3 would say it twice. The singular of
 * emptyTrashConfirm leaves out {count} and says 'le fichier', but both forms need {size}. The
 * missing-files sentence ends in a colon because names are meant to follow, with andMore covering
 * the remainder. Retention promises, such as the last five pre-restore backups, are fixed text and
 * must match the real policy.
 */
export const backups = {
  title: 'Sauvegardes',
  kindBefore: 'Avant : {detail}',
  songs: { one: '{count} chant', other: '{count} chants' },
  presentations: { one: '{count} présentation', other: '{count} présentations' },
  mediaFiles: { one: '{count} fichier média', other: '{count} fichiers médias' },
  services: { one: '{count} culte', other: '{count} cultes' },
  moreSongs: { one: '{count} chant de plus', other: '{count} chants de plus' },
  fewerSongs: { one: '{count} chant de moins', other: '{count} chants de moins' },
  morePresentations: { one: '{count} présentation de plus', other: '{count} présentations de plus' },
  fewerPresentations: { one: '{count} présentation de moins', other: '{count} présentations de moins' },
  moreMedia: { one: '{count} fichier média de plus', other: '{count} fichiers médias de plus' },
  fewerMedia: { one: '{count} fichier média de moins', other: '{count} fichiers médias de moins' },
  moreServices: { one: '{count} culte de plus', other: '{count} cultes de plus' },
  fewerServices: { one: '{count} culte de moins', other: '{count} cultes de moins' },
  emptyTrashConfirm: {
    one: 'Supprimer le fichier média mis de côté par le nettoyage ({size}) ? La restauration d’une sauvegarde plus ancienne le signalera alors comme manquant.',
    other:
      'Supprimer les {count} fichiers médias mis de côté par le nettoyage ({size}) ? La restauration d’une sauvegarde plus ancienne les signalera alors comme manquants.',
  },
  backUpNow: 'Sauvegarder maintenant',
  restoreSafety:
    'La bibliothèque actuelle est d’abord sauvegardée : vous pourrez la restaurer depuis cette liste (« Avant une restauration »).',
  restoreRestart:
    'Orvella redémarre pour ouvrir la bibliothèque restaurée. Les écrans s’éteignent quelques secondes et l’historique d’annulation repart de zéro.',
  stopFirst: 'Vous êtes en direct ou en train d’enregistrer. Arrêtez d’abord : la restauration redémarre Orvella.',
  restoreAndRestart: 'Restaurer et redémarrer',
  keepHint:
    'Les plus anciennes de chaque type sont supprimées après chaque nouvelle sauvegarde. Les cinq dernières faites avant une restauration sont toujours conservées.',
  trashNow: { one: 'Actuellement : {count} fichier, {size}.', other: 'Actuellement : {count} fichiers, {size}.' },
  ok: 'OK',
  recovered: {
    one: '{count} fichier média retiré par le nettoyage a été récupéré.',
    other: '{count} fichiers médias retirés par le nettoyage ont été récupérés.',
  },
  missing: {
    one: '{count} fichier média de la bibliothèque restaurée n’est plus sur cet ordinateur. Il apparaît comme manquant jusqu’à ce qu’il soit ajouté de nouveau :',
    other:
      '{count} fichiers médias de la bibliothèque restaurée ne sont plus sur cet ordinateur. Ils apparaissent comme manquants jusqu’à ce qu’ils soient ajoutés de nouveau :',
  },
  andMore: { one: 'et {count} autre', other: 'et {count} autres' },
};
