/**
 * Words the French automation screens: which device runs the schedules, how to create one and what
 * it will play. Targets that can be plural are one/other pairs, so a count of 3 for 'Culte' reads
 * '3 éléments de Culte, dans l’ordre', while a single item shows just its title. badge and
 * badgeLabel differ only in their capital, the second fitting mid-sentence. The device texts set
 * out the conditions for a run, namely computer on and program open, and must stay true to the
 * scheduler.
 */
export const automation = {
  tab: 'Automatisation',
  deviceThis: 'Cet ordinateur gère l’automatisation',
  becomeDevice: 'Faire de cet ordinateur l’appareil d’automatisation',
  becomeDeviceConfirm:
    'Les programmations passeront depuis cet ordinateur au lieu de {name}. Il devra être allumé, avec Orvella ouvert, à ces heures-là. Continuer ?',
  playerIsDevice:
    'Un lecteur web joue chaque programmation à son heure sur son propre écran, sans ordinateur. Les heures manquées pendant qu’il était éteint sont sautées et notées ; pour en lancer une maintenant, faites d’un ordinateur l’appareil d’automatisation.',
  needsLaptop:
    'Les programmations ne passent que si l’ordinateur d’automatisation est allumé avec Orvella ouvert, et sur ses propres écrans et sorties.',
  runNow: 'Lancer maintenant',
  schedulesTitle: 'Programmations',
  empty:
    'Aucune programmation. Utilisez ⋯ → Programmer… sur un élément du culte, une section, des lignes choisies ou un fichier, ou programmez tout le culte ici.',
  scheduleService: 'Programmer ce culte…',
  cancelConfirm: 'Annuler la programmation {name} ? Elle ne passera plus.',
  badge: 'Programmé {when}',
  badgeLabel: 'programmé {when}',
  dialogNew: 'Programmer {name}',
  date: 'Date',
  slideSeconds: 'Chaque image ou diapositive, secondes',
  priority: 'Priorité (la plus haute passe d’abord)',
  targetItem: '{title}',
  targetItems: { one: '{count} élément de {service}', other: '{count} éléments de {service}, dans l’ordre' },
  targetDrafts: { one: '{count} fichier ou tiers inférieur', other: '{count} fichiers ou tiers inférieurs, dans l’ordre' },
};
