/**
 * Spanish text for editing themes. graphicHint fixes the stacking order: the picture lies above
 * the background, camera or video and below the words, hence its advice to use a PNG with
 * transparent parts. Saving a theme updates the slides that use it.
 */
export const themeEditor = {
  newTheme: 'Nuevo tema',
  saved: 'Tema “{name}” guardado; se actualizaron todas las diapositivas que lo usan',
  save: 'Guardar tema',
  footer: 'Línea de referencia y derechos de autor',
  showFirst: 'Al inicio de la canción (Escrituras: en todas)',
  bgVideo: 'Video',
  addImageFirst: 'Primero añada una imagen en la pestaña Medios',
  safeArea: 'Área segura (aleja el texto de los bordes de la pantalla)',
  zoom: 'Zoom',
  largestSize: 'Tamaño máx.',
  caps: 'MAYÚS',
  graphic: 'Gráfico sobre la cámara',
  graphicHint:
    'Una imagen sobre el fondo, la cámara o el vídeo y bajo las palabras, como su diseño de tercio inferior. Use un PNG del tamaño de la pantalla (1920×1080) con partes transparentes; luego indique abajo dónde van las palabras.',
  placeLowerThird: 'Tercio inferior',
};
