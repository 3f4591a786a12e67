import { IPC, type Requests } from '../../bridge/channels.ts';
import type { Page } from '../../desktop/desktop.ts';
import { webMessages } from './browser.ts';
import { castMessages } from './casts.ts';
import { microphoneMessages } from './listening.ts';
import { liveMessages } from './liveInputs.ts';
import { outputMessages } from './outputMessages.ts';
import { layersFor, stageFeed } from './outputPages.ts';
import type { Parts } from './parts.ts';
import { snapshot } from './snapshot.ts';

const MAX_LINE = 2000;

type PageAnswers = {
  [C in keyof Requests]: (from: Page, ...args: unknown[]) => ReturnType<Requests[C]> | Promise<ReturnType<Requests[C]>>;
};

function pageAnswers(parts: Parts): PageAnswers {
  const fromOperator = (page: Page) => {
    if (page.id !== parts.studio?.page.id) throw new Error('Not allowed from this window');
  };

  const outputOf = (page: Page) => {
    const outputId = parts.outputWindows.outputIdFor(page.id);
    if (outputId === null) throw new Error('Not an output window');
    return outputId;
  };

  return {
    [IPC.getState]: (from) => {
      fromOperator(from);
      return snapshot(parts);
    },
    [IPC.getShow]: (from) => {
      fromOperator(from);
      return parts.show.state();
    },
    [IPC.call]: async (from, method, ...args) => {
      fromOperator(from);
      try {
        return await parts.gate.ask('studio', method, ...args);
      } finally {
        // The studio sees what its call changed before it hears that the call is done.
        await Promise.all([parts.publish.done(), parts.publishShow.done()]);
      }
    },
    [IPC.outputGetLayers]: (from) => layersFor(parts, outputOf(from)),
    [IPC.getStage]: (from) => stageFeed(parts, outputOf(from)),
    [IPC.getCaptions]: (from) => {
      outputOf(from);
      return parts.ai.recentCaptions();
    },
  };
}

/** Every channel on which pages speak, and who may speak there. */
export function listenToPages(parts: Parts): void {
  const { desktop, log } = parts;
  for (const [channel, answer] of Object.entries(pageAnswers(parts))) desktop.onCall(channel, answer);
  const messages = {
    ...outputMessages(parts),
    ...microphoneMessages(parts),
    ...webMessages(parts),
    ...liveMessages(parts),
    ...castMessages(parts),
  };
  for (const [channel, take] of Object.entries(messages)) desktop.onMessage(channel, take);

  const write =
    (level: 'info' | 'error') =>
    ({ address }: Page, line: unknown) => {
      const page = address.split('/').slice(-2).join('/');
      log.write(level, `Renderer ${page}: ${String(line).slice(0, MAX_LINE)}`);
    };
  desktop.onMessage(IPC.logError, write('error'));
  desktop.onMessage(IPC.logInfo, write('info'));
}
