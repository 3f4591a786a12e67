/**
 * Spanish slide descriptions; withWords joins them, as in "Cámara: Bienvenidos".
 */
export const slideCanvas = {
  withWords: '{label}: {words}',
  cast: 'Pantalla compartida',
  camera: 'Cámara',
};
