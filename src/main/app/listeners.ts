import type { Answers, OperatorCalls } from '../../bridge/calls.ts';
import { IPC, type Requests } from '../../bridge/channels.ts';
import type { Page } from '../../desktop/desktop.ts';
import { appAnswers } from './app.ts';
import { bibleAnswers } from './bibles.ts';
import { layerAnswers } from './layers.ts';
import { outputMessages } from './outputMessages.ts';
import { layersFor, stageFeed } from './outputPages.ts';
import type { Parts } from './parts.ts';
import { showAnswers } from './show.ts';
import { snapshot } from './snapshot.ts';

const MAX_PROBLEM = 2000;

const operatorAnswers = (parts: Parts): Partial<Answers<OperatorCalls>> => ({
  ...layerAnswers(parts),
  ...showAnswers(parts),
  ...appAnswers(parts),
  ...bibleAnswers(parts),
});

type PageAnswers = {
  [C in keyof Requests]: (from: Page, ...args: unknown[]) => ReturnType<Requests[C]> | Promise<ReturnType<Requests[C]>>;
};

function pageAnswers(parts: Parts): PageAnswers {
  const calls = new Map<unknown, (...args: unknown[]) => unknown>(Object.entries(operatorAnswers(parts)));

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
      const call = calls.get(method);
      if (!call) throw new Error(`Unknown request ${method}`);
      try {
        return await call(...args);
      } finally {
        // The studio sees what its call changed before it hears that the call is done.
        await Promise.all([parts.publish.done(), parts.publishShow.done()]);
      }
    },
    [IPC.outputGetLayers]: (from) => layersFor(parts, outputOf(from)),
    [IPC.getStage]: (from) => stageFeed(parts, outputOf(from)),
    [IPC.getCaptions]: (from) => {
      outputOf(from);
      // Nobody listens to the sermon yet.
      return [];
    },
  };
}

/** Every channel on which pages speak, and who may speak there. */
export function listenToPages(parts: Parts): void {
  const { desktop, log } = parts;
  for (const [channel, answer] of Object.entries(pageAnswers(parts))) desktop.onCall(channel, answer);
  for (const [channel, take] of Object.entries(outputMessages(parts))) desktop.onMessage(channel, take);

  desktop.onMessage(IPC.logError, ({ address }, problem) => {
    const page = address.split('/').slice(-2).join('/');
    log.error(`Renderer ${page}: ${String(problem).slice(0, MAX_PROBLEM)}`);
  });
}
