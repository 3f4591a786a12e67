/**
 * Texts for the notification list and its button, whose label and hint have a second version for
 * unread ones. English repeats one wording in both plural forms, as `unread` does not change with
 * `{count}`.
 */
export const notifications = {
  label: 'Notifications',
  labelUnread: { one: 'Notifications, {count} unread', other: 'Notifications, {count} unread' },
  hint: 'Notifications ({key})',
  hintUnread: { one: 'Notifications ({key}): {count} unread', other: 'Notifications ({key}): {count} unread' },
  markAllRead: 'Mark all read',
  list: 'Notification list',
  empty: 'Nothing yet. Plan changes, schedules, conflicts and updates show here.',
  unread: 'Unread',
  thisComputer: 'this computer',
  restoreMine: 'Restore mine',
  markRead: 'Mark read',
  markReadLabel: 'Mark "{title}" read',
} as const;
