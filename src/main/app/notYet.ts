import type { Answers, OperatorCalls } from '../../bridge/calls.ts';
import type { PlainKey } from '../../i18n/keys.ts';
import { failure, mainT } from '../../i18n/said.ts';

/** What quitting asks of it. */
export interface Broadcaster {
  /** Something is streamed or recorded. */
  readonly busy: boolean;
  readonly live: boolean;
  /** Ends the stream and saves the recording. */
  close(): Promise<void>;
}

type NotYet = 'songs.split' | 'songs.import' | 'presentations.importPptx' | 'media.waveform';

/** What the program cannot do so far. Whoever asks for it is told so, or gets what there is without it; nothing is changed. */
export const notYetAnswers: Pick<Answers<OperatorCalls>, NotYet> = {
  'songs.split': () => refuse('songEditor.splitButton'),
  'songs.import': () => refuse('dialogsMain.importSongs'),
  'presentations.importPptx': () => refuse('dialogsMain.importPowerPoint'),
  // No program that measures sounds is here.
  'media.waveform': () => null,
};

/** The same for calls that are not declared so far: each is refused by the name of what it belongs to. */
const ABSENT: readonly (readonly [what: PlainKey, ...methods: string[]])[] = [
  ['resources.tabChannels', ...group('channels', 'create rename remove show next previous clear setLoop addToLoop startLoop stopLoop')],
  ['browser.label', ...group('browser', 'navigate back forward reload stop zoom')],
  ['settings.tabOutputs', ...group('outputs', 'reload windowForNow')],
  [
    'broadcast.title',
    ...group('broadcast', 'signIn signOut refresh setDestination audioDevices goLive stopLive record endService showFile'),
  ],
  ['services.title', ...group('broadcast', 'sessions report exportReport sendReport removeSession publishSermon searchSermons')],
  ['shortcutList.rehearsal', 'show.rehearsal'],
  ['settings.tabAi', ...group('ai', 'take version forgetVersion dismiss clear pause hold resumeAuto cleanLyrics')],
  ['notes.title', 'ai.notesToSlides'],
  ['speechModels.title', ...group('ai', 'downloadModel cancelModel removeModel dismissModelOffer showModelsFolder')],
  ['store.title', ...group('store', 'list download')],
  ['backups.title', ...group('backups', 'list backUp restore remove openFolder chooseFolder emptyTrash dismissReport')],
  ['automation.tab', ...group('automation', 'runNow skipMissed stop becomeDevice chooseDevice')],
  ['settings.tabRemote', 'remote.newPin', 'remote.removeClient', 'follow.start', 'follow.stop', 'control.act'],
  ['team.title', ...group('cloud', 'signIn cancelSignIn useKey signOut merge openLibrary openAttachment')],
];

/** What others ask of listening, of cloud AI, of updates and of sharing is answered as on a computer where they are switched off. */
const SWITCHED_OFF: Record<string, () => unknown> = {
  'ai.recent': () => [],
  'ai.translateSong': () => {
    throw failure('aiMain.translateNeedsClaude');
  },
  'updates.check': () => {},
  'updates.install': () => {},
  // Nobody else edits the library.
  'cloud.lock': () => ({ ok: true }),
  'cloud.unlock': () => {},
  'cloud.syncNow': () => {},
  'cloud.retryTransfers': () => {},
  'cloud.notifications': () => [],
  'cloud.markRead': () => {},
  'cloud.open': () => null,
  'cloud.restore': () => {
    throw failure('cloudMain.nothingToRestore');
  },
  'cloud.pushToCampuses': () => {
    throw failure('cloudMain.signInToPush');
  },
  'cloud.attach': () => {
    throw failure('cloudMain.signInToAttach');
  },
};

export const undeclaredAnswers: Record<string, () => unknown> = {
  ...Object.fromEntries(ABSENT.flatMap(([what, ...methods]) => methods.map((method) => [method, () => refuse(what)]))),
  ...SWITCHED_OFF,
};

function group(name: string, methods: string): string[] {
  return methods.split(' ').map((method) => `${name}.${method}`);
}

/** Run from its sources, the program is not brought up to date. */
export const checkForUpdates: (() => void) | null = null;

/** Nothing is streamed or recorded. */
export const NO_BROADCAST: Broadcaster = { busy: false, live: false, close: async () => {} };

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
