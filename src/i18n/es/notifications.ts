/**
 * Spanish text for the notification list. The unread forms are the same for one and other because
 * "sin leer" does not vary. restoreMine is quoted word for word in cloudMain.sameTimeKept, so
 * renaming the button means editing that message as well.
 */
export const notifications = {
  label: 'Notificaciones',
  labelUnread: { one: 'Notificaciones, {count} sin leer', other: 'Notificaciones, {count} sin leer' },
  hint: 'Notificaciones ({key})',
  hintUnread: { one: 'Notificaciones ({key}): {count} sin leer', other: 'Notificaciones ({key}): {count} sin leer' },
  markAllRead: 'Marcar todo como leído',
  list: 'Lista de notificaciones',
  empty: 'Todavía no hay nada. Aquí aparecen los cambios en los planes, las programaciones, los conflictos y las actualizaciones.',
  unread: 'Sin leer',
  thisComputer: 'este equipo',
  restoreMine: 'Restaurar la mía',
  markRead: 'Marcar como leída',
  markReadLabel: 'Marcar "{title}" como leída',
};
