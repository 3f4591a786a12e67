/**
 * Spanish text for the preview; its empty message explains that one click previews and a double
 * click goes live.
 */
export const preview = {
  label: 'Vista previa',
  goLive: 'Poner en vivo',
  goLiveHint: 'Poner en vivo ({key})',
  dropHere: 'Suelte para ponerlo en la vista previa',
  empty: 'Haga clic en un elemento del culto o en un recurso para verlo aquí. Con doble clic va directo en vivo.',
  slide: 'Diapositiva de la vista previa',
};
