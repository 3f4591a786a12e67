import type { StartDesktop } from './desktop.ts';

export const startDesktop: StartDesktop = async () => {
  throw new Error('not built yet');
};
