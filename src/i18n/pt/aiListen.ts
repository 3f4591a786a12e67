/**
 * Portuguese messages for a microphone that is unplugged or not permitted; `microphone` is
 * lowercase, fit for use inside a sentence.
 */
export const aiListen = {
  microphone: 'microfone',
  unplugged: '{label} foi desconectado',
  notAllowed: 'O microfone não foi permitido',
};
