export const stage = {
  next: 'Próximo',
  widgetCurrent: 'Slide atual',
  widgetNext: 'Próximo slide',
  widgetNotes: 'Anotações',
  widgetClock: 'Relógio',
  widgetTimer: 'Tempo de culto',
  widgetCountdown: 'Contagem regressiva',
  widgetMessage: 'Mensagem',
  widgetTitle: 'Título da música',
  widgetChords: 'Acordes',
};
