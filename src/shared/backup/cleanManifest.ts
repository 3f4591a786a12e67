/*
 * Turns the unknown content of a details file into a manifest, or null when a field that decides
 * is missing or of the wrong kind. The remaining fields are cleaned one by one and never cause a
 * refusal.
 */
import { cleanChoice, cleanList, cleanText, cleanWhole, isRecord, partOf } from '../library/cleaning.ts';
import { BACKUP_REASONS, type BackupCounts, type BackupManifest } from './backups.ts';

/** Null for what is no details file of a backup. What only the list shows may be missing in one. */
export function cleanManifest(value: unknown): BackupManifest | null {
  const { format, id, createdAt, reason: given, sha256, migrations, counts, library, ...more } = partOf(value);
  const reason = cleanChoice(given, BACKUP_REASONS, null);
  // Date.parse also gives NaN for text that is no date, so one test below covers both cases.
  const madeAt = typeof createdAt === 'string' ? Date.parse(createdAt) : Number.NaN;
  if (format !== 1 || typeof id !== 'string' || reason === null || Number.isNaN(madeAt)) return null;
  if (typeof sha256 !== 'string' || !Array.isArray(migrations) || !isRecord(counts)) return null;
  // The date is written anew in UTC: `2024-05-01T10:00:00+02:00` becomes
  // `2024-05-01T08:00:00.000Z`.
  return {
    format,
    id,
    createdAt: new Date(madeAt).toISOString(),
    reason,
    detail: typeof more.detail === 'string' ? more.detail : null,
    appVersion: cleanText(more.appVersion, 60),
    schemaVersion: cleanText(more.schemaVersion, 200),
    migrations: cleanList(migrations, Number.POSITIVE_INFINITY, (version) => (typeof version === 'string' ? version : null)),
    counts: cleanCounts(counts),
    sizeBytes: cleanSize(more.sizeBytes),
    databaseBytes: cleanSize(more.databaseBytes),
    sha256,
    library: { key: cleanText(partOf(library).key, 200), name: cleanText(partOf(library).name, 200) },
  };
}

/**
 * cleanRestoreMarker passes its counts unchecked, whereas cleanManifest has already refused any
 * that are no record.
 */
export function cleanCounts(value: unknown): BackupCounts {
  const { songs, presentations, media, services } = partOf(value);
  return {
    songs: cleanSize(songs),
    presentations: cleanSize(presentations),
    media: cleanSize(media),
    services: cleanSize(services),
  };
}

const cleanSize = (value: unknown): number => cleanWhole(value, 0, Number.MAX_SAFE_INTEGER, 0);
