export const midiIn = {
  notAvailable: 'MIDI não está disponível neste computador',
  couldNotStart: 'Não foi possível iniciar o MIDI: {message}',
  input: 'Entrada MIDI',
  output: 'Saída MIDI',
  cueFailed: 'Comando MIDI: {message}',
};
