import type { BroadcastCalls } from '../../bridge/calls/broadcast.ts';
import type { Answers } from '../../bridge/calls.ts';
import { mainT } from '../../i18n/said.ts';
import { folderWords } from './folderWords.ts';
import type { Parts } from './parts.ts';
import { setSetting } from './settings.ts';

export const broadcastAnswers = (parts: Parts): Answers<BroadcastCalls> => ({
  'broadcast.chooseRecordDir': async () => {
    const start = parts.settings.get('broadcast.recordDir');
    const folder = await parts.desktop.chooseFolder({ title: mainT()('dialogsMain.recordFolder'), start, words: folderWords() });
    if (folder !== null) setSetting(parts, 'broadcast.recordDir', folder);
    return folder;
  },
});
