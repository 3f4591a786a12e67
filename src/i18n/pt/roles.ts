export const roles = {
  owner: 'Proprietário',
  admin: 'Administrador',
  editor: 'Editor',
  operator: 'Operador',
  viewer: 'Visualizador',
};
