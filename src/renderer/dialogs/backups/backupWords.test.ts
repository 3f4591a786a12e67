/*
 * Checks the wording of backups with the real translators, so a changed translation can fail here
 * too.
 */
import { expect, test } from 'vitest';
import { appTranslator } from '../../../i18n/appTranslator.ts';
import type { BackupReason } from '../../../shared/backup/backups.ts';
import { backupKind, changeText } from './backupWords.ts';

/**
 * The current library; each case overrides only the counts that differ in the backup, so an empty
 * object means no change.
 */
const now = { songs: 10, presentations: 4, media: 7, services: 2 };

test.each([
  [{}, '', ''],
  [{ songs: 9 }, '1 fewer song', '1 chant de moins'],
  [
    { songs: 12, media: 6, services: 1 },
    '2 more songs, 1 fewer media file, and 1 fewer service',
    '2 chants de plus, 1 fichier média de moins et 1 culte de moins',
  ],
])('a restore says what the library would gain and lose: %o', (other, english, french) => {
  expect(changeText({ ...now, ...other }, now, appTranslator('en'))).toBe(english);
  expect(changeText({ ...now, ...other }, now, appTranslator('fr'))).toBe(french);
});

// The detail matters only for an import: the restore case carries one and still gets the fixed
// words.
test.each<[BackupReason, string | null, string]>([
  ['before-import', 'importing songs', 'Before importing songs'],
  ['before-import', null, 'Before an import'],
  ['before-restore', 'before restoring the backup of 2026-06-14', 'Before a restore'],
])('a backup made %s (%s) is listed as "%s"', (reason, detail, kind) => {
  expect(backupKind({ reason, detail }, appTranslator('en'))).toBe(kind);
});
