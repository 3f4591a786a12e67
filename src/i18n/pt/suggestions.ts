export const suggestions = {
  label: 'Sugestões da IA',
  listening: 'Ouvindo',
  notListening: 'Sem ouvir',
  auto: 'Auto',
  said: 'referência',
  liveHint: 'Ao vivo ({key})',
  wanted: 'O pregador citou a {version}, que não está neste computador: mostrado na {shown}.',
  preacherVersionHint:
    'Os versículos que o pregador lê aparecem na versão que ele cita, até citar outra. Clique para voltar à versão da igreja.',
  autoLiveOn: 'Ao vivo automático: ligado',
  autoLiveHint:
    'Ligado: um versículo ouvido com {percent} de certeza ou mais vai ao vivo sozinho, sem Enter. Desligado: os versículos esperam aqui. O limite fica em Configurações → IA e legendas.',
  pauseHint: 'Pausada, a IA continua ouvindo (as legendas seguem) mas não sugere nem mostra nada até você retomar',
  hold: 'Pausar projeção',
  holdHint: 'Manter o que está ao vivo: a IA para de pôr versículos até você retomar (ela continua a encontrá-los)',
  heldManual: 'Projeção pausada: você mudou o ao vivo',
  modeAssist: 'Assistente de IA',
  blockedUnsure: 'abaixo do limite do ao vivo automático',
  timingFound: 'encontrado {ms} ms após as palavras',
};
