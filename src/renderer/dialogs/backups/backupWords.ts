import type { Translator } from '../../../i18n/translator.ts';
import { type BackupCounts, type BackupEntry, COUNT_KINDS } from '../../../shared/backup/backups.ts';
import { parts } from '../../kit/texts.ts';
import { backupDate } from '../../kit/times.ts';

const COUNT_WORDS = {
  songs: { all: 'backups.songs', more: 'backups.moreSongs', fewer: 'backups.fewerSongs' },
  presentations: { all: 'backups.presentations', more: 'backups.morePresentations', fewer: 'backups.fewerPresentations' },
  media: { all: 'backups.mediaFiles', more: 'backups.moreMedia', fewer: 'backups.fewerMedia' },
  services: { all: 'backups.services', more: 'backups.moreServices', fewer: 'backups.fewerServices' },
} as const;

/** A number stays on the line of what it counts. */
export const unbroken = (text: string): string => text.replaceAll(' ', '\u00a0');

/** "12 songs · 1 presentation · 40 media files · 3 services" */
export const countsText = (counts: BackupCounts, t: Translator): string =>
  parts(...COUNT_KINDS.map((kind) => unbroken(t(COUNT_WORDS[kind].all, { count: counts[kind] }))));

/** What the library would gain and lose: "2 fewer songs and 1 more service". Empty when it holds as many of each kind. */
export function changeText(backup: BackupCounts, current: BackupCounts, t: Translator): string {
  const changes = COUNT_KINDS.flatMap((kind) => {
    const difference = backup[kind] - current[kind];
    if (difference === 0) return [];
    return t(COUNT_WORDS[kind][difference > 0 ? 'more' : 'fewer'], { count: Math.abs(difference) });
  });
  return new Intl.ListFormat(t.locale, { type: 'conjunction' }).format(changes);
}

export function backupKind({ reason, detail }: Pick<BackupEntry, 'reason' | 'detail'>, t: Translator): string {
  if (reason === 'daily') return t('backups.kindDaily');
  if (reason === 'manual') return t('backups.kindManual');
  if (reason === 'before-restore') return t('backups.kindBeforeRestore');
  return detail ? t('backups.kindBefore', { detail }) : t('backups.kindBeforeImport');
}

/** When it was made. One whose details are lost goes by the name of its file. */
export const backupName = ({ id, createdAt }: Pick<BackupEntry, 'id' | 'createdAt'>, t: Translator): string =>
  createdAt ? backupDate(t.locale, createdAt) : id;
