/**
 * French role names under English keys; 'Lecteur' means a person with viewing rights here, but a
 * web player in automation.
 */
export const roles = {
  owner: 'Propriétaire',
  admin: 'Administrateur',
  editor: 'Éditeur',
  operator: 'Opérateur',
  viewer: 'Lecteur',
};
