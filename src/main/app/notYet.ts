import type { Answers, OperatorCalls } from '../../bridge/calls.ts';
import type { StateSnapshot } from '../../bridge/state.ts';
import type { PlainKey } from '../../i18n/keys.ts';
import { failure, mainT } from '../../i18n/said.ts';
import { NO_CLOUD } from '../../shared/cloud/status.ts';

type NotYet =
  | 'presentations.importPptx'
  | 'outputs.reload'
  | 'outputs.windowForNow'
  | 'show.rehearsal'
  | 'app.openLogs'
  | Extract<keyof OperatorCalls, `${'updates' | 'channels' | 'ai' | 'cloud' | 'backups'}.${string}`>;

/** What the program cannot do so far. Whoever asks for it is told so, or gets what there is without it; nothing is changed. */
export const notYetAnswers: Pick<Answers<OperatorCalls>, NotYet> = {
  'presentations.importPptx': () => refuse('dialogsMain.importPowerPoint'),
  // None ever counts as stopped.
  'outputs.reload': (id) => {
    if (id !== undefined) throw failure('errors.outputNotRunning');
  },
  'outputs.windowForNow': () => refuse('titleBar.windowForNow'),
  'app.openLogs': () => refuse('statusBar.showLog'),
  'show.rehearsal': () => refuse('production.rehearse'),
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
  'ai.cleanLyrics': () => refuse('songEditor.cleanUp'),
  'ai.translateSong': () => {
    throw failure('aiMain.translateNeedsClaude');
  },
  // Nobody is signed in, and nothing has happened that he should know.
  'cloud.retryTransfers': () => {},
  'cloud.notifications': () => [],
  'cloud.markRead': () => {},
  'cloud.open': () => null,
  'cloud.restore': () => {
    throw failure('cloudMain.nothingToRestore');
  },
  'cloud.lock': () => ({ ok: true }),
  'cloud.unlock': () => {},
  'cloud.pushToCampuses': () => {
    throw failure('cloudMain.signInToPush');
  },
  'cloud.attach': () => {
    throw failure('cloudMain.signInToAttach');
  },
  'cloud.openAttachment': () => refuse('item.files'),
};

/** What the studio shows of it meanwhile: everything is switched off, and nobody is signed in. */
export const notYetState: Pick<
  StateSnapshot,
  'update' | 'channels' | 'ai' | 'suggestions' | 'automation' | 'broadcast' | 'rehearsal' | 'remote' | 'follow' | 'cloud'
> = {
  update: { status: 'dev' },
  channels: [],
  ai: { detections: [] },
  suggestions: [],
  automation: { upcoming: [], running: null },
  broadcast: { session: null, live: null, recording: null, error: null },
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

/** "Import PowerPoint: Unavailable" */
function refuse(what: PlainKey): never {
  const t = mainT();
  throw failure('importMain.fileProblem', { file: t(what), problem: t('describe.unavailable') });
}
