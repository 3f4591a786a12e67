/**
 * Portuguese texts for listing, making and restoring backups and for emptying the media trash.
 * Differences in content have separate entries for more and fewer, so `count` is meant as a plain
 * amount: two songs fewer is `fewerSongs` with 2, giving "2 músicas a menos", not a negative
 * number. `emptyTrashConfirm` takes `{size}` as well as `count`, and its singular leaves the
 * number out. The restore texts follow the course of the action: the present library is backed up
 * first, then the program restarts, which is why a live stream or recording has to be stopped
 * beforehand. `andMore` has equal forms, since its wording does not vary with the number.
 */
export const backups = {
  title: 'Backups',
  kindBefore: 'Antes de: {detail}',
  songs: { one: '{count} música', other: '{count} músicas' },
  presentations: { one: '{count} apresentação', other: '{count} apresentações' },
  mediaFiles: { one: '{count} arquivo de mídia', other: '{count} arquivos de mídia' },
  services: { one: '{count} culto', other: '{count} cultos' },
  moreSongs: { one: '{count} música a mais', other: '{count} músicas a mais' },
  fewerSongs: { one: '{count} música a menos', other: '{count} músicas a menos' },
  morePresentations: { one: '{count} apresentação a mais', other: '{count} apresentações a mais' },
  fewerPresentations: { one: '{count} apresentação a menos', other: '{count} apresentações a menos' },
  moreMedia: { one: '{count} arquivo de mídia a mais', other: '{count} arquivos de mídia a mais' },
  fewerMedia: { one: '{count} arquivo de mídia a menos', other: '{count} arquivos de mídia a menos' },
  moreServices: { one: '{count} culto a mais', other: '{count} cultos a mais' },
  fewerServices: { one: '{count} culto a menos', other: '{count} cultos a menos' },
  emptyTrashConfirm: {
    one: 'Excluir o arquivo de mídia que a limpeza guardou ({size})? Restaurar um backup mais antigo vai então mostrá-lo como ausente.',
    other:
      'Excluir os {count} arquivos de mídia que a limpeza guardou ({size})? Restaurar um backup mais antigo vai então mostrá-los como ausentes.',
  },
  backUpNow: 'Fazer backup agora',
  restoreSafety:
    'A biblioteca como está agora recebe backup primeiro, para que você possa restaurá-la de novo por esta lista (“Antes de uma restauração”).',
  restoreRestart:
    'O Orvella reinicia para abrir a biblioteca restaurada. As telas ficam escuras por alguns segundos e o histórico de Desfazer recomeça.',
  stopFirst: 'Você está ao vivo ou gravando. Pare primeiro: restaurar reinicia o Orvella.',
  restoreAndRestart: 'Restaurar e reiniciar',
  list: 'Backups',
  keepHint:
    'Os mais antigos de cada tipo são excluídos após cada novo backup. Os cinco últimos feitos antes de uma restauração são sempre mantidos.',
  trashNow: { one: 'Agora: {count} arquivo, {size}.', other: 'Agora: {count} arquivos, {size}.' },
  ok: 'OK',
  recovered: {
    one: '{count} arquivo de mídia que a limpeza tinha removido foi recuperado.',
    other: '{count} arquivos de mídia que a limpeza tinha removido foram recuperados.',
  },
  missing: {
    one: '{count} arquivo de mídia da biblioteca restaurada não está mais neste computador. Ele aparece como ausente até ser adicionado de novo:',
    other:
      '{count} arquivos de mídia da biblioteca restaurada não estão mais neste computador. Eles aparecem como ausentes até serem adicionados de novo:',
  },
  andMore: { one: 'e mais {count}', other: 'e mais {count}' },
};
