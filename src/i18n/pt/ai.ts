/**
 * Portuguese texts for the AI panel: listening, automatic mode, captions, cloud use and following
 * a singer. Several hints state behaviour as fact, such as the 8 second wait after a manual slide
 * change, the usual 95–100% confidence for spoken references, and which data leaves the computer
 * in cloud mode. These figures and promises are fixed words rather than placeholders, so a change
 * in behaviour needs a change here. `shortcut` holds only the brackets around a key, and
 * `keySavedUnchecked` reports a key that was stored although its check could not be made.
 */
export const ai = {
  listening: 'Escuta',
  shortcut: '({key})',
  modelAccurate: 'Preciso (large-v3-turbo)',
  autoMode: 'Modo automático',
  autoModeHint:
    'Um versículo ouvido com pelo menos esta confiança vai ao vivo sozinho. Referências faladas (“João três dezesseis”) costumam ficar em 95–100%.',
  keyPoints: 'Pontos da pregação',
  versesIn: 'Os versículos aparecem na {translation}, seja qual for a tradução citada pelo pregador. Altere em Recursos → Escrituras.',
  liveCaptions: 'Legendas ao vivo',
  liveCaptionsHint: 'Mostradas nas saídas com Legendas ativadas (Configurações → Saídas e telas) e nos celulares pelo controle remoto.',
  cloudMode: 'Modo nuvem',
  useCloudHint:
    'Desativado: tudo acontece neste computador e nenhum áudio ou texto sai dele. Ativado: o áudio da pregação vai para a Deepgram para transcrição, e o texto transcrito vai para o Claude da Anthropic para tradução das legendas, pontos da pregação e versículos difíceis de identificar. Se a internet cair, a escuta continua aqui.',
  followSinger: 'Seguir o cantor',
  experimental: 'EXPERIMENTAL',
  followHint:
    'Escuta o microfone do louvor e vai para o próximo slide quando a última linha é cantada. O que você fizer tem prioridade: o acompanhamento espera 8 segundos depois que você muda de slide.',
  keyFromEnv: 'No arquivo .env',
  keySavedUnchecked: 'Salva, mas não foi possível contatar {name} para verificar (sem internet?). Será testada ao usar.',
  previewSuggestionsHint:
    'Assistente de IA: um versículo de que a IA tem boa certeza espera na Pré-visualização para você enviar ao vivo (Espaço). Só preenche uma Pré-visualização vazia ou preenchida pela IA; o que você preparou fica.',
};
