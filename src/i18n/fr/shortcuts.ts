/**
 * French text for the shortcut list; 'ou' and 'clic' are lower case because they stand between or
 * beside key names.
 */
export const shortcuts = {
  title: 'Raccourcis clavier',
  footer: 'Tout le studio fonctionne au clavier : {tab} passe d’une commande à l’autre, {enter} l’active.',
  close: 'Fermer',
  region: 'Tous les raccourcis ; les flèches font défiler',
  keys: 'Touches',
  does: 'Action',
  or: 'ou',
  click: 'clic',
};
