/**
 * Portuguese texts for choosing the graphics card. A choice takes effect only after a restart,
 * hence the separate notice, button and confirmation, which warns that the screens go black
 * meanwhile.
 */
export const gpu = {
  title: 'Placa de vídeo',
  inUse: 'Desenhando em: {name}',
  inUseUnknown: 'Desenhando em: ainda não identificada',
  highPerformance: 'Alto desempenho',
  highPerformanceHint: 'A placa de vídeo dedicada: melhor para muitas saídas e vídeo 4K. Consome mais energia.',
  powerSaving: 'Economia de energia',
  powerSavingHint: 'A placa de vídeo integrada: mais bateria, menos saídas com a taxa de quadros completa.',
  restartNeeded: 'Passa a valer quando o Orvella reiniciar.',
  restart: 'Reiniciar agora',
  restartConfirm: 'Reiniciar o Orvella agora? As telas ficam pretas por alguns segundos enquanto ele reinicia.',
};
