/**
 * Spanish labels for MIDI ports, and failure texts that carry {message}.
 */
export const midiIn = {
  notAvailable: 'MIDI no está disponible en este equipo',
  couldNotStart: 'No se pudo iniciar MIDI: {message}',
  input: 'Entrada MIDI',
  output: 'Salida MIDI',
  cueFailed: 'Comando MIDI: {message}',
};
