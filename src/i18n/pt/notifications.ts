export const notifications = {
  label: 'Notificações',
  labelUnread: { one: 'Notificações, {count} não lida', other: 'Notificações, {count} não lidas' },
  hint: 'Notificações ({key})',
  hintUnread: { one: 'Notificações ({key}): {count} não lida', other: 'Notificações ({key}): {count} não lidas' },
  markAllRead: 'Marcar todas como lidas',
  list: 'Lista de notificações',
  empty: 'Nada ainda. Alterações do plano, programações, conflitos e atualizações aparecem aqui.',
  unread: 'Não lida',
  thisComputer: 'este computador',
  restoreMine: 'Restaurar a minha',
  markRead: 'Marcar como lida',
  markReadLabel: 'Marcar "{title}" como lida',
};
