export const settings = {
  title: 'Configurações',
  tabOutputs: 'Saídas e telas',
  tabRemote: 'Controle remoto e sincronia',
  tabMidi: 'MIDI',
  themeHint: 'Como o estúdio aparece para você. Só o estúdio muda: as saídas sempre mostram exatamente o que está ao vivo. Ctrl+Z desfaz.',
  logo: 'Logo ({key})',
  logoHint: '{key} mostra esta imagem centralizada sobre preto. Sem imagem, {key} mostra o símbolo do Orvella.',
  logoNoImages: 'Adicione uma imagem em Recursos → Mídia para usá-la como logo.',
  clock12: '12 horas (10:45 AM)',
  backups: 'Backups',
  backupsOpen: 'Backups…',
  backupsOpenHint: 'Backups ({key})',
  apiBibleMissing:
    'Para traduções licenciadas (NIV, ESV e outras), adicione API_BIBLE_KEY ao arquivo .env ao lado da biblioteca e reinicie.',
  languageSystemNote: '“Igual ao Windows” usa o primeiro idioma de exibição do Windows que o Orvella conhece; caso contrário, inglês.',
};
