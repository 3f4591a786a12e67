import type { ClaimFolder } from './desktop.ts';

export const claimFolder: ClaimFolder = async () => {
  throw new Error('not built yet');
};
