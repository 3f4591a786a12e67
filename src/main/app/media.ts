import { statSync } from 'node:fs';
import { basename, join } from 'node:path';
import type { MediaCalls } from '../../bridge/calls/media.ts';
import type { Answers } from '../../bridge/calls.ts';
import type { FileFilter } from '../../desktop/desktop.ts';
import { failure, mainT } from '../../i18n/said.ts';
import { cleanChoice, cleanText } from '../../shared/library/cleaning.ts';
import { cleanMediaName, cleanMediaSettings, cleanProbe, type MediaItem } from '../../shared/library/media.ts';
import { MEDIA_EXTENSIONS, type MediaKind, mediaKind } from '../../shared/library/mediaKinds.ts';
import type { MediaTrashNeeds } from '../backup/MediaTrash.ts';
import { findFfmpeg } from '../broadcast/findFfmpeg.ts';
import type { WaveformsNeeds } from '../broadcast/Waveforms.ts';
import type { MediaRegistryNeeds } from '../library/media/MediaRegistry.ts';
import type { MediaRepoNeeds, MediaRow } from '../library/media/MediaRepo.ts';
import { mediaUsage } from '../library/media/mediaUsage.ts';
import { backupTime } from './backups.ts';
import { givenText, givenTexts, leftOut } from './given.ts';
import { libraryFolder } from './library.ts';
import type { Parts } from './parts.ts';
import { refreshShow } from './show.ts';
import { warnOperator } from './studio.ts';

const mediaFolder = (parts: Parts) => join(libraryFolder(parts), 'media');

export const mediaTrashNeeds = (parts: Parts): MediaTrashNeeds => ({
  folder: join(libraryFolder(parts), 'media-trash'),
  mediaFolder: mediaFolder(parts),
  now: () => backupTime(parts),
});

export const mediaNeeds = (parts: Parts): MediaRepoNeeds => ({
  db: parts.db,
  folder: mediaFolder(parts),
  clock: parts.clock,
  onFilesMoved: () => parts.publish('media'),
});

export const mediaRegistryNeeds = ({ media }: Parts): MediaRegistryNeeds => ({
  pathOf: (id) => media.pathOf(id),
  thumbnailOf: (id) => media.thumbnailOf(id),
});

export const waveformsNeeds = ({ application, clock, desktop, log, media }: Parts): WaveformsNeeds => ({
  clock,
  log,
  ffmpeg: () => findFfmpeg(join(application, 'resources'), process.env, isFile),
  environment: () => desktop.childEnvironment(),
  pathOf: (id) => media.pathOf(id),
  keptAt: (id) => media.waveformFile(id),
});

const isFile = (path: string): boolean => statSync(path, { throwIfNoEntry: false })?.isFile() ?? false;

export function mediaAnswers(parts: Parts): Answers<MediaCalls> {
  const { desktop, library, media, mediaRegistry, presentations, services, settings, themes, waveforms } = parts;

  return {
    'media.pick': async (kind) => {
      const t = mainT();
      const video = kind === 'video';
      const [path] = await desktop.chooseFiles({
        title: t(video ? 'dialogsMain.chooseVideo' : 'dialogsMain.chooseImage'),
        filters: [{ name: t(video ? 'dialogsMain.videos' : 'dialogsMain.images'), endings: MEDIA_EXTENSIONS[video ? 'video' : 'image'] }],
        several: false,
      });
      return path === undefined ? null : mediaRegistry.register(path);
    },
    'media.registerDropped': (given) => {
      const path = givenText(given);
      const kind = mediaKind(path);
      if (kind !== 'image' && kind !== 'video') throw failure('errors.dropImageOrVideo');
      if (!isFile(path)) throw failure('errors.fileUnavailable');
      return { ...mediaRegistry.register(path), kind };
    },
    'media.list': (query, kind) => media.list(cleanText(query, 200), cleanChoice<MediaKind, null>(kind, ['image', 'video', 'audio'], null)),
    // The studio asks for several when they are to be deleted.
    'media.get': (ids) => {
      warnOperator(parts, leftOut(ids));
      return givenTexts(ids).flatMap((id) => media.get(id) ?? []);
    },
    'media.import': async (given) => {
      const t = mainT();
      const filters: FileFilter[] = [{ name: t('dialogsMain.mediaFiles'), endings: Object.values(MEDIA_EXTENSIONS).flat() }];
      const paths = Array.isArray(given) ? given : await desktop.chooseFiles({ title: t('dialogsMain.addMedia'), filters, several: true });
      const files = await importMedia(parts, givenTexts(paths));
      warnOperator(parts, leftOut(paths));
      return files;
    },
    'media.update': (id, changed) => library.updateMedia(givenText(id), cleanMediaSettings(changed)),
    'media.rename': (given, name) => {
      const file = media.get(givenText(given));
      if (!file) throw failure('errors.mediaGone');
      library.renameMedia(file.id, cleanMediaName(name, file.fileName));
    },
    'media.usage': (ids) => {
      const logoMediaId = settings.get('production.logoMediaId');
      return mediaUsage(givenTexts(ids), { services, themes, presentations, logoMediaId });
    },
    'media.remove': (id) => library.removeMedia(givenText(id)),
    'media.removeMany': (ids) => library.removeMediaMany(givenTexts(ids)),
    'media.probed': (id, probe) => {
      if (!media.saveProbe(givenText(id), cleanProbe(probe))) return;
      parts.publish('media');
      refreshShow(parts);
    },
    'media.waveform': (mediaUrl) => waveforms.get(cleanText(mediaUrl, 2000)),
  };
}

/** What cannot be brought in is left out; when that is all, the operator hears why. */
async function importMedia({ backups, media, library, log }: Parts, paths: readonly string[]): Promise<MediaItem[]> {
  if (paths.length > 0) await backups.beforeImport(mainT()('backupMain.importingMedia'));
  const rows: MediaRow[] = [];
  const problems: Error[] = [];
  for (const path of paths) {
    try {
      rows.push(await media.copyIn(path));
    } catch (problem) {
      problems.push(problem instanceof Error ? problem : new Error(`${basename(path)}: ${problem}`));
    }
  }
  library.addMedia(rows);
  const [first] = problems;
  if (first && rows.length === 0) throw first;
  if (first) log.warn(`Media import skipped: ${problems.map(({ message }) => message).join('; ')}`);
  return rows.flatMap(({ id }) => media.get(id) ?? []);
}
