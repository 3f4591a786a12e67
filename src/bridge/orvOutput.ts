import { IPC, type Pushes } from './channels.ts';
import type { Link } from './Link.ts';

/** What an output's page can ask and tell. */
export type OrvOutput = ReturnType<typeof createOrvOutput>;

export const createOrvOutput = (link: Link, address: URL) =>
  Object.freeze({
    /** Null when the address names none. */
    outputId: address.searchParams.get('output'),
    getLayers: () => link.call(IPC.outputGetLayers),
    onLayers: (listener: Pushes[typeof IPC.outputLayers]) => link.on(IPC.outputLayers, listener),
    /** The page has drawn the layers that it was given. */
    ready: () => link.send(IPC.outputReady),
    logError: (problem: unknown) => link.send(IPC.logError, String(problem)),
  });
