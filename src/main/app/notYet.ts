import type { Answers, OperatorCalls } from '../../bridge/calls.ts';
import type { PlainKey } from '../../i18n/keys.ts';
import { failure, mainT } from '../../i18n/said.ts';

type NotYet = 'songs.split' | 'songs.import' | 'presentations.importPptx' | 'media.waveform';

/** What the program cannot do so far. Whoever asks for it is told so, or gets what there is without it; nothing is changed. */
export const notYetAnswers: Pick<Answers<OperatorCalls>, NotYet> = {
  'songs.split': () => refuse('songEditor.splitButton'),
  'songs.import': () => refuse('dialogsMain.importSongs'),
  'presentations.importPptx': () => refuse('dialogsMain.importPowerPoint'),
  // No program that measures sounds is here.
  'media.waveform': () => null,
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
