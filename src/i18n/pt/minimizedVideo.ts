export const minimizedVideo = {
  title: 'Quando o Orvella está minimizado',
  pause: 'Pausar os vídeos ao minimizar',
  hint: 'Desligado: os vídeos continuam a tocar em todos os ecrãs, na transmissão e na gravação enquanto o estúdio está minimizado. Ligado: os vídeos do Ao vivo pausam quando o minimiza e continuam do mesmo ponto quando o volta a abrir.',
};
