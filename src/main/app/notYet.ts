import type { AiCalls } from '../../bridge/calls/ai.ts';
import type { ChannelCalls } from '../../bridge/calls/channels.ts';
import type { CloudCalls } from '../../bridge/calls/cloud.ts';
import type { UpdateCalls } from '../../bridge/calls/updates.ts';
import type { Answers, OperatorCalls } from '../../bridge/calls.ts';
import type { BroadcastState } from '../../bridge/state/broadcast.ts';
import type { ChannelsState } from '../../bridge/state/channels.ts';
import type { CloudState } from '../../bridge/state/cloud.ts';
import type { ListeningState } from '../../bridge/state/listening.ts';
import type { RemoteState } from '../../bridge/state/remote.ts';
import type { UpdatesState } from '../../bridge/state/updates.ts';
import type { PlainKey } from '../../i18n/keys.ts';
import { failure, mainT } from '../../i18n/said.ts';
import { NO_CLOUD } from '../../shared/cloud/status.ts';

type NotYet =
  | 'songs.split'
  | 'songs.import'
  | 'presentations.importPptx'
  | 'media.waveform'
  | 'outputs.reload'
  | 'outputs.windowForNow'
  | 'show.rehearsal'
  | 'backups.backUp'
  | keyof UpdateCalls
  | keyof ChannelCalls
  | keyof AiCalls
  | keyof CloudCalls;

/** What the program cannot do so far. Whoever asks for it is told so, or gets what there is without it; nothing is changed. */
export const notYetAnswers: Pick<Answers<OperatorCalls>, NotYet> = {
  'songs.split': () => refuse('songEditor.splitButton'),
  'songs.import': () => refuse('dialogsMain.importSongs'),
  'presentations.importPptx': () => refuse('dialogsMain.importPowerPoint'),
  // No program that measures sounds is here.
  'media.waveform': () => null,
  // None ever counts as stopped.
  'outputs.reload': (id) => {
    if (id !== null) throw failure('errors.outputNotRunning');
  },
  'outputs.windowForNow': () => refuse('titleBar.windowForNow'),
  'show.rehearsal': () => refuse('shortcutList.rehearsal'),
  'backups.backUp': () => refuse('palette.backUpNow'),
  // Only an installed copy is ever brought up to date.
  'updates.check': () => {},
  'updates.install': () => {},
  'channels.show': () => {
    throw failure('errors.channelGone');
  },
  // Nothing is heard, so there is nothing to take.
  'ai.take': () => {},
  'ai.dismiss': () => {},
  // Nobody is signed in, and nothing has happened that he should know.
  'cloud.retryTransfers': () => {},
  'cloud.notifications': () => [],
  'cloud.markRead': () => {},
  'cloud.open': () => null,
  'cloud.restore': () => {
    throw failure('cloudMain.nothingToRestore');
  },
};

/** What the studio shows of it meanwhile: everything is switched off, and nobody is signed in. */
export const notYetState: UpdatesState & ChannelsState & ListeningState & BroadcastState & RemoteState & CloudState = {
  update: { status: 'dev' },
  channels: [],
  suggestions: [],
  broadcast: { session: null },
  rehearsal: false,
  remote: { running: false, connected: 0 },
  follow: { state: 'off', leader: null },
  cloud: NO_CLOUD,
};

/** Backups are kept in the program's own folder. */
export function backupFolder(value: unknown): null {
  if (value !== null) throw failure('backupMain.chooseFolder');
  return null;
}

/** "Import songs: Unavailable" */
function refuse(what: PlainKey): never {
  const t = mainT();
  throw failure('importMain.fileProblem', { file: t(what), problem: t('describe.unavailable') });
}
