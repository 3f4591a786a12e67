import type { Answers, OperatorCalls } from '../../bridge/calls.ts';
import type { StateSnapshot } from '../../bridge/state.ts';
import type { PlainKey } from '../../i18n/keys.ts';
import { failure, mainT } from '../../i18n/said.ts';
import { NO_CLOUD } from '../../shared/cloud/status.ts';

/** What quitting asks of it. */
export interface Broadcaster {
  /** Something is streamed or recorded. */
  readonly busy: boolean;
  readonly live: boolean;
  /** Ends the stream and saves the recording. */
  close(): Promise<void>;
}

type NotYet =
  | 'presentations.importPptx'
  | 'show.rehearsal'
  | Extract<keyof OperatorCalls, `${'updates' | 'channels' | 'ai' | 'cloud' | 'backups'}.${string}`>;

/** What the program cannot do so far. Whoever asks for it is told so, or gets what there is without it; nothing is changed. */
export const notYetAnswers: Pick<Answers<OperatorCalls>, NotYet> = {
  'presentations.importPptx': () => refuse('dialogsMain.importPowerPoint'),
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
  | 'update'
  | 'channels'
  | 'ai'
  | 'suggestions'
  | 'automation'
  | 'broadcast'
  | 'rehearsal'
  | 'remote'
  | 'follow'
  | 'cloud'
  | 'ndi'
  | 'liveInputs'
  | 'backups'
  | 'apiBible'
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
  ndi: { available: false, message: null },
  liveInputs: [],
  backups: { lastAt: null },
  apiBible: { configured: false, hosted: false },
};

/** The same for calls that are not declared so far: each is refused by the name of what it belongs to. */
const ABSENT: readonly (readonly [what: PlainKey, ...methods: string[]])[] = [
  ['resources.tabChannels', ...group('channels', 'create rename remove show next previous clear setLoop addToLoop startLoop stopLoop')],
  ['browser.label', ...group('browser', 'navigate back forward reload stop zoom')],
  [
    'broadcast.title',
    ...group('broadcast', 'signIn signOut refresh setDestination audioDevices goLive stopLive record endService showFile'),
  ],
  ['services.title', ...group('broadcast', 'sessions report exportReport sendReport removeSession publishSermon searchSermons')],
  ['settings.tabAi', ...group('ai', 'version forgetVersion clear pause hold resumeAuto')],
  ['notes.title', 'ai.notesToSlides'],
  ['speechModels.title', ...group('ai', 'downloadModel cancelModel removeModel dismissModelOffer showModelsFolder')],
  ['store.title', ...group('store', 'list download')],
  ['backups.title', ...group('backups', 'list restore remove openFolder chooseFolder emptyTrash dismissReport')],
  ['automation.tab', ...group('automation', 'runNow skipMissed stop becomeDevice chooseDevice')],
  ['settings.tabRemote', 'remote.newPin', 'remote.removeClient', 'follow.start', 'follow.stop', 'control.act'],
  ['team.title', ...group('cloud', 'signIn cancelSignIn useKey signOut merge openLibrary')],
];

/** What others ask of listening and of sharing is answered as on a computer where they are switched off. */
const SWITCHED_OFF: Record<string, () => unknown> = {
  'ai.recent': () => [],
  'cloud.syncNow': () => {},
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

/** "Import PowerPoint: Unavailable" */
function refuse(what: PlainKey): never {
  const t = mainT();
  throw failure('importMain.fileProblem', { file: t(what), problem: t('describe.unavailable') });
}
