export const themeEditor = {
  newTheme: 'Novo tema',
  saved: 'Tema “{name}” salvo; todos os slides que o usam foram atualizados',
  save: 'Salvar tema',
  footer: 'Linha de referência e direitos autorais',
  showFirst: 'No início da música (Escrituras: em todos)',
  addImageFirst: 'Primeiro adicione uma imagem na aba Mídia',
  safeArea: 'Área segura (mantém o texto longe das bordas da tela)',
  zoom: 'Zoom',
  largestSize: 'Tamanho máx.',
  caps: 'MAIÚSC.',
  graphic: 'Gráfico sobre a câmera',
  graphicHint:
    'Uma imagem desenhada sobre o fundo, a câmera ou o vídeo e sob as palavras, como seu design de terço inferior. Use um PNG do tamanho da tela (1920×1080) com partes transparentes; depois ajuste abaixo onde ficam as palavras.',
  placeLowerThird: 'Terço inferior',
};
