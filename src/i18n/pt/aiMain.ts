export const aiMain = {
  claudeOffline: 'Não foi possível acessar o Claude: este computador parece estar offline. O Orvella continua com suas regras offline.',
  claudeRateLimit:
    'O Claude está ocupado (limite de solicitações atingido); o Orvella tentará de novo em breve e usa suas regras offline enquanto isso.',
  deepgramKeyRefused:
    'O Deepgram recusou a chave de API. Verifique DEEPGRAM_API_KEY no arquivo .env; a escuta na nuvem fica desligada até que isso seja corrigido.',
  cloudListeningStopped: 'A escuta na nuvem parou ({reason}); escutando neste computador',
  noSpeechModel: 'Não há nenhum modelo de voz neste computador. Baixe um em Configurações → IA e legendas.',
  modelDamaged:
    'O modelo de voz baixado estava danificado (não correspondeu à sua soma de verificação) e foi apagado. Escolha Tentar de novo para baixá-lo outra vez.',
  modelInterrupted: 'O download foi interrompido ({reason}). Escolha Tentar de novo para continuar de onde parou.',
  modelCutShort: 'O download parou antes do fim ({done} de {total}). Escolha Tentar de novo para continuar de onde parou.',
  modelNoSpace:
    'Espaço em disco insuficiente: o modelo de voz precisa de {need} e a unidade tem {free} livres. Libere espaço e escolha Tentar de novo.',
  removedChordLines: {
    one: '{count} linha de acordes ou anotações que não eram letra foi removida.',
    other: '{count} linhas de acordes ou anotações que não eram letra foram removidas.',
  },
  notAKey: 'Isso não parece uma chave: cole a chave inteira, sem espaços.',
};
