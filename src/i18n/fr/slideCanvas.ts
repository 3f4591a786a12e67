/**
 * French names for slide contents; withWords adds the slide's words after its label.
 */
export const slideCanvas = {
  withWords: '{label} : {words}',
  cast: 'Partage d’écran',
  camera: 'Caméra',
};
