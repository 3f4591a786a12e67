/**
 * Gives the five roles their Spanish names, from owner to viewer.
 */
export const roles = {
  owner: 'Propietario',
  admin: 'Administrador',
  editor: 'Editor',
  operator: 'Operador',
  viewer: 'Lector',
};
