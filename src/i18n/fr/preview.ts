/**
 * French text for the preview pane; the empty message teaches that one click previews while a
 * double click goes live.
 */
export const preview = {
  label: 'Aperçu',
  goLive: 'Mettre en direct',
  goLiveHint: 'Mettre en direct ({key})',
  dropHere: 'Déposez pour le mettre dans l’aperçu',
  empty: 'Cliquez sur un élément du culte ou une ressource pour l’afficher ici. Un double-clic le met en direct.',
  slide: 'Diapositive de l’aperçu',
};
