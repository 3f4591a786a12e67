import type { OutputKey, OutputStats, OutputVideoState } from '../shared/outputs/pageReports.ts';
import type { LayerId } from '../shared/show/layers.ts';
import { IPC, type Pushes } from './channels.ts';
import type { Link } from './Link.ts';
import { liveCalls } from './liveCalls.ts';

/** What an output's page can ask and tell. */
export type OrvOutput = ReturnType<typeof createOrvOutput>;

export const createOrvOutput = (link: Link, address: URL) =>
  Object.freeze({
    /** Null when the address names none. */
    outputId: address.searchParams.get('output'),
    getLayers: () => link.call(IPC.outputGetLayers),
    onLayers: (listener: Pushes[typeof IPC.outputLayers]) => link.on(IPC.outputLayers, listener),
    /** The browser's graphics process starts anew, and what was drawn may be lost. */
    onRedraw: (listener: Pushes[typeof IPC.outputRedraw]) => link.on(IPC.outputRedraw, listener),
    /** The page has drawn the layers that it was given. */
    ready: () => link.send(IPC.outputReady),
    /** Four times a second, as long as the page draws: without it the page is taken for dead. */
    beat: (video: OutputVideoState = 'none') => link.send(IPC.outputBeat, video),
    /** Before work that holds the page up for this long. */
    expectPause: (ms: number) => link.send(IPC.outputPause, ms),
    reportStats: (stats: OutputStats) => link.send(IPC.outputStats, stats),
    reportLevel: (source: string, level: number) => link.send(IPC.outputLevel, source, level),
    /** A video that plays once is over. */
    mediaEnded: (layer: LayerId, mediaUrl: string) => link.send(IPC.outputMediaEnded, layer, mediaUrl),
    /** Out of full screen. */
    escape: () => link.send(IPC.outputEscape),
    /** Of a clicker. */
    key: (key: OutputKey) => link.send(IPC.outputKey, key),
    getStage: () => link.call(IPC.getStage),
    onStage: (listener: Pushes[typeof IPC.stage]) => link.on(IPC.stage, listener),
    ...liveCalls(link),
    getCaptions: () => link.call(IPC.getCaptions),
    onCaption: (listener: Pushes[typeof IPC.caption]) => link.on(IPC.caption, listener),
    logError: (problem: unknown) => link.send(IPC.logError, String(problem)),
    logInfo: (line: string) => link.send(IPC.logInfo, line),
  });
