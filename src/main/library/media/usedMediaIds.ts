import type { Database } from 'better-sqlite3';
import type { PresentationsRepo } from '../records/PresentationsRepo.ts';

/**
 * The media that anything in the library names: items and countdowns of all services, themes, presentations, the logo, and what channels
 * and schedules will show. Whatever is not in it may be offered for removal.
 */
export function usedMediaIds(db: Database, presentations: PresentationsRepo): Set<string> {
  const named = db.prepare<[], string>(`
    WITH records (record) AS (
      SELECT settings FROM service_items
      UNION ALL SELECT definition FROM themes
      UNION ALL SELECT value FROM settings WHERE key IN ('production.logoMediaId', 'channels.list', 'automation.schedules')
    )
    SELECT id FROM media WHERE id IN (SELECT ref_id FROM service_items) OR id IN (SELECT atom FROM records, json_tree(record))
  `);
  return new Set([...named.pluck().all(), ...presentations.mediaIds()]);
}
