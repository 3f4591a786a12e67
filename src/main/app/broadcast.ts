import type { BroadcastCalls } from '../../bridge/calls/broadcast.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { BroadcastState } from '../../bridge/state/broadcast.ts';
import type { Slices } from '../../bridge/state.ts';
import { mainT } from '../../i18n/said.ts';
import type { Broadcaster } from '../broadcast/Broadcaster.ts';
import { type AbsentCalls, absentCalls } from './absentCalls.ts';
import { folderWords } from './folderWords.ts';
import type { Parts } from './parts.ts';
import { setSetting } from './settings.ts';

/** Nothing is streamed or recorded. */
export const NO_BROADCAST: Broadcaster = { busy: false, live: false };

export const broadcastAnswers = (parts: Parts): Answers<BroadcastCalls> => ({
  'broadcast.chooseRecordDir': async () => {
    const start = parts.settings.get('broadcast.recordDir');
    const folder = await parts.desktop.chooseFolder({ title: mainT()('dialogsMain.recordFolder'), start, words: folderWords() });
    if (folder !== null) setSetting(parts, 'broadcast.recordDir', folder);
    return folder;
  },
});

export const broadcastState: Slices<BroadcastState> = {
  broadcast: () => ({ session: null, live: null, recording: null, error: null }),
  rehearsal: () => false,
};

export const absentBroadcastCalls: AbsentCalls = {
  ...absentCalls(
    'broadcast.title',
    'broadcast',
    'signIn signOut refresh setDestination audioDevices goLive stopLive record endService showFile',
  ),
  ...absentCalls('services.title', 'broadcast', 'sessions report exportReport sendReport removeSession publishSermon searchSermons'),
};
