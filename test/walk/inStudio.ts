import { open } from '../../src/renderer/kit/studio.ts';

declare global {
  /** Opens any dialog of the studio. */
  var openDialog: typeof open;
}

globalThis.openDialog = open;
