import { IPC } from '../../bridge/channels.ts';
import type { AskedSocket, Page } from '../../desktop/desktop.ts';
import type { Parts } from './parts.ts';

/** Lets a page fetch the pictures for this view of it: `take` gets its socket. */
export const openPictures =
  ({ desktop }: Parts) =>
  (page: Page, viewId: string, take: (socket: AskedSocket) => void): void =>
    page.send(IPC.livePort, viewId, desktop.expectPictures(page, take));

/** Who asks for pictures; null for a page that has no use for them. */
export function viewerOf({ studio, outputWindows }: Parts, { id }: Page): 'studio' | 'output' | null {
  if (id === studio?.page.id) return 'studio';
  return outputWindows.outputIdFor(id) === null ? null : 'output';
}
