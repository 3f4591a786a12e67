export const remoteApi = {
  tooManyPins: 'PINs errados demais. Aguarde um minuto e tente de novo.',
  wrongPin: 'Esse PIN não está certo. Verifique Configurações → Controle remoto no computador de apresentação.',
  pairFirst: 'Pareie este dispositivo primeiro',
  captionsLanguage: 'As legendas não são oferecidas nesse idioma.',
  notAKey: '"{key}" não é um tom',
  keysUnavailable: 'Os tons não podem ser alterados neste computador',
  noCountdown: 'Nenhuma contagem regressiva está ao vivo',
};
