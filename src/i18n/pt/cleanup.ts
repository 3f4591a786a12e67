/**
 * Portuguese texts for clearing out media that nothing links to. Two groups are kept apart: files
 * in the folder that no library item uses, and library items that no service, theme or
 * presentation uses. The confirmation says that files go to a trash and are not erased at once, so
 * space is freed only when that is emptied. In `recoverable` and `removed`, `count` picks the form
 * while `{size}` comes ready with its unit.
 */
export const cleanup = {
  title: 'Limpar mídia não vinculada',
  confirm: {
    one: 'Excluir {count} arquivo ({size})? Ele vai para a lixeira de mídia, mantido enquanto um backup ainda puder precisar dele; esvazie-a em Backups para liberar o espaço agora.',
    other:
      'Excluir {count} arquivos ({size})? Eles vão para a lixeira de mídia, mantidos enquanto um backup ainda puder precisar deles; esvazie-a em Backups para liberar o espaço agora.',
  },
  removed: { one: '{count} arquivo removido, {size} recuperados', other: '{count} arquivos removidos, {size} recuperados' },
  recoverable: { one: '{size} recuperáveis de {count} arquivo', other: '{size} recuperáveis de {count} arquivos' },
  close: 'Fechar',
  deleting: 'Excluindo…',
  deleteSelected: 'Excluir selecionados',
  scanning: 'Verificando a pasta de mídia…',
  orphans: 'Arquivos que nenhum item da biblioteca usa ({count})',
  orphansHint: 'Deixados por importações removidas ou desfeitas. Podem ser excluídos com segurança.',
  none: 'Nenhum.',
  unused: 'Mídia da biblioteca que nada usa ({count})',
  unusedHint: 'Na biblioteca, mas em nenhum culto, tema ou apresentação, e não é o logo. Marque os que deseja excluir.',
};
