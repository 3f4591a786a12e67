/**
 * Spanish replies for devices that control the presentation remotely. tooManyPins states a wait of
 * one minute in words, so the text must follow if that wait changes.
 */
export const remoteApi = {
  tooManyPins: 'Demasiados PIN incorrectos. Espere un minuto e intente de nuevo.',
  wrongPin: 'Ese PIN no es correcto. Revise Configuración → Control remoto en la computadora de presentación.',
  pairFirst: 'Primero vincule este dispositivo',
  captionsLanguage: 'Los subtítulos no se ofrecen en ese idioma.',
  notAKey: '"{key}" no es una tonalidad',
  keysUnavailable: 'Las tonalidades no se pueden cambiar en esta computadora',
  noCountdown: 'No hay ninguna cuenta regresiva en vivo',
};
