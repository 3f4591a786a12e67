export const live = {
  heldTemplates: 'O Ao vivo ainda mostra a aparência anterior de {names}.',
  applyToLive: 'Aplicar ao Ao vivo',
  label: 'Ao vivo',
  videoTime: '{time} de {total}',
  videoPlayPauseHint: '{label} ({key})',
  layers: 'Camadas nas telas',
  layerIsClear: '{layer}: sem conteúdo',
  countdownKeyHint: '{label} ({key})',
  layerSlide: 'Slide',
  layerProps: 'Sobreposições',
  layerLowerThird: 'Terço inferior',
  layerLogo: 'Logo / Máscara',
};
