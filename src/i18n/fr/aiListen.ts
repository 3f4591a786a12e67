/**
 * Supplies French fragments for microphone trouble; the noun is lower case, unlike the label in
 * ai, so it can sit inside a sentence.
 */
export const aiListen = {
  microphone: 'microphone',
  unplugged: '{label} a été débranché',
  notAllowed: 'Le microphone n’a pas été autorisé',
};
