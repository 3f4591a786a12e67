/**
 * Spanish messages about the program feed, the stream and the service report. Some are whole
 * sentences, others are frames that take another message: retrying puts {problem} first and adds
 * its own sentence, so a problem that already ends in a full stop reads well, as in "La señal
 * falló. Se reintentará en 5 s." The two file name patterns differ only in their last word, which
 * keeps the report and the CCLI list apart for the same title and date.
 */
export const broadcastMain = {
  stopBeforeRehearsal: 'Detenga la transmisión y la grabación antes de empezar un ensayo',
  chooseStream: 'Elija una transmisión de Meridex para salir en vivo',
  programFeedProblem: 'Señal del programa: {problem}',
  cleanFeedProblem: 'Señal solo de la cámara: {problem}',
  programEncoderStopped: 'El codificador del programa se detuvo (código {code}). Lo grabado hasta ahora está guardado.',
  micLost: 'El micrófono se desconectó o dejó de enviar sonido; el programa sigue sin sonido hasta que se reinicie la señal.',
  diskFull: 'La grabación se detuvo: el disco está lleno. La transmisión continúa.',
  micUnavailable: 'No se pudo abrir el micrófono "{device}". ¿Está conectado, o lo usa otro programa en modo exclusivo?',
  encoderWouldNotStart:
    'El codificador de video ({encoder}) no arrancó. Intente de nuevo; Orvella elegirá otro codificador si sigue fallando.',
  rtmpRejected:
    'Meridex no está recibiendo la transmisión: rechazó la clave de transmisión. Revise la transmisión elegida en Transmitir en vivo.',
  rtmpFailed: 'Meridex no está recibiendo la transmisión.',
  retrying: '{problem} Se reintentará en {seconds} s.',
  reportFileName: '{title} {date} informe',
  ccliFileName: '{title} {date} CCLI',
  reportTitle: 'Informe del culto',
  reportLive: 'Tiempo en vivo',
  reportSongs: 'Canciones (CCLI)',
  ndiOldCpu: 'El procesador de esta computadora es demasiado antiguo para NDI (necesita SSE4.2).',
};
