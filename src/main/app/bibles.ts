import { existsSync, renameSync } from 'node:fs';
import { join } from 'node:path';
import type { BibleCalls } from '../../bridge/calls/bible.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { BiblesState } from '../../bridge/state/bibles.ts';
import type { Slices } from '../../bridge/state.ts';
import { mainT } from '../../i18n/said.ts';
import { cleanOptionalText, cleanText } from '../../shared/library/cleaning.ts';
import { cleanSettingKey } from '../../shared/library/settingValidatorsFor.ts';
import { cleanPassage } from '../../shared/scripture/passages.ts';
import { withoutTranslation } from '../../shared/scripture/withoutTranslation.ts';
import { reasonOf } from '../base/reasonOf.ts';
import { ebibleFolder } from '../base/serviceAddresses.ts';
import type { BibleInstallerNeeds } from '../scripture/BibleInstaller.ts';
import { BibleLibrary } from '../scripture/BibleLibrary.ts';
import type { BibleServiceNeeds } from '../scripture/BibleService.ts';
import { download } from '../scripture/download.ts';
import type { EbibleCatalogueNeeds } from '../scripture/EbibleCatalogue.ts';
import { InstalledBibles } from '../scripture/InstalledBibles.ts';
import { givenText } from './given.ts';
import { licensedSource } from './licensedBibles.ts';
import type { Parts } from './parts.ts';
import { setSetting } from './settings.ts';
import { refreshShow } from './show.ts';
import { thread } from './thread.ts';

const installedFile = ({ folder }: Pick<Parts, 'folder'>) => join(folder, 'bibles', 'installed.db');

/** A damaged file is put aside: the built-in texts can still be shown, and the others be installed again. */
export function openInstalledBibles({ folder, clock, log }: Pick<Parts, 'folder' | 'clock' | 'log'>): InstalledBibles {
  const file = installedFile({ folder });
  const installed = new InstalledBibles({ file, clock });
  try {
    installed.list();
  } catch (error) {
    log.error(`Installed Bibles unavailable, kept as ${file}.damaged`, error);
    // The last two belong to the first, and would spoil the next one.
    for (const ending of ['', '-wal', '-shm']) if (existsSync(file + ending)) renameSync(file + ending, `${file}.damaged${ending}`);
  }
  return installed;
}

export const ebibleNeeds = ({ folder, environment, clock, log }: Parts): EbibleCatalogueNeeds => ({
  site: ebibleFolder(environment),
  file: join(folder, 'bibles', 'ebible-catalogue.csv'),
  clock,
  log,
  fetchText: async (url, signal) => (await download(url, log, { signal })).toString(),
});

export const biblesNeeds = (parts: Parts): BibleServiceNeeds => ({
  bundled: openBundledBibles(parts),
  installed: parts.installedBibles,
  catalogue: parts.ebible,
  searcher: parts.bibleSearcher,
});

function openBundledBibles({ application, log }: Parts): BibleLibrary | null {
  try {
    return new BibleLibrary(join(application, 'resources/bibles/bibles.db'));
  } catch (error) {
    log.error(`Bundled Bibles unavailable: ${reasonOf(error)}`);
    return null;
  }
}

export const bibleInstallerNeeds = (parts: Parts): BibleInstallerNeeds => ({
  file: installedFile(parts),
  catalogue: parts.ebible,
  translations: () => parts.bibles.translations(),
  installed: () => parts.installedBibles.list(),
  startWriter: () => thread(parts, 'bibleWrite'),
  download: (url, onProgress) => download(url, parts.log, { onProgress }),
  onTextsChanged: () => {
    parts.installedBibles.closeReader();
    biblesChanged(parts);
  },
  onTasksChanged: () => parts.publish('bibleTasks'),
});

/** Others can be shown than before. */
export function biblesChanged(parts: Parts): void {
  parts.publish('bibles');
  parts.showFeed.changed();
  // A passage may be waiting for its translation.
  refreshShow(parts);
}

export const biblesState = (parts: Parts): Slices<BiblesState> => ({
  bibles: () => parts.bibles.translations(),
  bibleTasks: () => parts.bibleInstaller.tasksNow(),
  apiBible: () => {
    const { access = {} } = licensedSource(parts) ?? {};
    return { configured: 'key' in access, hosted: 'token' in access };
  },
});

export function bibleAnswers(parts: Parts): Answers<BibleCalls> {
  const { log, bibles, bibleInstaller, settings } = parts;
  return {
    'bible.books': (given) => {
      const translation = cleanOptionalText(given, 80);
      // Whoever reads in it will search it: the thread for that starts meanwhile.
      if (translation !== null) log.inBackground('Preparing the search', bibles.search(translation, 'amen'));
      return bibles.books(translation);
    },
    'bible.catalogue': () => bibles.catalogue(),
    'bible.searchAll': (query) => bibles.searchAll(cleanText(query, 200)),
    'bible.install': (id) => bibleInstaller.install(cleanText(id, 120)),
    'bible.importFile': async (given) => {
      const path = givenText(given) || (await chooseBible(parts));
      return path === null ? null : bibleInstaller.importFile(path);
    },
    'bible.remove': async (given) => {
      const id = cleanText(given, 120);
      await bibleInstaller.remove(id);
      const { changes, fellBack } = withoutTranslation(settings.all(), id, bibles.translations());
      for (const [key, value] of Object.entries(changes)) setSetting(parts, cleanSettingKey(key), value);
      return { fellBack };
    },
    'bible.search': (translation, query) => bibles.search(cleanText(translation, 80), cleanText(query, 200)),
    'bible.passage': (translation, passage) => bibles.passage(cleanText(translation, 80), cleanPassage(passage)),
    'bible.chapter': (translation, book, chapter) =>
      bibles.chapter(cleanText(translation, 80), cleanText(book, 3).toUpperCase(), cleanChapter(chapter)),
    'bible.parse': (query) => bibles.parse(cleanText(query, 200), settings.get('bible.translation')),
  };
}

async function chooseBible({ desktop }: Parts): Promise<string | null> {
  const t = mainT();
  const filters = [
    { name: t('bibleMain.importFilter'), endings: ['json', 'xml', 'osis', 'zef'] },
    { name: t('bibleMain.allFiles'), endings: ['*'] },
  ];
  const [path] = await desktop.chooseFiles({ title: t('bibleMain.importTitle'), filters, several: false });
  return path ?? null;
}

/** From 1. */
const cleanChapter = (value: unknown) => Math.max(1, Math.floor(Number(value)) || 1);
