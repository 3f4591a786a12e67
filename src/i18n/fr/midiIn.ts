/**
 * French MIDI labels and errors, with {message} carrying the underlying cause after a colon.
 */
export const midiIn = {
  notAvailable: 'MIDI n’est pas disponible sur cet ordinateur',
  couldNotStart: 'MIDI n’a pas pu démarrer : {message}',
  input: 'Entrée MIDI',
  output: 'Sortie MIDI',
  cueFailed: 'Commande MIDI : {message}',
};
