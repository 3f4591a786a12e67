import { randomUUID } from 'node:crypto';
import { join } from 'node:path';
import type { Database } from 'better-sqlite3';
import type { LibraryState } from '../../bridge/state/library.ts';
import type { Slices } from '../../bridge/state.ts';
import { mainT, SaidError } from '../../i18n/said.ts';
import { DEFAULT_THEME_DEF } from '../../shared/library/themes.ts';
import { isRestoreStaged } from '../backup/swapInRestore.ts';
import { reasonOf } from '../base/reasonOf.ts';
import type { Asked } from '../base/WorkerThread.ts';
import type { HistoryNeeds } from '../library/edits/History.ts';
import type { LibraryEditsNeeds } from '../library/edits/libraryEdits.ts';
import { isDamage, type libraryDamage } from '../library/libraryDamage.ts';
import { openDatabase } from '../library/openDatabase.ts';
import { watchWrites } from '../library/watchWrites.ts';
import { applyTheme } from './app.ts';
import { settingChanges } from './changes.ts';
import { reconcile } from './outputs.ts';
import type { Parts } from './parts.ts';
import { applyRemote } from './remote.ts';
import { openService, serviceDetail } from './services.ts';
import { refreshShow } from './show.ts';
import { thread } from './thread.ts';

interface LibraryCheck {
  libraryDamage: typeof libraryDamage;
}

export const libraryFolder = ({ folder }: Pick<Parts, 'folder'>): string => join(folder, 'library');

export const libraryFile = (parts: Pick<Parts, 'folder'>): string => join(libraryFolder(parts), 'orvella.db');

/**
 * A library that is damaged anywhere is not opened: what the operator adds would be lost with it. A large one takes a second to be looked
 * through, which the browser needs for its own start.
 */
export async function findLibraryDamage(
  parts: Pick<Parts, 'application' | 'folder' | 'log'>,
  checker: Asked<LibraryCheck> = thread(parts, 'libraryCheck'),
): Promise<Error | null> {
  const file = libraryFile(parts);
  // What takes its place was read through when it was made ready.
  if (isRestoreStaged(file)) return null;
  try {
    const damage = await checker.ask('libraryDamage', file);
    if (damage === null) return null;
    parts.log.error(`${file} is damaged: ${damage}`);
    return new DamagedLibrary(file);
  } catch (error) {
    parts.log.error('Looking through the library failed', error);
    return null;
  } finally {
    checker.stop();
  }
}

export function openLibrary({ folder, log }: Pick<Parts, 'folder' | 'log'>): Database {
  const file = libraryFile({ folder });
  const { db, migrations } = openOrName(file);
  log.info(`Library: ${file} (migrations applied: ${migrations.applied.join(', ') || 'none'})`);
  return db;
}

/** Only a backup helps. */
export class DamagedLibrary extends SaidError {
  constructor(file: string, cause?: unknown) {
    super((t) => t('errors.libraryDamaged', { file }));
    this.cause = cause;
  }
}

/** The database's own words do not say which file is damaged or cannot be written. */
function openOrName(file: string): ReturnType<typeof openDatabase> {
  try {
    return openDatabase(file);
  } catch (error) {
    if (isDamage(error)) throw new DamagedLibrary(file, error);
    throw new Error(`${file}: ${reasonOf(error)}`, { cause: error });
  }
}

/** What a church starts with. Each list is filled on its own, and all of it can be changed or removed. */
export function seedLibrary({ themes, services, messageTemplates, settings }: Parts): void {
  const t = mainT();
  if (themes.list().length === 0) themes.put({ id: randomUUID(), name: 'Orvella', isDefault: true, def: DEFAULT_THEME_DEF });

  if (services.list().length === 0) {
    const id = randomUUID();
    services.put({ id, title: t('names.firstService'), scheduledFor: null });
    settings.set('show.serviceId', id);
  }

  if (messageTemplates.list().length === 0) {
    messageTemplates.put({
      id: randomUUID(),
      name: t('names.templateNursery'),
      // Whoever sends the message fills in the words in braces.
      template: t('names.templateNurseryText', { child: '{child}' }),
      style: 'banner',
      targets: 'all',
    });
    messageTemplates.put({
      id: randomUUID(),
      name: t('names.templateCar'),
      template: t('names.templateCarText', { plate: '{plate}' }),
      style: 'ticker',
      targets: 'audience',
    });
  }
}

export const libraryState = (parts: Parts): Slices<LibraryState> => ({
  settings: () => parts.settings.all(),
  history: () => ({ undoLabel: parts.history.undoLabel, redoLabel: parts.history.redoLabel }),
  revisions: () => ({ ...parts.revisions }),
  services: () => parts.services.list(),
  service: () => serviceDetail(parts),
  themes: () => parts.themes.list(),
  templates: () => parts.messageTemplates.list(),
  stageLayouts: () => parts.stageLayouts.list(),
});

/** From now on every record and setting that is written is published, whoever writes it. */
export function publishWrites({ db, settings, publish }: Parts): void {
  watchWrites(db, publish);
  settings.watch((key) => publish(...settingChanges(key)));
}

export const historyNeeds = (parts: Parts): HistoryNeeds => ({ db: parts.db, onChange: () => libraryChanged(parts) });

export function libraryEditsNeeds(parts: Parts): LibraryEditsNeeds {
  const { history, songs, themes, media, presentations, messageTemplates, stageLayouts, services, outputs, settings, displays } = parts;
  return {
    history,
    songs,
    themes,
    media,
    presentations,
    templates: messageTemplates,
    stageLayouts,
    services,
    outputs,
    settings,
    displays: () => displays.list(),
    openService: (id) => openService(parts, id),
  };
}

/** After every edit, undo and redo, and after what came from another computer. The records that were written are published already. */
export function libraryChanged(parts: Parts): void {
  parts.publish('history');
  applyTheme(parts);
  reconcile(parts);
  parts.showFeed.changed();
  applyRemote(parts);
  parts.ai.apply();
  refreshShow(parts);
}
