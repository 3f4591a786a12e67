/**
 * French text for the notification list and its unread count. The unread versions exist with and
 * without {key}, and each is a one/other pair because 'lue' agrees with the number: 2 gives
 * 'Notifications, 2 non lues'. thisComputer is lower case to fit inside a sentence.
 */
export const notifications = {
  label: 'Notifications',
  labelUnread: { one: 'Notifications, {count} non lue', other: 'Notifications, {count} non lues' },
  hint: 'Notifications ({key})',
  hintUnread: { one: 'Notifications ({key}) : {count} non lue', other: 'Notifications ({key}) : {count} non lues' },
  markAllRead: 'Tout marquer comme lu',
  list: 'Liste des notifications',
  empty: 'Rien pour l’instant. Les changements de plan, programmations, conflits et mises à jour s’affichent ici.',
  unread: 'Non lue',
  thisComputer: 'cet ordinateur',
  restoreMine: 'Restaurer ma version',
  markRead: 'Marquer comme lue',
  markReadLabel: 'Marquer « {title} » comme lue',
};
