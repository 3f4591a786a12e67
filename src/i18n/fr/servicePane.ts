/**
 * French text for the service pane: its rows, who else is present, and sending a plan to other
 * sites. rowState wraps a finished label, so itemLabel's result can become its {label}, giving '2.
 * Accueil, Texte, DIRECT'. In pushed the form follows the number of sites, while {added},
 * {updated}, {removed} and {kept} are four separate totals. orderLockedTryAgain names who is
 * editing, because reordering has to wait for that person.
 */
export const servicePane = {
  label: 'Culte',
  masters: 'Cultes principaux',
  presence: '{name} · {device} · {activity}',
  presenceLabel: '{name}, {device}, {activity}',
  andMore: { one: 'et {count} autre', other: 'et {count} autres' },
  plan: 'Plan du culte',
  orderLockedTryAgain:
    'En cours de modification par {who} : l’ordre ne peut pas encore changer. Réessayez quand la modification sera terminée.',
  push: 'Envoyer aux sites',
  pushed: {
    one: 'Envoyé à {count} site : {added} ajoutés, {updated} mis à jour, {removed} retirés, {kept} laissés tels quels',
    other: 'Envoyé à {count} sites : {added} ajoutés, {updated} mis à jour, {removed} retirés, {kept} laissés tels quels',
  },
  filesAdded: {
    one: '{count} fichier ajouté à la bibliothèque et au culte',
    other: '{count} fichiers ajoutés à la bibliothèque et au culte',
  },
  minutes: '{min} min',
  rowState: '{label}, {state}',
  itemLabel: '{n}. {title}, {subtitle}',
  slideCount: { one: '{count} diapositive', other: '{count} diapositives' },
  sectionCount: { one: '{count} élément', other: '{count} éléments' },
  everySeconds: 'toutes les {seconds} s',
  liveBadge: 'DIRECT',
};
