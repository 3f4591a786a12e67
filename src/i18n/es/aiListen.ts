/**
 * Spanish microphone texts; `{label}` opens its sentence without an article, so no gender has to
 * agree.
 */
export const aiListen = {
  microphone: 'micrófono',
  unplugged: '{label} se desconectó',
  notAllowed: 'No se permitió el micrófono',
};
