/**
 * Spanish text for the choice to pause videos while minimized; the hint explains both the off and
 * the on state.
 */
export const minimizedVideo = {
  title: 'Cuando Orvella está minimizado',
  pause: 'Pausar los videos al minimizar',
  hint: 'Desactivado: los videos siguen reproduciéndose en todas las pantallas, la transmisión y la grabación mientras el estudio está minimizado. Activado: los videos de En vivo se pausan al minimizarlo y continúan desde el mismo punto cuando lo vuelve a abrir.',
};
