/**
 * French text for the resources panel: lower thirds, channels, loops and song import. The
 * lower-third hints stress that the camera or video carries on, which sets showing one apart from
 * changing what is live. {index} reads as a position counted from 1, so index 2 of 5 gives '… · 2
 * sur 5'. Deleting a channel sends its screens back to the service, and the confirmation says so
 * beforehand. File formats and extensions in importSongsHint are literal names and stay
 * untranslated.
 */
export const resources = {
  label: 'Ressources',
  tabExtras: 'Web et minuteurs',
  tabLowerThirds: 'Tiers inférieurs',
  ltAlignCenter: 'Centre',
  ltShow: 'Afficher en direct',
  ltShowHint: 'Afficher en direct ({key}) ; la caméra ou la vidéo ne change pas',
  ltHideHint: 'Retirer le tiers inférieur du direct ({key}) ; la caméra ou la vidéo continue',
  ltDeleteConfirm: 'Supprimer le tiers inférieur « {name} » ?',
  tabChannels: 'Canaux',
  chIntro:
    'Des écrans qui montrent autre chose que le culte, comme le hall ou la salle des enfants. Choisissez le canal d’un écran dans Réglages → Sorties.',
  chDeleteConfirm: 'Supprimer le canal « {name} » ? Les écrans qui le montrent reviennent au culte.',
  chShowing: '{title} · {index} sur {count}',
  chLoop: 'Boucle',
  chLoopEmpty:
    'Rien à mettre en boucle pour l’instant. Mettez un élément dans l’aperçu et appuyez sur Ajouter l’aperçu à la boucle, ou glissez des éléments ici.',
  chLooping: 'En boucle · suivant dans {seconds} s',
  chNoOutputs: 'Aucun écran ne montre encore ce canal : choisissez-le pour un écran dans Réglages → Sorties.',
  importSongsHint: 'OpenLyrics, ChordPro, EasyWorship .ewsx, ProPresenter .pro ou texte',
  songsImported: { one: '{count} chant importé', other: '{count} chants importés' },
  deleteSongConfirm: 'Supprimer « {title} » ? Vous pourrez annuler.',
};
