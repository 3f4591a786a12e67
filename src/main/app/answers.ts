import type { Answers, OperatorCalls } from '../../bridge/calls.ts';
import type { AbsentCalls } from './absentCalls.ts';
import { aiAnswers } from './ai.ts';
import { appAnswers } from './app.ts';
import { automationAnswers } from './automation.ts';
import { backupAnswers } from './backups.ts';
import { bibleAnswers } from './bibles.ts';
import { absentBroadcastCalls, broadcastAnswers } from './broadcast.ts';
import { browserAnswers } from './browser.ts';
import { channelAnswers } from './channels.ts';
import { cleanupAnswers } from './cleanup.ts';
import { absentCloudCalls, cloudAnswers } from './cloud.ts';
import { controlAnswers } from './control.ts';
import { followAnswers } from './follow.ts';
import { historyAnswers } from './history.ts';
import { keyAnswers } from './keys.ts';
import { layerAnswers } from './layers.ts';
import { mediaAnswers } from './media.ts';
import { outputAnswers } from './outputs.ts';
import type { Parts } from './parts.ts';
import { presentationAnswers } from './presentations.ts';
import { remoteAnswers } from './remote.ts';
import { searchAnswers } from './search.ts';
import { serviceAnswers } from './serviceAnswers.ts';
import { settingAnswers } from './settings.ts';
import { showAnswers } from './show.ts';
import { songAnswers } from './songs.ts';
import { stageLayoutAnswers } from './stageLayouts.ts';
import { absentStoreCalls } from './store.ts';
import { templateAnswers } from './templates.ts';
import { themeAnswers } from './themes.ts';
import { updateAnswers } from './updates.ts';

/** Every call of the studio; one line a group. */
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
  ...aiAnswers(parts),
  ...backupAnswers(parts),
  ...channelAnswers(parts),
  ...browserAnswers(parts),
  ...cloudAnswers(parts),
  ...updateAnswers,
  ...remoteAnswers(parts),
  ...followAnswers(parts),
  ...automationAnswers(parts),
  ...controlAnswers(parts),
});

export const undeclaredAnswers: AbsentCalls = {
  ...absentBroadcastCalls,
  ...absentCloudCalls,
  ...absentStoreCalls,
};
