export const slideCanvas = {
  withWords: '{label}: {words}',
  cast: 'Espelhamento de tela',
  camera: 'Câmera',
};
