export const modal = {
  close: 'Fechar',
  closeHint: 'Fechar ({key})',
};
