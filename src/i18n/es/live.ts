/**
 * Spanish labels for what is on the screens now and its layers. The two key hints share one
 * pattern, so a label "Pausar" with key "P" gives "Pausar (P)".
 */
export const live = {
  heldTemplates: 'En vivo aún muestra el aspecto anterior de {names}.',
  applyToLive: 'Aplicar a En vivo',
  label: 'En vivo',
  videoTime: '{time} de {total}',
  videoPlayPauseHint: '{label} ({key})',
  layers: 'Capas en las pantallas',
  layerIsClear: '{layer}: sin contenido',
  countdownKeyHint: '{label} ({key})',
  layerProps: 'Superposiciones',
  layerLowerThird: 'Tercio inferior',
  layerLogo: 'Logo / Máscara',
};
