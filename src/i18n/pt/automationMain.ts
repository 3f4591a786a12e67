/**
 * Portuguese reasons why a schedule did not play, was skipped or was stopped. "Parada" and
 * "Pulada" are feminine to agree with "programação". Computer and web player have separate texts
 * because their causes differ: a player, for example, has no preview and cannot play licensed
 * translations.
 */
export const automationMain = {
  notRunning: 'O Orvella não estava aberto às {time}',
  nothingToPlay: 'Nada para tocar: os itens dela não existem mais',
  interruptedBy: 'Parada por {name}',
  filesMissing: 'Arquivos que não estão neste computador: {names}',
  skipped: 'Pulada pelo painel',
  playerOff: 'Este reprodutor estava desligado ou em repouso às {time}',
  playerFilesMissing: 'Arquivos ainda não estão na biblioteca da igreja: {names}',
  playerNoPreview: 'Esta programação coloca itens na prévia para um operador; um reprodutor não tem prévia, então ela não toca aqui',
  scriptureNotSaved:
    '{reference} ({translation}) não foi salvo com esta programação: abra-a num computador e salve de novo. Traduções licenciadas não podem tocar num reprodutor.',
};
