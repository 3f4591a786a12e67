import type { Answers, OperatorCalls } from '../../bridge/calls.ts';
import { IPC, type Requests } from '../../bridge/channels.ts';
import type { Page } from '../../desktop/desktop.ts';
import type { AbsentCalls } from './absentCalls.ts';
import { absentAiCalls, aiAnswers } from './ai.ts';
import { appAnswers } from './app.ts';
import { absentAutomationCalls } from './automation.ts';
import { absentBackupCalls, backupAnswers } from './backups.ts';
import { bibleAnswers } from './bibles.ts';
import { absentBroadcastCalls, broadcastAnswers } from './broadcast.ts';
import { absentChannelCalls, channelAnswers } from './channels.ts';
import { cleanupAnswers } from './cleanup.ts';
import { absentCloudCalls, cloudAnswers } from './cloud.ts';
import { historyAnswers } from './history.ts';
import { keyAnswers } from './keys.ts';
import { layerAnswers } from './layers.ts';
import { mediaAnswers } from './media.ts';
import { outputMessages } from './outputMessages.ts';
import { layersFor, stageFeed } from './outputPages.ts';
import { outputAnswers } from './outputs.ts';
import type { Parts } from './parts.ts';
import { presentationAnswers } from './presentations.ts';
import { absentRemoteCalls } from './remote.ts';
import { searchAnswers } from './search.ts';
import { serviceAnswers } from './serviceAnswers.ts';
import { settingAnswers } from './settings.ts';
import { showAnswers } from './show.ts';
import { snapshot } from './snapshot.ts';
import { songAnswers } from './songs.ts';
import { stageLayoutAnswers } from './stageLayouts.ts';
import { absentStoreCalls } from './store.ts';
import { templateAnswers } from './templates.ts';
import { themeAnswers } from './themes.ts';
import { updateAnswers } from './updates.ts';
import { absentVideoCalls } from './video.ts';

const MAX_PROBLEM = 2000;

export const operatorAnswers = (parts: Parts): Answers<OperatorCalls> => ({
  ...outputAnswers(parts),
  ...settingAnswers(parts),
  ...historyAnswers(parts),
  ...layerAnswers(parts),
  ...mediaAnswers(parts),
  ...songAnswers(parts),
  ...themeAnswers(parts),
  ...presentationAnswers(parts),
  ...templateAnswers(parts),
  ...stageLayoutAnswers(parts),
  ...serviceAnswers(parts),
  ...showAnswers(parts),
  ...bibleAnswers(parts),
  ...searchAnswers(parts),
  ...cleanupAnswers(parts),
  ...appAnswers(parts),
  ...keyAnswers(parts),
  ...broadcastAnswers(parts),
  ...aiAnswers,
  ...backupAnswers,
  ...channelAnswers,
  ...cloudAnswers,
  ...updateAnswers,
});

export const undeclaredAnswers: AbsentCalls = {
  ...absentAiCalls,
  ...absentAutomationCalls,
  ...absentBackupCalls,
  ...absentBroadcastCalls,
  ...absentChannelCalls,
  ...absentCloudCalls,
  ...absentRemoteCalls,
  ...absentStoreCalls,
  ...absentVideoCalls,
};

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
