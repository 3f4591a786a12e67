export const shortcuts = {
  title: 'Atalhos de teclado',
  footer: 'Tudo no estúdio funciona pelo teclado: {tab} passa de um controle a outro, {enter} aciona.',
  close: 'Fechar',
  region: 'Todos os atalhos; as setas rolam',
  keys: 'Teclas',
  does: 'Ação',
  or: 'ou',
  click: 'clique',
};
