/**
 * Spanish names for the stage screen widgets; stageEditor.messagesHint refers to the one called
 * "Mensaje" by that name.
 */
export const stage = {
  next: 'Siguiente',
  widgetCurrent: 'Diapositiva actual',
  widgetNext: 'Diapositiva siguiente',
  widgetNotes: 'Notas',
  widgetClock: 'Reloj',
  widgetTimer: 'Tiempo del culto',
  widgetCountdown: 'Cuenta regresiva',
  widgetMessage: 'Mensaje',
  widgetTitle: 'Título de la canción',
  widgetChords: 'Acordes',
};
