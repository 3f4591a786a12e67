/**
 * French texts for the theme editor, from the labels of its controls to the notice after saving.
 * Only `saved` takes a value, the theme's `{name}`; the other texts ask for nothing and can serve
 * as a `PlainKey`. The picture size in `graphicHint` is part of the sentence, so it has to be
 * edited by hand if the advised size changes.
 */
export const themeEditor = {
  newTheme: 'Nouveau thème',
  saved: 'Thème « {name} » enregistré ; toutes les diapositives qui l’utilisent sont mises à jour',
  save: 'Enregistrer le thème',
  footer: 'Ligne de référence et de droits d’auteur',
  showFirst: 'Au début d’un chant (Écritures : partout)',
  bgImage: 'Image',
  addImageFirst: 'Ajoutez d’abord une image dans l’onglet Médias',
  safeArea: 'Zone de sécurité (éloigne le texte des bords de l’écran)',
  transition: 'Transition',
  zoom: 'Zoom',
  largestSize: 'Taille max.',
  caps: 'MAJ',
  graphic: 'Graphique sur la caméra',
  graphicHint:
    'Une image dessinée sur le fond, la caméra ou la vidéo et sous les mots, comme votre design de bandeau. Utilisez un PNG de la taille de l’écran (1920×1080) avec des parties transparentes, puis réglez ci-dessous où vont les mots.',
  placeLowerThird: 'Bandeau bas',
};
