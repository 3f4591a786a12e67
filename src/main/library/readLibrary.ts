import SQLite from 'better-sqlite3';
import { ServicesRepo } from './records/ServicesRepo.ts';
import { SongsRepo } from './records/SongsRepo.ts';

/** The library as another thread reads it, while the main one writes. */
export interface ReadLibrary {
  songs: Pick<SongsRepo, 'list' | 'get'>;
  services: Pick<ServicesRepo, 'items'>;
  /** Another number after somebody else has written. */
  version(): unknown;
}

export function readLibrary(file: string): ReadLibrary {
  const db = new SQLite(file, { readonly: true });
  return { songs: new SongsRepo(db), services: new ServicesRepo(db), version: () => db.pragma('data_version', { simple: true }) };
}
