/**
 * French text for choosing between the dedicated and the integrated graphics card. The choice
 * takes effect only after a restart, so the wording pairs the notice with a confirmation that
 * warns of black screens.
 */
export const gpu = {
  title: 'Carte graphique',
  inUse: 'Affichage par : {name}',
  inUseUnknown: 'Affichage par : pas encore connu',
  highPerformance: 'Hautes performances',
  highPerformanceHint: 'La carte graphique dédiée : idéale pour de nombreuses sorties et la vidéo 4K. Consomme plus d’énergie.',
  powerSaving: 'Économie d’énergie',
  powerSavingHint: 'La carte graphique intégrée : plus d’autonomie, moins de sorties à pleine fréquence d’images.',
  restartNeeded: 'Prend effet au redémarrage d’Orvella.',
  restart: 'Redémarrer maintenant',
  restartConfirm: 'Redémarrer Orvella maintenant ? Les écrans restent noirs quelques secondes pendant le redémarrage.',
};
