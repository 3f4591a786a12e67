/**
 * Portuguese messages for trouble during a stream or recording, and the headings and file names of
 * the report after a service. `retrying` is built from another message: `{problem}` has to be a
 * whole sentence with its full stop, as in "O Meridex não está recebendo a transmissão. Tentando
 * de novo em 5 s." The encoder, disk and microphone texts also say what survives the failure, such
 * as the part already recorded or the stream that goes on. The report names put title and date
 * first and end in the kind of report.
 */
export const broadcastMain = {
  stopBeforeRehearsal: 'Pare a transmissão e a gravação antes de começar um ensaio',
  chooseStream: 'Escolha uma transmissão do Meridex para entrar ao vivo',
  programFeedProblem: 'Sinal do programa: {problem}',
  cleanFeedProblem: 'Sinal só da câmera: {problem}',
  programEncoderStopped: 'O codificador do programa parou (código {code}). O que foi gravado até agora está salvo.',
  micLost: 'O microfone foi desconectado ou parou de enviar som; o programa continua sem som até o sinal ser reiniciado.',
  diskFull: 'A gravação parou: o disco está cheio. A transmissão continua.',
  micUnavailable: 'Não foi possível abrir o microfone "{device}". Ele está conectado ou em uso exclusivo por outro programa?',
  encoderWouldNotStart:
    'O codificador de vídeo ({encoder}) não iniciou. Tente de novo; o Orvella escolherá outro codificador se continuar falhando.',
  rtmpRejected:
    'O Meridex não está recebendo a transmissão: a chave da transmissão foi recusada. Verifique a transmissão escolhida em Transmitir ao vivo.',
  rtmpFailed: 'O Meridex não está recebendo a transmissão.',
  retrying: '{problem} Tentando de novo em {seconds} s.',
  reportFileName: '{title} {date} relatório',
  ccliFileName: '{title} {date} CCLI',
  reportTitle: 'Relatório do culto',
  reportLive: 'Tempo ao vivo',
  reportSongs: 'Músicas (CCLI)',
  reportItem: 'Item',
  ndiOldCpu: 'O processador deste computador é antigo demais para o NDI (precisa de SSE4.2).',
};
