/**
 * Portuguese messages for the AI services, speech recognition, model downloads and the verse
 * index. The download texts separate what is kept: after an interruption, a cut or a stall, trying
 * again continues from where it stopped, while a model with a wrong checksum was deleted and is
 * fetched anew. The index texts tell missing, damaged, outdated, incomplete and inconsistent
 * apart, though the remedy is a build step in each. `{reason}` lands in brackets or after a colon,
 * so it should be a fragment without a full stop. `{status}` is passed as text, and
 * `removedChordLines` changes both noun and verb with `count`.
 */
export const aiMain = {
  claudeUnavailable: 'O Claude não está configurado: adicione ANTHROPIC_API_KEY ao arquivo .env para usar a IA na nuvem.',
  claudeOffline: 'Não foi possível acessar o Claude: este computador parece estar offline. O Orvella continua com suas regras offline.',
  claudeTimeout: 'O Claude demorou demais para responder, então o Orvella usou suas regras offline.',
  claudeAuth:
    'O Claude recusou a chave de API. Verifique ANTHROPIC_API_KEY no arquivo .env (ela pode estar digitada errado, revogada ou sem crédito).',
  claudeRateLimit:
    'O Claude está ocupado (limite de solicitações atingido); o Orvella tentará de novo em breve e usa suas regras offline enquanto isso.',
  claudeServer: 'O Claude teve um problema do lado dele; o Orvella usou suas regras offline.',
  claudeRequest: 'O Claude rejeitou a solicitação; o Orvella usou suas regras offline.',
  claudeBadOutput: 'O Claude deu uma resposta que o Orvella não pôde aproveitar, então foram usadas as regras offline.',
  claudeRefused: 'O Claude se recusou a responder desta vez; o Orvella usou suas regras offline.',
  claudeAborted: 'A solicitação ao Claude foi cancelada.',
  deepgramNoKey: 'O Deepgram precisa de uma chave de API (DEEPGRAM_API_KEY).',
  deepgramKeyRefused:
    'O Deepgram recusou a chave de API. Verifique DEEPGRAM_API_KEY no arquivo .env; a escuta na nuvem fica desligada até que isso seja corrigido.',
  deepgramNoCredit: 'O Deepgram diz que a conta está sem crédito; a escuta na nuvem está desligada. O Orvella também pode escutar offline.',
  deepgramAnswered: 'O Deepgram respondeu {status}; tentando de novo.',
  deepgramUnreachable: 'Não foi possível acessar o Deepgram ({reason}); tentando de novo.',
  cloudListeningStopped: 'A escuta na nuvem parou ({reason}); escutando neste computador',
  suggestionGone: 'Essa sugestão não está mais na barra',
  versesUnavailable: 'Versículos citados e parafraseados não estão disponíveis: {reason}',
  versesStopped: 'A identificação de versículos parou: {reason}',
  noSpeechModel: 'Não há nenhum modelo de voz neste computador. Baixe um em Configurações → IA e legendas.',
  speechKeepsStopping: 'O reconhecimento de voz parou repetidas vezes. Veja o registro.',
  speechStartFailed: 'Não foi possível iniciar o reconhecimento de voz: {reason}',
  speechLoadFailed: 'Não foi possível carregar o modelo de voz: {reason}',
  modelOffline:
    'Não foi possível baixar o modelo de voz: este computador parece estar offline. Conecte-se à internet e escolha Tentar de novo.',
  modelServerRefused: 'O servidor de downloads respondeu {status}. Escolha Tentar de novo.',
  modelWrongSize: 'O servidor de downloads enviou um arquivo do tamanho errado, então ele não foi usado. Escolha Tentar de novo.',
  modelDamaged:
    'O modelo de voz baixado estava danificado (não correspondeu à sua soma de verificação) e foi apagado. Escolha Tentar de novo para baixá-lo outra vez.',
  modelInterrupted: 'O download foi interrompido ({reason}). Escolha Tentar de novo para continuar de onde parou.',
  modelCutShort: 'O download parou antes do fim ({done} de {total}). Escolha Tentar de novo para continuar de onde parou.',
  modelStalled: 'O download parou de receber dados. Escolha Tentar de novo para continuar de onde parou.',
  modelNoSpace:
    'Espaço em disco insuficiente: o modelo de voz precisa de {need} e a unidade tem {free} livres. Libere espaço e escolha Tentar de novo.',
  modelSaveFailed: 'Não foi possível salvar o modelo de voz: {reason}',
  modelIncomplete:
    'O modelo que identifica versículos está incompleto em {dir} (faltam {files}). Execute o passo de compilação que busca esse modelo.',
  indexDamaged: '{file} está danificado; execute o passo de compilação que refaz o índice de versículos.',
  indexMissing: 'O índice de versículos não está em {dir}. Execute o passo de compilação que cria o índice de versículos.',
  indexOtherVersion:
    'O índice de versículos em {dir} foi criado por outra versão. Execute o passo de compilação que refaz o índice de versículos.',
  indexIncomplete: 'O índice de versículos em {dir} está incompleto. Execute o passo de compilação que refaz o índice de versículos.',
  indexInconsistent: 'O índice de versículos em {dir} é inconsistente. Execute o passo de compilação que refaz o índice de versículos.',
  removedChordLines: {
    one: '{count} linha de acordes ou anotações que não eram letra foi removida.',
    other: '{count} linhas de acordes ou anotações que não eram letra foram removidas.',
  },
  keyInEnvFile: 'Esta chave está definida no arquivo .env: mude-a ou remova-a lá.',
  notAKey: 'Isso não parece uma chave: cole a chave inteira, sem espaços.',
  keyRefused: 'O serviço recusou esta chave. Verifique se ela foi copiada inteira e ainda está ativa.',
  hostedOff:
    'A IA do Orvella não está disponível agora. Cole a sua própria chave em Configurações → IA e legendas, ou tente de novo mais tarde.',
  hostedSignedOut: 'Entre na sua igreja de novo (Equipe) para usar a IA do Orvella.',
  hostedOffline: 'Não é possível acessar a IA do Orvella ({reason}). A escuta continua neste computador.',
  hostedServer: 'A IA do Orvella respondeu com um erro ({status}). Uma nova tentativa será feita daqui a pouco.',
  translateNeedsClaude: 'Traduzir letras precisa do Claude: cole uma chave do Claude em Configurações → IA e legendas.',
};
