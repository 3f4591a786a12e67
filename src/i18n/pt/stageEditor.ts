export const stageEditor = {
  title: 'Layouts da tela de palco',
  saved: '“{name}” salvo',
  footerHint:
    'Arraste para mover · arraste o canto para redimensionar · Tab até um widget: as setas o movem (Ctrl para mais), Shift+setas redimensionam · Delete remove',
  save: 'Salvar layout',
  layouts: 'Layouts',
  noneYet: 'Nenhum ainda. As telas de palco usam o layout padrão.',
  newStandard: '+ Novo a partir do padrão',
  newBand: '+ Novo para a banda (acordes)',
  canvas: { one: 'Tela de palco: {count} widget', other: 'Tela de palco: {count} widgets' },
  canvasKeys:
    'Tab passa de um widget para outro. As setas movem o widget, Ctrl com as setas move 5 por cento; Shift com as setas redimensiona. Delete o remove; Esc o solta.',
  messagesHint: 'Mensagens enviadas para “Palco” aparecem no widget Mensagem e nunca nas telas do público.',
};
