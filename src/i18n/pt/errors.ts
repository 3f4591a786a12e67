/**
 * Portuguese messages for actions the program refuses, mostly saying what to do first. Limits on
 * outputs and ports come in as `{max}` and `{min}`, so the text follows the code, whereas the six
 * digits of the PIN are written out and have to be edited by hand.
 */
export const errors = {
  createServiceFirst: 'Crie um culto primeiro',
  onlyService: 'Este é o único culto. Crie outro antes de excluí-lo.',
  keyFormat: 'Um tom é uma nota, como G, Bb ou F#m',
  stopBeforeRestore: 'Pare a transmissão e a gravação primeiro: restaurar reinicia o Orvella.',
  nothingInPreview: 'Nada na prévia. Clique em um item primeiro.',
  nothingAfter: 'Ainda não há nada depois de "{title}". Adicione um item abaixo para mostrar.',
  defaultThemeDelete: 'O tema padrão não pode ser excluído. Torne outro tema o padrão primeiro.',
  chordsMismatch: 'Os acordes de "{label}" não combinam com a letra: precisam das mesmas palavras e das mesmas linhas em branco',
  maxOutputs: 'O Orvella controla até {max} saídas',
  portRange: 'Escolha uma porta de {min} a {max}',
  pinDigits: 'O PIN tem seis dígitos',
  followUnreachable: 'Não foi possível acessar {leader}: {reason}. O controle remoto dele está ligado?',
};
