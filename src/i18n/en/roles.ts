/**
 * Names of the roles, as labels only; no rights are set here.
 */
export const roles = {
  owner: 'Owner',
  admin: 'Admin',
  editor: 'Editor',
  operator: 'Operator',
  viewer: 'Viewer',
} as const;
